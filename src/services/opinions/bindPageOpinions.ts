import type { Container } from '@/framework/ioc';
import { AppOpinionService } from './AppOpinionService';
import { CaptchaOpinionService } from './CaptchaOpinionService';
import { Opinions } from './identifiers';

/** What holds the opinions and the draft of one product. */
export function bindPageOpinions(container: Container): void {
  container.bind(Opinions.CaptchaOpinionService, CaptchaOpinionService);
  container.bind(Opinions.OpinionService, AppOpinionService);
}
