import type { Container } from '@/framework/ioc';
import { bindPageOpinions } from './bindPageOpinions';
import { Opinions } from './identifiers';
import { MobileCaptchaOpinionRepository } from './MobileCaptchaOpinionRepository';
import { OpinionRepository } from './OpinionRepository';

export function opinionsLoader(container: Container): void {
  container.bind(Opinions.CaptchaOpinionRepository, MobileCaptchaOpinionRepository);
  container.bind(Opinions.OpinionRepository, OpinionRepository);
  bindPageOpinions(container);
}
