import { ComplaintTransportType } from '../constants';
import { EDynamicFieldDateCodes } from '../fieldConstants';

/** The step's section. */
export interface TransportSectionTranslation {
  title: string;
  description?: string;
  tooltipContent?: string;
}

/** The summary's modal with the address. */
export interface SummaryTransportModalTranslation {
  title: string;
  heading?: string;
  info: string;
  alert: string;
  date: { label: string; info: string };
}

/** Of a complaint that was filed. */
export interface TransportSectionTexts {
  title: string;
  transportName?: string;
  preferredDate?: string;
  addressDetailsHeading?: string;
  addressDetailsDescription?: { title: string; description: string };
}

/** What the product's way asks of the customer, and the keys of all words about it. */
export interface TransportRow {
  /** Somebody comes to the customer, or writes to them. */
  hasAddress?: boolean;
  /** The day that can be wished for. */
  dateField?: EDynamicFieldDateCodes;
  section?: TransportSectionTranslation;
  /** The only transport there is begins with this button. */
  button?: string;
  /** Where the customer goes on without it. */
  error?: { selectTransport: string; fillInAddressAndSelectTransport: string };
  /** What the modal says that confirms the address. */
  modal?: { title: string; heading?: string; text: string; info: string };
  /** What the address is for, and what else is to be known of it. */
  address?: { heading: string; note?: { title: string; description: string } };
  summaryName?: string;
  summaryModal?: SummaryTransportModalTranslation;
  filed?: TransportSectionTexts;
}

const { COURIER, HOME_SERVICE, MULTIPLE, NONE, PARCEL_LOCKER, STATIONARY_SHOP } = ComplaintTransportType;

const COURIER_NOTE = {
  title: 'Complaints.transport.address.productDeliveryDetails',
  description: 'Complaints.transport.address.productDeliveryDetailsContent',
};
const LOCKER_NOTE = {
  title: 'Complaints.transport.address.productPickupDetails',
  description: 'Complaints.transport.address.productReceiptDetailsContent',
};

export const TRANSPORT_TABLE: Record<string, TransportRow | undefined> = {
  [MULTIPLE]: {
    section: {
      title: 'Complaint.transport.radioTransports.header',
      description: 'Complaint.transport.radioTransports.description',
    },
    error: {
      selectTransport: 'Complaints.transport.address.error.transportCodeMultiple.selectTransport',
      fillInAddressAndSelectTransport:
        'Complaints.transport.address.error.transportCodeMultiple.fillInAddressAndSelectTransport',
    },
  },
  [COURIER]: {
    hasAddress: true,
    dateField: EDynamicFieldDateCodes.PREFERRED_PICKUP_DATE,
    section: {
      title: 'Complaint.transport.courier.header',
      description: 'Complaint.transport.courier.description',
    },
    button: 'Complaint.transport.button',
    error: {
      selectTransport: 'Complaints.transport.address.error.transportCodeCourier.selectTransport',
      fillInAddressAndSelectTransport:
        'Complaints.transport.address.error.transportCodeCourier.fillInAddressAndSelectTransport',
    },
    modal: {
      title: 'Common.transport.courier',
      heading: 'Complaints.modal.courier.title',
      text: 'Complaints.modal.courier.description',
      info: 'Complaints.modal.courier.verificationInfo',
    },
    address: { heading: 'Complaints.transport.address.productPickupDetails', note: COURIER_NOTE },
    summaryModal: {
      title: 'Common.transport.courier',
      heading: 'Complaints.summary.transport.courier.modal.heading',
      info: 'Complaints.summary.transport.courier.modal.info',
      alert: 'Complaints.summary.transport.courier.modal.alert',
      date: { label: 'Complaints.modal.courier.preferredDate', info: 'Complaints.modal.courier.chosenDateInfo' },
    },
    filed: {
      title: 'Complaints.transport.header.deliveryAndPickup',
      preferredDate: 'Complaints.transport.address.preferredPickupDate',
      addressDetailsHeading: 'Complaints.transport.address.productPickupDetails',
      addressDetailsDescription: COURIER_NOTE,
    },
  },
  [PARCEL_LOCKER]: {
    hasAddress: true,
    section: { title: 'Complaint.transport.parcelLocker.header' },
    modal: {
      title: 'Common.transport.parcel_locker',
      heading: 'Complaints.modal.parcelLocker.title',
      text: 'Complaints.modal.parcelLocker.details',
      info: 'Complaints.modal.parcelLocker.info',
    },
    address: { heading: 'Complaints.transport.address.productDeliveryDetails', note: LOCKER_NOTE },
    summaryModal: {
      title: 'Common.transport.parcel_locker',
      heading: 'Complaints.summary.transport.parcelLocker.modal.heading',
      info: 'Complaints.summary.transport.parcelLocker.modal.info',
      alert: 'Complaints.summary.transport.parcelLocker.modal.alert',
      date: { label: '', info: '' },
    },
    filed: {
      title: 'Complaints.transport.header.deliveryAndPickup',
      addressDetailsHeading: 'Complaints.transport.address.productDeliveryDetails',
      addressDetailsDescription: LOCKER_NOTE,
    },
  },
  [HOME_SERVICE]: {
    hasAddress: true,
    section: {
      title: 'Complaint.transport.homeService.header',
      description: 'Complaint.transport.homeService.description',
      tooltipContent: 'Complaint.transport.homeService.tooltipContent',
    },
    button: 'Complaint.transport.homeService.button',
    error: {
      selectTransport: 'Complaints.transport.address.error.transportCodeHomeService.selectTransport',
      fillInAddressAndSelectTransport:
        'Complaints.transport.address.error.transportCodeHomeService.fillInAddressAndSelectTransport',
    },
    modal: {
      title: 'Common.transport.home_service',
      text: 'Complaints.modal.homeService.title',
      info: 'Complaints.modal.homeService.verificationInfo',
    },
    address: { heading: 'Complaints.transport.address.serviceArrivalDetails' },
    summaryName: 'Complaints.summary.transport.homeService.title',
    summaryModal: {
      title: 'Common.transport.home_service',
      info: 'Complaints.summary.transport.homeService.modal.info',
      alert: 'Complaints.summary.transport.homeService.modal.alert',
      date: {
        label: 'Complaints.modal.homeService.preferredDate',
        info: 'Complaints.summary.transport.homeService.modal.date.info',
      },
    },
    filed: {
      title: 'Complaint.transport.homeService.header',
      transportName: 'Complaints.summary.transport.homeService.title',
      preferredDate: 'Complaints.transport.address.preferredRepairDate',
      addressDetailsHeading: 'Complaints.transport.address.serviceArrivalDetails',
      addressDetailsDescription: { title: 'Complaints.transport.address.preferredRepairDate', description: '' },
    },
  },
  [STATIONARY_SHOP]: {
    section: { title: 'Complaint.transport.stationaryShop.header' },
    filed: { title: 'Complaints.transport.header.deliveryAndPickup' },
  },
  [NONE]: {
    section: {
      title: 'Complaint.transport.repairMethod.header',
      description: 'Complaint.transport.repairMethod.description',
    },
    summaryName: 'Complaints.summary.transport.none.title',
    filed: {
      title: 'Complaint.transport.repairMethod.header',
      transportName: 'Complaints.summary.transport.none.title',
    },
  },
};

export function transportRow(code: string | null | undefined): TransportRow {
  return (code && TRANSPORT_TABLE[code]) || {};
}
