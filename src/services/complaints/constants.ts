// What the parts of a complaint have in common; the texts are stored, sent or compared as they stand.

/** The two cards by which a complaint is looked up. */
export const ComplaintModalTab = { DETAILS: 'details', STATUS: 'status' } as const;

export const ComplaintDrawerName = {
  ADDRESS_DRAWER: 'addressDrawer',
  BANK_ACCOUNT_DRAWER: 'BankAccountDrawer',
  CONFIRMATION_VALIDATION: 'confirmationValidation',
  COURIER_ADDRESS_DRAWER: 'courierAddressDrawer',
  COURIER_ADDRESS_FORM_DRAWER: 'courierAddressFormDrawer',
  PARCEL_LOCKER_ADDRESS_DRAWER: 'parcelLockerAddressDrawer',
  PARCEL_LOCKER_ADDRESS_FORM_DRAWER: 'parcelLockerAddressFormDrawer',
  PRODUCT_REPAIR_ADDRESS_DRAWER: 'productRepairAddressDrawer',
  PRODUCT_REPAIR_ADDRESS_FORM_DRAWER: 'productRepairAddressFormDrawer',
  TRANSPORT_SECTION_DRAWER: 'transportSectionDrawer',
  DOOR_TO_DOOR_DRAWER: 'doorToDoorDrawer',
  STATIONARY_SHOP_COMPLAINT: 'stationaryShopComplaint',
  DESCRIPTION_FORM_DRAWER: 'descriptionFormDrawer',
  SERIAL_NUMBER: 'serialNumber',
  COMPLAINT_CANCEL: 'complaintCancel',
  COMPLAINT_TYPE: 'complaintType',
  COMPLAINT_TYPES_DRAWER: 'complaintTypesDrawer',
  STATUSES_HISTORY_DRAWER: 'statusesHistoryDrawer',
} as const;
export type ComplaintDrawerName = (typeof ComplaintDrawerName)[keyof typeof ComplaintDrawerName];

/** Whose service centres the customer looks for. */
export const GuarantorServiceType = {
  GUARANTOR: 'guarantor',
  PRODUCER: 'producer',
  PRODUCER_MP: 'producerMP',
} as const;
export type GuarantorServiceType = (typeof GuarantorServiceType)[keyof typeof GuarantorServiceType];

export const ComplaintFormMethod = { LOGIN: 'Login', ORDER: 'Order' } as const;

export const DocumentType = { DOCUMENT: 'document', ORDER: 'order' } as const;

export const EZone = { COMPLAINT_RECOGNIZE_SELLER_DRAWER: 'complaint_recognize_seller_drawer' } as const;

export const EStorageKey = { COMPLAINT_ORDERS_SEARCH: 'complaint_orders_search' } as const;

export const Source = { ONLINE: 'online', OFFLINE: 'offline', ONLINE_POS: 'online_pos' } as const;

/** What a complaint is about. */
export const Area = {
  PRODUCT: 'product',
  SERVICE: 'service',
  PICKUP_POS: 'pickup_pos',
  DELIVERY: 'delivery',
  TRANSPORT_SERVICE: 'transport_service',
  EXCLUDED: 'excluded',
} as const;

export const ENumberTabValue = { ORDER: 'order', RECEIPT: 'receipt', INVOICE: 'invoice' } as const;

/** Why a product can't be complained about. */
export const ComplaintStatus = {
  REFUND_COMPLAINT: 'refund_complaint',
  TICKET_COMPLAINT: 'ticket_complaint',
  ORDER: 'order',
  REFUND: 'refund',
  CBD: 'cbd',
  FINISHED: 'finished',
  NOT_FINISHED: 'not_finished',
  LARGE_APPLIANCES: 'large_appliances',
} as const;

export const Place = { DESCRIPTION: 'description', SUMMARY: 'summary' } as const;

/** Why the customer withdraws a complaint. */
export const EComplaintFinishReason = {
  OTHER: 'Inny',
  ISSUE_NO_LONGER_EXISTS: 'Problem z produktem już nie występuje',
  PRODUCT_IS_COMPLETE: 'Produkt jednak jest kompletny',
  PRODUCT_IS_IN_ORDER: 'Produkt jednak jest w zamówieniu',
  PRODUCT_IS_SATISFACTORY: 'Produkt mi odpowiada',
  PRODUCT_WAS_RETURNED: 'Produkt został zwrócony',
  ORDER_HAS_ARRIVED: 'Zamówienie jednak dotarło',
  ORDER_IS_AVAILABLE_FOR_PICKUP: 'Zamówienie jednak jest możliwe do odbioru',
  CLAIMING_DIRECTLY_WITH_MANUFACTURER: 'Zgłaszam reklamację bezpośrednio u producenta',
} as const;
export type EComplaintFinishReason = (typeof EComplaintFinishReason)[keyof typeof EComplaintFinishReason];

export const RejectionReasonType = {
  ORDER: 'order',
  CBD: 'cbd',
  REFUND: 'refund',
  REFUND_COMPLAINT: 'refund_complaint',
  TICKET_COMPLAINT: 'ticket_complaint',
} as const;

export const FieldError = { NOT_FOUND: 'NOT_FOUND', INTERNAL_ERROR: 'INTERNAL_ERROR' } as const;

export const LandingPageTabsType = {
  REPORT_COMPLAINT: 'ReportComplaint',
  NEW_REPORT_COMPLAINT: 'NewReportComplaint',
  COMPLAINT_DETAILS: 'ComplaintDetails',
  AFTER_COMPLAINT: 'AfterComplaint',
  COMPLAINT_INFO: 'ComplaintInfo',
  COMPLAINT_REPORT_CONTENT: 'ComplaintReportContent',
  COMPLAINT_REPORTED_CONTENT: 'ComplaintReportedContent',
} as const;
export type LandingPageTabsType = (typeof LandingPageTabsType)[keyof typeof LandingPageTabsType];

export const ListPageTabsType = { REPORT_COMPLAINT: 'ReportComplaint', FILED_COMPLAINTS: 'FiledComplaints' } as const;
export type ListPageTabsType = (typeof ListPageTabsType)[keyof typeof ListPageTabsType];

/** The code of a failure by a wrong answer to the captcha. */
export const ComplaintErrorCode = { BAD_CAPTCHA: 'TKZ_BAD_CAPTCHA' } as const;

/** How the product gets to the service. */
export const ComplaintTransportType = {
  PARCEL_LOCKER: 'complaint_parcel_locker',
  COURIER: 'complaint_courier',
  STATIONARY_SHOP: 'complaint_stationary_shop',
  HOME_SERVICE: 'complaint_home_service',
  DIGITAL_PRODUCT: 'complaint_digital',
  MULTIPLE: 'multiple',
  NONE: 'none',
} as const;
export type ComplaintTransportType = (typeof ComplaintTransportType)[keyof typeof ComplaintTransportType];
