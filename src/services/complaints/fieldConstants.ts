/** What a complaint can ask. The platform decides which of them it does. */
export const DynamicFieldCodes = {
  AGREE_TO_REPAIR: 'agree_to_repair',
  AGREE_TO_REPLACEMENT: 'agree_to_replacement',
  BANK_ACCOUNT_NUMBER: 'bank_account_number',
  BANK_ACCOUNT_NUMBER_NOT_EXISTS: 'bank_account_number_not_exists',
  CLAIM_TYPE: 'claim_type',
  CLAIM_TYPE_INFO: 'claim_type_info',
  COMPLAINT_AREA: 'complaint_area',
  COMPLAINT_NOT_SUBJECT_INFO: 'complaint_not_subject_info',
  COMPLAINT_REASON: 'complaint_reason',
  DESCRIPTION: 'description',
  DESCRIPTION_INFO: 'description_info',
  DESCRIPTION_ADDITIONAL_INFO: 'description_additional_info',
  DIGITAL_PRODUCT_ISSUE: 'digital_product_issue',
  EXPECTED_SOLUTION: 'expected_solution',
  FAULT_DATE: 'fault_date',
  FAULT_TYPE: 'fault_type',
  IMEI: 'imei',
  IMEI_INFO: 'imei_info',
  PREFERRED_ONSITE_REPAIR_DATE: 'preferred_onsite_repair_date',
  PREFERRED_PICKUP_DATE: 'preferred_pickup_date',
  SERIAL_NUMBER: 'serial_number',
  SERIAL_NUMBER_INFO: 'serial_number_info',
  SERIAL_NUMBER_NOT_EXISTS: 'serial_number_not_exists',
  PRODUCT_STICKYBOX_INFO: 'product_stickybox_info',
  WHATS_NEXT_INFO: 'whats_next_info',
  SELECTED_PATH: 'selected_path',
  ORDER_ITEM_SOURCE: 'order_item_source',
  TRANSPORT_CODE: 'transport_code',
} as const;

export const AttachmentType = { NORMAL: 'normal', SERIAL_NUMBER: 'serial_number' } as const;
export type AttachmentType = (typeof AttachmentType)[keyof typeof AttachmentType];

/** Those that the step of the description asks. */
export const DynamicFieldDescriptionCodes = [
  DynamicFieldCodes.AGREE_TO_REPAIR,
  DynamicFieldCodes.AGREE_TO_REPLACEMENT,
  DynamicFieldCodes.CLAIM_TYPE,
  DynamicFieldCodes.DESCRIPTION,
  DynamicFieldCodes.DIGITAL_PRODUCT_ISSUE,
  DynamicFieldCodes.EXPECTED_SOLUTION,
  DynamicFieldCodes.FAULT_DATE,
  DynamicFieldCodes.FAULT_TYPE,
  DynamicFieldCodes.IMEI,
  DynamicFieldCodes.SERIAL_NUMBER,
  DynamicFieldCodes.SERIAL_NUMBER_NOT_EXISTS,
] as const;

export const EDynamicFieldDateCodes = {
  FAULT_DATE: 'fault_date',
  PREFERRED_ONSITE_REPAIR_DATE: 'preferred_onsite_repair_date',
  PREFERRED_PICKUP_DATE: 'preferred_pickup_date',
} as const;
export type EDynamicFieldDateCodes = (typeof EDynamicFieldDateCodes)[keyof typeof EDynamicFieldDateCodes];

// Answers that the application knows.
export const AvailableComplaintPaths = {
  FAST_SERVICE: 'fast_service',
  PRODUCT_NOT_WORKING: 'product_not_working',
  SIMPLIFIED_COMPLAINT: 'simplified_complaint',
  MARKETPLACE_INCIDENT_TIME_EXCEEDED: 'marketplace_incident_time_exceeded',
  ONLINE_COMPLAINT_IN_STORE: 'online_complaint_in_store',
} as const;
export const ClaimType = {
  SERVICE_STATEMENT: 'Oświadczenie serwisowe',
  MARKETPLACE_REPORT: 'Zgłoszenie Marketplace',
} as const;
export const AvailableComplaintReasons = { PRODUCT_HAS_DAMAGES: 'Produkt dotarł uszkodzony' } as const;
export const ExpectedSolutions = {
  PRODUCT_REPLACEMENT: 'Wymiana produktu na nowy',
  PRODUCT_MONEYBACK: 'Zwrot produktu i pieniędzy',
} as const;
export const DigitalProductIssues = { OTHER_ISSUE: 'Inny problem' } as const;
