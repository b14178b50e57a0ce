import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ComplaintTransportType } from '../constants';
import { ComplaintResetStateEvent } from '../events';
import { Complaints } from '../identifiers';
import type { ComplaintTransportsRepository } from './ComplaintTransportsRepository';
import type { ComplaintContactDetails, ComplaintTransport } from './transportRecords';
import { transportRow } from './transportTable';

const { MULTIPLE, NONE } = ComplaintTransportType;

const atRest = () => ({
  isLoading: true,
  isError: false,
  /** The customer wants to go on without a transport. */
  isSelectedTransportCodeError: false,
  /** What the customer has confirmed last; a choice that is dropped falls back on it. */
  lastSavedTransportCode: null as string | null,
  /** The pickup address didn't suit the transport, and its form opened by itself. */
  wasTransportAddressEditForced: false,
  transports: [] as ComplaintTransport[],
});

/** The ways to hand over the product of the complaint being written, and the chosen one. */
export class NewComplaintTransportsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Complaints.ComplaintTransportsRepository)
  readonly gComplaintTransportsRepository!: ComplaintTransportsRepository;

  /** Of the form for the pickup address. */
  readonly modalVisibilityState = FirstShowVisibility.immediate();

  @OfCustomer() @Reactive() private fState = atRest();

  private readonly fList = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));
  private readonly fRequests = new Requests(this);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get isLoading(): boolean {
    return this.fState.isLoading;
  }

  /** The only transport there is, or how many there are. */
  get availableTransportMethodCode(): string {
    const { transports } = this.fState;
    return transports.length > 1 ? MULTIPLE : (transports[0]?.code ?? NONE);
  }

  get selectedTransportCode(): string | null {
    const { transports, lastSavedTransportCode } = this.fState;
    if (transports.length === 0 && lastSavedTransportCode === NONE) return NONE;
    return transports.find(({ selected }) => selected)?.code ?? null;
  }

  @OnEvent(ComplaintResetStateEvent)
  onComplaintResetState(): void {
    this.resetState();
  }

  resetState(): void {
    this.fList.cancel();
    this.fRequests.cancel();
    this.fState = atRest();
    this.modalVisibilityState.hide();
  }

  /** The former list stays when this fails. */
  async loadTransports(): Promise<boolean> {
    let isLoaded = false;
    await this.fList.load(
      'NewComplaintTransportsService:loadTransports',
      () => this.gComplaintTransportsRepository.getTransports(),
      (transports) => {
        this.keepTransports(transports);
        isLoaded = true;
      },
      { message: 'Cannot load transports', onError: () => (this.fState.isError = true) },
    );
    return isLoaded;
  }

  /** Only what the platform has taken is chosen. Without a code nothing is, and nothing is sent. */
  async saveSelectedTransport(code: string | null): Promise<boolean> {
    if (!code) this.showSelectedTransport(null);
    const isSaved = Boolean(code) && (await this.saveSelectedTransportToApi(code!));
    if (isSaved) this.showSelectedTransport(code);
    return isSaved;
  }

  saveSelectedTransportToApi(code: string): Promise<boolean> {
    return this.fRequests.write(
      'NewComplaintTransportsService:saveSelectedTransportToApi',
      () => repeatIfLost(() => this.gComplaintTransportsRepository.saveTransport(code)),
      { message: 'Cannot save selected transport' },
    );
  }

  removeTransport(): Promise<boolean> {
    return this.fRequests.write(
      'NewComplaintTransportsService:removeTransport',
      () => repeatIfLost(() => this.gComplaintTransportsRepository.removeTransport()),
      { message: 'Cannot remove transport' },
    );
  }

  /** Drops the choice for the one that was confirmed before, if any. */
  async resetSelectedTransport(): Promise<boolean> {
    this.showSelectedTransport(null);
    const isRemoved = await this.removeTransport();
    const { lastSavedTransportCode: former } = this.fState;
    const isRestored = !former || former === NONE || (await this.saveSelectedTransport(former));
    return isRemoved && isRestored;
  }

  /** Sends nothing. */
  showSelectedTransport(code: string | null): void {
    for (const transport of this.fState.transports) transport.selected = transport.code === code;
  }

  saveContactDetails(details: ComplaintContactDetails): Promise<boolean> {
    this.fState.isError = false;
    return this.fRequests.write(
      'ComplaintTransportsService:saveContactDetails',
      () => repeatIfLost(() => this.gComplaintTransportsRepository.saveContactDetails(details)),
      { message: 'Cannot save contact details.', onError: () => (this.fState.isError = true) },
    );
  }

  setLastSavedTransportCode(code: string | null): void {
    this.fState.lastSavedTransportCode = code;
  }

  setSelectedTransportCodeError(isError: boolean): void {
    this.fState.isSelectedTransportCodeError = isError;
  }

  setWasTransportAddressEditForced(wasForced: boolean): void {
    this.fState.wasTransportAddressEditForced = wasForced;
  }

  setLoadingValue(isLoading: boolean): void {
    this.fState.isLoading = isLoading;
  }

  /** What isn't offered any more can't be fallen back on; what needs no address is as good as confirmed. */
  private keepTransports(transports: ComplaintTransport[]): void {
    this.fState.transports = transports;
    const { lastSavedTransportCode: former } = this.fState;
    const isOffered = transports.some(({ code }) => code === former);
    const chosen = transports.find(({ selected, code }) => selected && !transportRow(code).hasAddress);
    if (!isOffered) this.fState.lastSavedTransportCode = transports.length === 0 ? NONE : (chosen?.code ?? null);
  }
}
