import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { ConsentsRepository } from './ConsentsRepository';
import { Consents } from './identifiers';
import type { Consent } from './records';

/** The consents of the forms, by the place where each form stands (`ConsentFormPlace`). */
export class ConsentsService {
  @inject(Consents.ConsentsRepository) readonly gConsentsRepository!: ConsentsRepository;

  @Reactive() private readonly fState = { consents: {} as Record<string, Consent[] | undefined> };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** Fails when they can't be had: a form without its consents must not be sent. */
  async loadDataForPage(place: string): Promise<void> {
    this.fState.consents[place] = await this.gConsentsRepository.getConsents(place);
  }

  /** For forms that only list their consents: those loaded before will do. */
  async loadListDataForPage(place: string): Promise<void> {
    if (!this.fState.consents[place]) await this.loadDataForPage(place);
  }
}
