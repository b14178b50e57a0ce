import { createServiceIdentifier } from '@/framework/ioc';
import type { AppOpinionService } from './AppOpinionService';
import type { CaptchaOpinionRepository } from './CaptchaOpinionRepository';
import type { CaptchaOpinionService } from './CaptchaOpinionService';
import type { AddOpinionsDrawerService } from './customer/AddOpinionsDrawerService';
import type { AuthorOpinionRepository } from './customer/AuthorOpinionRepository';
import type { AuthorOpinionService } from './customer/AuthorOpinionService';
import type { CustomerReviewsRepository } from './customer/CustomerReviewsRepository';
import type { CustomerReviewsService } from './customer/CustomerReviewsService';
import type { MassOpinionsService } from './customer/MassOpinionsService';
import type { OpinionDrafts } from './OpinionDrafts';
import type { OpinionRepository } from './OpinionRepository';

export const Opinions = {
  AddOpinionsDrawerService: createServiceIdentifier<AddOpinionsDrawerService>('TKZ0026A00:AddOpinionsDrawerService'),
  AuthorOpinionRepository: createServiceIdentifier<AuthorOpinionRepository>('Opinion:AuthorOpinionRepository'),
  AuthorOpinionService: createServiceIdentifier<AuthorOpinionService>('Opinion:AuthorOpinionService'),
  CaptchaOpinionRepository: createServiceIdentifier<CaptchaOpinionRepository>('Opinion:CaptchaOpinionRepository'),
  CaptchaOpinionService: createServiceIdentifier<CaptchaOpinionService>('Opinion:CaptchaOpinionService'),
  CustomerReviewsRepository: createServiceIdentifier<CustomerReviewsRepository>('Reviews:CustomerReviewsRepository'),
  CustomerReviewsService: createServiceIdentifier<CustomerReviewsService>('Reviews:CustomerReviewsService'),
  MassOpinionsService: createServiceIdentifier<MassOpinionsService>('TKZ0026A00:MassOpinionsService'),
  OpinionDrafts: createServiceIdentifier<OpinionDrafts>('Opinion:OpinionDrafts'),
  OpinionRepository: createServiceIdentifier<OpinionRepository>('Opinion:OpinionRepository'),
  OpinionService: createServiceIdentifier<AppOpinionService>('Opinion:OpinionService'),
};
