import type { ConvertedFile } from '@/services/common/files/FileService';
import type { OrderStatusRecord } from '@/services/customerOrders/records';
import type { AttachmentType } from './fieldConstants';

/** The purchase behind a complaint being written. */
export interface ComplaintCategoriesData {
  /** Each name is an `Area`. */
  areas: { name: string }[];
  /** A `Source`. */
  source: string;
  seller: { id: string | number; name: string; is_marketplace: boolean };
  /** A `DocumentType`. */
  documentType: string;
  documentNumber: string;
  orderDate?: string | null;
  /** The time in which the seller takes complaints is over. */
  isIncidentTimeExceeded?: boolean;
}

/** Something of the purchase that a complaint can be about: a product, a service, or the delivery. */
export interface ComplaintProduct {
  orderItemId: number;
  /** An `Area`. */
  indexType: string;
  name: string;
  refNumber: string;
  quantity: number;
  galleryImagePath?: string | null;
  /** What the service belongs to. */
  associatedProduct?: { name: string } | null;
  /** It can't be complained about; a `ComplaintStatus` says why. */
  disabled?: boolean;
  disabledReasonCode?: string | null;
  /** The hash of the complaint that stands in the way. */
  disabledReasonObject?: string | null;
  /** HTML: the platform's own words for it. */
  disabledReasonMessage?: string | null;
}

/** A question of the complaint. */
export interface ComplaintFieldConfig {
  code: string;
  name: string;
  /** HTML */
  description: string;
  options: ComplaintFieldOption[];
  /** Whether the summary shows it. */
  visible: boolean;
}

export interface ComplaintFieldOption {
  value: string;
  /** HTML, like the description. */
  label: string;
  description: string;
}

export type FieldData = string | string[];

export interface ComplaintFieldValue {
  fieldCode: string;
  data: FieldData;
}

export interface ComplaintAddress {
  addressType?: string;
  firstName?: string;
  lastName?: string;
  company?: string;
  nip?: string;
  street?: string;
  houseNumber?: string;
  apartmentNumber?: string;
  postCode?: string;
  city?: string;
  phonePrefix?: string;
  phoneNumber?: string;
  email?: string;
}

export interface ComplaintStep {
  code: string;
  name: string;
  createdAt: string;
}

/** A complaint that was filed. */
export interface ComplaintRecord {
  refundNumber: string;
  createdAt: string;
  seller?: { id: string | number; name: string; is_marketplace: boolean } | null;
  /** An `OrderNumberType`. */
  orderType: string;
  orderNumber?: string | null;
  documentNumber?: string | null;
  /** Of the product, or of the service that it is about. */
  productName?: string | null;
  productCode?: string | null;
  /** The product that the service belongs to. */
  associatedProductName?: string;
  galleryImagePath?: string | null;
  description?: string | null;
  serialNumber?: string | null;
  faultDate?: string | null;
  claimType?: string | null;
  transportCode?: string | null;
  attachments?: { type: AttachmentType; link: string; filename: string }[];
  fieldsData?: ComplaintFieldValue[];
  clientAddress: ComplaintAddress | null;
  courierPickupAddress: ComplaintAddress | null;
  barcode: string;
  /** Where it stands: 1 at the beginning, 2 on the way, 3 at the end. */
  status?: Omit<ComplaintStep, 'createdAt'> & { type: number };
  /** What it went through, the oldest first. */
  statuses?: ComplaintStep[];
}

/** One part of a list, and how much there is in all. */
export interface ComplaintListPage<T> {
  elements: T[];
  pagination: Pagination;
}

export interface Pagination {
  page: number;
  limit: number;
  total: number;
}

export interface ComplaintListEntry {
  /** What was handed in at a counter has none, and can't be opened. */
  hash?: string;
  number: string;
  date_created_at: string;
  date_finished_at?: string | null;
  seller_name?: string;
  item?: { thumbnail?: string; name: string; product_index?: string } | null;
}

/** Something that was bought, online or in a store. */
export interface ComplaintOrderEntry {
  id: number | string;
  number: string;
  date_created_at: string;
  /** Grosze. */
  total: number;
  /** Of online orders only, like all that follows. */
  email?: string;
  seller?: { is_marketplace?: boolean } | null;
  seller_name?: string;
  status?: OrderStatusRecord | null;
  items: { thumbnail?: string; name: string }[];
}

/** A producer or guarantor with its service centres. */
export interface GuarantorEntry {
  producer: string;
  services: GuarantorServiceCentre[];
  is_forbidden?: boolean;
}

export interface GuarantorServiceCentre {
  name: string;
  description?: string;
  phone?: string;
  email?: string;
  url: string;
}

/** As the platform keeps what is attached to a complaint. */
export interface AttachmentEntry {
  filename: string;
  resource: string;
  size: number;
  type: AttachmentType;
}

/** Uploaded, and not attached yet. */
export interface NewAttachmentFile {
  file: ConvertedFile;
  resource: string;
}

export interface SavedAttachment extends AttachmentEntry {
  /** A small picture as a data URL; empty without one. */
  src: string;
}

/** As upload fields take what is saved already. */
export interface UploadFieldSavedFile {
  /** The whole data URL. */
  base64: string;
  name: string;
  size: number;
}

export type PerAttachmentType<T> = Record<AttachmentType, T[]>;
