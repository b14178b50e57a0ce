import { BaseComponent, inject } from '@/framework/components';
import type { AppOpinionService } from '@/services/opinions/AppOpinionService';
import { Opinions } from '@/services/opinions/identifiers';

/** What every part of the reviews has: the service of the page in which it stands. */
export abstract class OpinionsPart extends BaseComponent {
  @inject(Opinions.OpinionService) readonly gOpinionService!: AppOpinionService;

  get state() {
    return this.gOpinionService.state;
  }
}
