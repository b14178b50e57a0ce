import type { Container } from '@/framework/ioc';
import { bindPageOpinions } from './bindPageOpinions';
import { Opinions } from './identifiers';
import { MobileCaptchaOpinionRepository } from './MobileCaptchaOpinionRepository';
import { OpinionRepository } from './OpinionRepository';
import {
  PendingAddOpinionsDrawerService,
  PendingCustomerReviewsService,
  PendingMassOpinionsService,
} from './PendingReviews';

export function opinionsLoader(container: Container): void {
  container.bind(Opinions.CaptchaOpinionRepository, MobileCaptchaOpinionRepository);
  container.bind(Opinions.OpinionRepository, OpinionRepository);
  container.bind(Opinions.AddOpinionsDrawerService, PendingAddOpinionsDrawerService);
  container.bind(Opinions.CustomerReviewsService, PendingCustomerReviewsService);
  container.bind(Opinions.MassOpinionsService, PendingMassOpinionsService);
  bindPageOpinions(container);
}
