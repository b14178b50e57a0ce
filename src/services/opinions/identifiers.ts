import { createServiceIdentifier } from '@/framework/ioc';
import type { AppOpinionService } from './AppOpinionService';
import type { CaptchaOpinionRepository } from './CaptchaOpinionRepository';
import type { CaptchaOpinionService } from './CaptchaOpinionService';
import type { OpinionRepository } from './OpinionRepository';
import type {
  PendingAddOpinionsDrawerService,
  PendingCustomerReviewsService,
  PendingMassOpinionsService,
} from './PendingReviews';

export const Opinions = {
  AddOpinionsDrawerService: createServiceIdentifier<PendingAddOpinionsDrawerService>(
    'TKZ0026A00:AddOpinionsDrawerService',
  ),
  CaptchaOpinionRepository: createServiceIdentifier<CaptchaOpinionRepository>('Opinion:CaptchaOpinionRepository'),
  CaptchaOpinionService: createServiceIdentifier<CaptchaOpinionService>('Opinion:CaptchaOpinionService'),
  CustomerReviewsService: createServiceIdentifier<PendingCustomerReviewsService>('Reviews:CustomerReviewsService'),
  MassOpinionsService: createServiceIdentifier<PendingMassOpinionsService>('TKZ0026A00:MassOpinionsService'),
  OpinionRepository: createServiceIdentifier<OpinionRepository>('Opinion:OpinionRepository'),
  OpinionService: createServiceIdentifier<AppOpinionService>('Opinion:OpinionService'),
};
