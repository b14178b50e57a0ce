import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import type { GusCompany, GusRepository } from './GusRepository';
import { Common } from '../identifiers';

const NIP_LENGTH = 10;

/** Looks companies up by their tax number. */
export class GusService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.GusRepository) readonly gGusRepository!: GusRepository;

  @Reactive() readonly state = { isLoading: false, isError: false, companyData: null as GusCompany | null };

  private readonly fLookUps = new Latest();
  private fRequests = new AbortController();

  /**
   * Never fails: null for a company that is unknown or couldn't be asked for. Each caller gets the answer to their own
   * question, as a form may have several companies; the state is that of the newest.
   */
  async loadGusData(nip: number): Promise<GusCompany | null> {
    const { companyData: known } = this.state;
    if (known && Number(known.nip?.replace(/\D/g, '')) === nip) return known;
    const isLatest = this.fLookUps.begin();
    Object.assign(this.state, { isLoading: true, isError: false, companyData: null });

    const outcome = await this.lookUp(nip, this.fRequests.signal);
    if (isLatest()) Object.assign(this.state, { isLoading: false, ...outcome });
    return outcome.companyData ?? null;
  }

  /** Looks up the company of an address by its tax number, however that was typed. */
  async loadAddressData(address: { nip?: string | null }): Promise<void> {
    const tag = 'GusService:loadAddressData';
    const digits = address.nip?.replace(/\D/g, '') ?? '';
    if (digits.length !== NIP_LENGTH) return this.gLogger.warn(tag, 'Cannot load gus data for address');
    await this.loadGusData(Number(digits));
    if (!this.state.companyData) this.gLogger.warn(tag, 'Cannot load gus data for specified nip');
  }

  /** Writes the company that was found into a form's model. */
  fillGusData(target: object): void {
    if (!this.state.companyData) return;
    const { name, street, property_number, zip_code, apartment_number, city } = this.state.companyData;
    const address = { street, house_number: property_number, postcode: zip_code, apartment_number, city };
    Object.assign(target, { company: name, ...address });
  }

  abortRequest(): void {
    this.fRequests.abort();
    this.fRequests = new AbortController();
  }

  private async lookUp(nip: number, signal: AbortSignal): Promise<Partial<GusService['state']>> {
    try {
      const company = await this.gGusRepository.loadData(nip, signal);
      if (!company) return {};
      return { companyData: { ...company, property_number: company.property_number?.replace('\\', '/') ?? '' } };
    } catch (error) {
      this.gLogger.warn('GusService.loadData', 'Cannot load gus data', error);
      return { isError: true };
    }
  }
}
