import type { Container } from '@/framework/ioc';
import { bindPageOpinions } from './bindPageOpinions';
import { AddOpinionsDrawerService } from './customer/AddOpinionsDrawerService';
import { AuthorOpinionRepository } from './customer/AuthorOpinionRepository';
import { AuthorOpinionService } from './customer/AuthorOpinionService';
import { CustomerReviewsRepository } from './customer/CustomerReviewsRepository';
import { CustomerReviewsService } from './customer/CustomerReviewsService';
import { MassOpinionsService } from './customer/MassOpinionsService';
import { Opinions } from './identifiers';
import { MobileCaptchaOpinionRepository } from './MobileCaptchaOpinionRepository';
import { OpinionDrafts } from './OpinionDrafts';
import { OpinionRepository } from './OpinionRepository';

export function opinionsLoader(container: Container): void {
  container.bind(Opinions.AddOpinionsDrawerService, AddOpinionsDrawerService);
  container.bind(Opinions.AuthorOpinionRepository, AuthorOpinionRepository);
  container.bind(Opinions.AuthorOpinionService, AuthorOpinionService);
  container.bind(Opinions.CaptchaOpinionRepository, MobileCaptchaOpinionRepository);
  container.bind(Opinions.CustomerReviewsRepository, CustomerReviewsRepository);
  container.bind(Opinions.CustomerReviewsService, CustomerReviewsService);
  container.bind(Opinions.MassOpinionsService, MassOpinionsService);
  container.bind(Opinions.OpinionDrafts, OpinionDrafts);
  container.bind(Opinions.OpinionRepository, OpinionRepository);
  bindPageOpinions(container);
}
