import { createServiceIdentifier } from '@/framework/ioc';
import type { AppOpinionService } from './AppOpinionService';
import type { CaptchaOpinionRepository } from './CaptchaOpinionRepository';
import type { CaptchaOpinionService } from './CaptchaOpinionService';
import type { OpinionRepository } from './OpinionRepository';

export const Opinions = {
  CaptchaOpinionRepository: createServiceIdentifier<CaptchaOpinionRepository>('Opinion:CaptchaOpinionRepository'),
  CaptchaOpinionService: createServiceIdentifier<CaptchaOpinionService>('Opinion:CaptchaOpinionService'),
  OpinionRepository: createServiceIdentifier<OpinionRepository>('Opinion:OpinionRepository'),
  OpinionService: createServiceIdentifier<AppOpinionService>('Opinion:OpinionService'),
};
