import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ComplaintAddressCategory } from '../addresses/addressConstants';
import type { ComplaintNewAddressService } from '../addresses/ComplaintNewAddressService';
import type { ComplaintFieldsService } from '../ComplaintFieldsService';
import { ComplaintTransportType } from '../constants';
import { ComplaintAddressFocusEvent } from '../events';
import { Complaints } from '../identifiers';
import type { ComplaintCanNotFetchOrSaveToBackendAlertService } from '../wizard/ComplaintCanNotFetchOrSaveToBackendAlertService';
import type { ComplaintStepsLoadingService } from '../wizard/ComplaintStepsLoadingService';
import type { NewComplaintTransportsService } from './NewComplaintTransportsService';
import { transportRow } from './transportTable';

const { COURIER_PICKUP } = ComplaintAddressCategory;

/**
 * A transport is chosen at once, and confirmed with the address that it needs. A choice that isn't confirmed gives way
 * to the one before.
 */
export class TransportChoiceService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Complaints.ComplaintCanNotFetchOrSaveToBackendAlertService)
  readonly gCanNotFetchOrSaveToBackendAlertService!: ComplaintCanNotFetchOrSaveToBackendAlertService;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintNewAddressService) readonly gComplaintNewAddressService!: ComplaintNewAddressService;
  @inject(Complaints.ComplaintStepsLoadingService) readonly gStepsLoadingService!: ComplaintStepsLoadingService;
  @inject(Complaints.NewComplaintTransportsService)
  readonly gComplaintTransportsService!: NewComplaintTransportsService;

  get selected(): string | null {
    return this.gComplaintTransportsService.selectedTransportCode;
  }

  /** There is a transport, with all that it needs. */
  get isReady(): boolean {
    return this.selected !== null && this.hasAddressFor(this.selected);
  }

  /** True when the customer has to confirm the address now. */
  async choose(code: string, focus: boolean): Promise<boolean> {
    const { gComplaintTransportsService: transports, gStepsLoadingService: steps } = this;
    if (steps.isLoading) return false;
    steps.set(true);
    try {
      await this.gEvents.trigger(ComplaintAddressFocusEvent, { focus });
      if (this.gComplaintNewAddressService.state.isClientAddressError) {
        transports.setSelectedTransportCodeError(true);
        return false;
      }
      if (!(await this.save(code))) {
        this.gCanNotFetchOrSaveToBackendAlertService.showAlert();
        await this.drop();
        return false;
      }
      transports.setSelectedTransportCodeError(false);
      this.gCanNotFetchOrSaveToBackendAlertService.hideAlert();
      return this.needsConfirmation(code);
    } finally {
      steps.set(false);
    }
  }

  /** With its address, the chosen transport is the one to fall back on. */
  confirm(): void {
    if (!this.selected) return;
    this.gComplaintNewAddressService.setWasThisTransportAddressOnceSelectedAndSaved(this.selected);
    this.gComplaintTransportsService.setLastSavedTransportCode(this.selected);
  }

  /** Back to what was confirmed last, if anything, also when the platform can't be told yet: false then. */
  async drop(): Promise<boolean> {
    const { gComplaintTransportsService: transports } = this;
    const { lastSavedTransportCode: former } = transports.state;
    if (former === this.selected && !this.fIsUncertain) return true;
    const isRestored =
      (await transports.resetSelectedTransport()) &&
      // The courier's day is asked for only with the courier.
      (await this.gComplaintFieldsService.fieldConfigs()) &&
      (await this.restoreDay(former));
    this.fIsUncertain = !isRestored;
    if (!isRestored) transports.showSelectedTransport(former);
    return isRestored;
  }

  /** Takes the form's day for the chosen transport. */
  async keepDay(): Promise<void> {
    if (!(await this.restoreDay(this.selected))) this.fIsUncertain = true;
  }

  /** Sends again what is shown where the platform may have something else. */
  async settle(): Promise<boolean> {
    return !this.fIsUncertain || !this.selected || this.save(this.selected);
  }

  /** The platform may have another transport than is shown, or another day for it. */
  @OfCustomer() private fIsUncertain = false;

  private async save(code: string): Promise<boolean> {
    this.fIsUncertain = true;
    const isSaved =
      (await this.gComplaintTransportsService.saveSelectedTransport(code)) &&
      (await this.gComplaintFieldsService.fieldConfigs()) &&
      (await this.restoreDay(code));
    this.fIsUncertain = !isSaved;
    return isSaved;
  }

  /** The platform forgets the day with the transport that it was for. */
  private async restoreDay(code: string | null): Promise<boolean> {
    const { dateField: fieldCode } = transportRow(code);
    const data = fieldCode && this.gComplaintFieldsService.getFieldValueAsString(fieldCode);
    return !data || this.gComplaintFieldsService.setFieldsByValues([{ fieldCode, data }]);
  }

  private needsConfirmation(code: string): boolean {
    const { gComplaintNewAddressService: addresses } = this;
    const isLocker = code === ComplaintTransportType.PARCEL_LOCKER;
    if (isLocker && this.hasAddressFor(code) && !addresses.isPolandPrefix(COURIER_PICKUP))
      addresses.setWasThisTransportAddressOnceSelectedAndSaved(code, false);
    if (this.hasAddressFor(code)) {
      this.gComplaintTransportsService.setLastSavedTransportCode(code);
      return false;
    }
    addresses.setInitialTransportAddress();
    return true;
  }

  private hasAddressFor(code: string): boolean {
    return (
      !transportRow(code).hasAddress ||
      this.gComplaintNewAddressService.getWasThisTransportAddressOnceSelectedAndSaved(code)
    );
  }
}
