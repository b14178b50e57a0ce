import { BaseComponent, inject, Ref } from '@/framework/components';
import { ComplaintAddressCategory } from '@/services/complaints/addresses/addressConstants';
import type { ComplaintNewAddressService } from '@/services/complaints/addresses/ComplaintNewAddressService';
import type { ComplaintNewAddressStateHandlerService } from '@/services/complaints/addresses/ComplaintNewAddressStateHandlerService';
import type { ComplaintFieldsService } from '@/services/complaints/ComplaintFieldsService';
import { ComplaintTransportType } from '@/services/complaints/constants';
import { DynamicFieldCodes } from '@/services/complaints/fieldConstants';
import { Complaints } from '@/services/complaints/identifiers';
import type { NewComplaintTransportsService } from '@/services/complaints/transports/NewComplaintTransportsService';
import type { TransportChoiceService } from '@/services/complaints/transports/TransportChoiceService';
import type { ComplaintDatesDraftService } from '@/services/complaints/wizard/ComplaintDatesDraftService';
import type { PickupDay } from './PickupDay.vue';

const { COURIER_PICKUP } = ComplaintAddressCategory;
const { PREFERRED_PICKUP_DATE } = DynamicFieldCodes;

/** The base of the modals that confirm the chosen transport with its address, and the courier's with its day. */
export abstract class TransportModalPart extends BaseComponent {
  @Ref('day') readonly day!: PickupDay | undefined;

  @inject(Complaints.ComplaintDatesDraftService) readonly gComplaintDatesDraftService!: ComplaintDatesDraftService;
  @inject(Complaints.ComplaintFieldsService) readonly gComplaintFieldsService!: ComplaintFieldsService;
  @inject(Complaints.ComplaintNewAddressService) readonly gComplaintNewAddressService!: ComplaintNewAddressService;
  @inject(Complaints.ComplaintNewAddressStateHandlerService)
  readonly gStateHandlerService!: ComplaintNewAddressStateHandlerService;
  @inject(Complaints.NewComplaintTransportsService)
  readonly gComplaintTransportsService!: NewComplaintTransportsService;
  @inject(Complaints.TransportChoiceService) readonly gTransportChoiceService!: TransportChoiceService;

  /** The transport that the modal opened with; what is chosen by now may be another one while the modal closes. */
  code: string | null = null;

  get hasDay() {
    const isAsked = this.gComplaintFieldsService.isFieldVisible(PREFERRED_PICKUP_DATE);
    return this.code === ComplaintTransportType.COURIER && isAsked;
  }

  get hasOtherDay() {
    return this.hasDay && this.gComplaintDatesDraftService.hasChanges();
  }

  protected async saveDay() {
    return !this.hasDay || this.gComplaintDatesDraftService.persist(PREFERRED_PICKUP_DATE);
  }

  protected async isDayValid() {
    return (await this.day?.validate()) ?? true;
  }

  /** Writes what doesn't suit the transport anew; true when there was something. */
  protected fitAddress(local: boolean) {
    const { gComplaintNewAddressService: addresses, gStateHandlerService: handler } = this;
    const isAbroad = !addresses.isPolandCountry(COURIER_PICKUP);
    const isLocker = this.code === ComplaintTransportType.PARCEL_LOCKER;
    const hasForeignNumber = isLocker && !addresses.isPolandPrefix(COURIER_PICKUP);
    if (isAbroad) handler.setTransportDefaults(local);
    if (hasForeignNumber) handler.setParcelLockerDefaults(local);
    return isAbroad || hasForeignNumber;
  }
}
