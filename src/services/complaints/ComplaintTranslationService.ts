import { ComplaintTransportType } from './constants';

export interface TransportSectionTexts {
  title: string;
  transportName?: string;
  preferredDate?: string;
  addressDetailsHeading?: string;
  addressDetailsDescription?: { title: string; description: string };
}

const { COURIER, HOME_SERVICE, NONE, PARCEL_LOCKER, STATIONARY_SHOP } = ComplaintTransportType;

/** The words for the transport of a complaint that was filed. */
const FILED: Record<string, TransportSectionTexts | undefined> = {
  [COURIER]: {
    title: 'Complaints.transport.header.deliveryAndPickup',
    preferredDate: 'Complaints.transport.address.preferredPickupDate',
    addressDetailsHeading: 'Complaints.transport.address.productPickupDetails',
    addressDetailsDescription: {
      title: 'Complaints.transport.address.productDeliveryDetails',
      description: 'Complaints.transport.address.productDeliveryDetailsContent',
    },
  },
  [PARCEL_LOCKER]: {
    title: 'Complaints.transport.header.deliveryAndPickup',
    addressDetailsHeading: 'Complaints.transport.address.productDeliveryDetails',
    addressDetailsDescription: {
      title: 'Complaints.transport.address.productPickupDetails',
      description: 'Complaints.transport.address.productReceiptDetailsContent',
    },
  },
  [HOME_SERVICE]: {
    title: 'Complaint.transport.homeService.header',
    transportName: 'Complaints.summary.transport.homeService.title',
    preferredDate: 'Complaints.transport.address.preferredRepairDate',
    addressDetailsHeading: 'Complaints.transport.address.serviceArrivalDetails',
    addressDetailsDescription: { title: 'Complaints.transport.address.preferredRepairDate', description: '' },
  },
  [STATIONARY_SHOP]: { title: 'Complaints.transport.header.deliveryAndPickup' },
  [NONE]: {
    title: 'Complaint.transport.repairMethod.header',
    transportName: 'Complaints.summary.transport.none.title',
  },
};

const UNKNOWN: TransportSectionTexts = {
  title: '',
  preferredDate: '',
  addressDetailsHeading: '',
  addressDetailsDescription: { title: '', description: '' },
};

/** The keys of the words that depend on how a product gets to the service. */
export class ComplaintTranslationService {
  getTYPTransportSectionTranslationMap(code: string): TransportSectionTexts {
    return FILED[code] ?? UNKNOWN;
  }
}
