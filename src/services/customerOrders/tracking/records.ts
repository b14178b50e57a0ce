import type { ShipmentTrace } from '../records';

/** What a PIN from the customer's phone allows. */
export const SafeAccessContextType = {
  CANCEL_ORDER: 'cancel_order',
  ADD_SERVICES: 'add_service',
  CHANGE_SHIPMENT_DATE: 'change_shipment_date',
} as const;
export type SafeAccessContextType = (typeof SafeAccessContextType)[keyof typeof SafeAccessContextType];

export interface TrackedStatus extends ShipmentTrace {
  status_name?: string;
  status_code?: string;
  color_hash?: string;
  created_at: string;
}

export interface TrackedItem {
  id: number;
  hash: string;
  display_name: string;
  image?: string;
  quantity: number;
  sub_items?: { display_name: string }[];
}

/** An order as anybody sees it who knows its number and e-mail address. */
export interface TrackedOrder {
  order_number: string;
  order_id?: number;
  unique_hash: string;
  is_during_cancellation?: boolean;
  /** The oldest first. */
  status_trace?: TrackedStatus[];
  /** What is still to come. */
  status_predictions?: { name: string }[];
  order_items?: TrackedItem[];
  payment?: { display_status_name?: string; total?: { amount?: number } };
  shipment?: { delivery_estimated_date?: string };
}

/** Can still be added to some of the order's items. */
export interface TrackedService {
  display_name: string;
  order_item_ids?: number[];
}

/** A service of the second generation. */
export interface TrackedServiceV2 {
  display_name: string;
  order_item_hashes?: string[];
}

export interface ChosenService {
  offer_id: number;
  parent_item_id: number;
}

export interface ChosenServiceV2 {
  service_id: number;
  parent_hash: string;
}
