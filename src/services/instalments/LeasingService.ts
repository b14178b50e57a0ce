import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import { Instalments } from './identifiers';
import type { LeasingRepository } from './LeasingRepository';
import type {
  LeaseLinkOffer,
  LeaseLinkQuestion,
  LeasingInformation,
  PkoLeasingItem,
  PkoLeasingSimulation,
} from './records';

/** What the partner knows the retailer by. */
const RETAILER_ID = 'QUENDR';

const initialState = () => ({
  leasing: null as LeasingInformation | null,
  leasingOffer: null as LeaseLinkOffer | null,
  /** These two tell of a calculation. */
  isLoading: false,
  isError: false,
  /** These two tell of the information; the error also that PKO doesn't lease all of the items. */
  leasignInfoLoading: false,
  leasignInfoError: false,
});

/** Examples of a lease from LeaseLink and PKO Leasing. Failures are told by the state. */
export class LeasingService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Instalments.LeasingRepository) readonly gLeasingRepository!: LeasingRepository;

  @Serializable('TKZ0026A00:LeasingService.state') private fState = initialState();

  private readonly fInformation = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { leasignInfoLoading: isLoading, leasignInfoError: isError }),
  );
  private readonly fCalculations = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  loadLeasing(offerId: number): Promise<void> {
    return this.fInformation.load(
      'LeasingService:loadLeasing',
      () => this.gLeasingRepository.getLeasing(offerId),
      (leasing) => (this.fState.leasing = leasing),
      { message: 'Cannot get leasing info' },
    );
  }

  async loadLeasingOffer(question: LeaseLinkQuestion): Promise<void> {
    const isLatest = this.fCalculations.begin();
    this.fState.isLoading = true;
    this.fState.isError = false;
    try {
      const { Result: result } = await this.gLeasingRepository.getLeasingOffer(rateRequest(question));
      if (!result) throw new Error('An answer without a result');
      const { NumberOfRates, MonthlyRateNetValue, EntryPaymentPct, ClosingPaymentPct } = result;
      if (isLatest())
        this.fState.leasingOffer = { NumberOfRates, MonthlyRateNetValue, EntryPaymentPct, ClosingPaymentPct };
    } catch (error) {
      if (isLatest()) this.fState.isError = true;
      this.gLogger.warn('LeasingService:loadLeasingOffer', 'Cannot get leasing offer', error);
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  async getLeasingOfferForPKO(items: PkoLeasingItem[]): Promise<PkoLeasingSimulation | null> {
    const isLatest = this.fCalculations.begin();
    this.fState.isLoading = true;
    this.fState.leasignInfoError = false;
    try {
      const { simulation, notAvailableLeasingProducts } = await this.gLeasingRepository.getLeasingOfferForPKO(items);
      if (notAvailableLeasingProducts.errors.length > 0 && isLatest()) this.fState.leasignInfoError = true;
      return simulation ?? null;
    } catch (error) {
      if (isLatest()) this.fState.leasignInfoError = true;
      this.gLogger.warn('LeasingService:getLeasingOfferForPKO', 'Cannot get leasing offer', error);
      return null;
    } finally {
      if (isLatest()) this.fState.isLoading = false;
    }
  }

  clearState(): void {
    this.fInformation.cancel();
    this.fCalculations.cancel();
    Object.assign(this.fState, initialState());
  }
}

function rateRequest({ tax, value, name, url, isNet, categoryLevel }: LeaseLinkQuestion): string {
  return JSON.stringify({
    externalId: RETAILER_ID,
    categoryLevel: categoryLevel || null,
    tax: String(tax),
    value,
    isNet: String(isNet),
    productName: name,
    nip: null,
    phone: null,
    mail: null,
    shopUrl: url,
    requestedCalculationPackageId: null,
  });
}
