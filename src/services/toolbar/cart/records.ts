/** What the platform knows of the cart. The spelling of its first member is the platform's. */
export interface CartDebugData {
  cart_itmes?: Record<string, CartDebugPosition>;
  services?: Record<string, CartDebugService>;
  /** By product and warehouse. */
  stocks_delivery?: Record<string, Record<string, number>>;
  stocks_pos?: Record<string, Record<string, number>>;
  box_packers?: BoxPacker[];
}

export interface CartDebugPosition {
  offerId: number;
  productId: number;
  name?: string;
  quantity?: number;
}

export interface CartDebugService {
  offerId: number | null;
  serviceId: number;
  name?: string;
}

/** Each entry maps a number of pieces to the warehouse that has them. */
export interface PositionStocks {
  deliveryList: Record<string, string>[];
  posList: Record<string, string>[];
}

export interface ServiceDebug {
  id: number;
  name: string;
  /** None for a service that stands alone. */
  offer_id?: number | null;
  price?: { gross?: number; net?: number };
  /** Why it isn't offered. */
  log?: (string | null)[];
  data?: {
    sales_channel?: (string | null)[];
    configuration_group?: { id?: number; name?: string };
    front_parameter?: { icon?: string; color?: string | null };
    warranty?: {
      payment_type?: string;
      client_type?: string;
      warranty_duration_in_month?: number;
      external_code?: string;
    };
    related?: {
      advantages?: { id?: number; name?: string }[];
      warranty_background?: string | null;
      duration?: { individual?: string | null; company?: string | null };
      owu?: string | null;
    };
  };
}

export interface ServicesDebugData {
  available: ServiceDebug[];
  unavailable: ServiceDebug[];
}

export interface PromotionDebugData {
  promotion_subject: unknown;
  [member: string]: unknown;
}

/** How the cart's goods fit into the boxes of one way of delivery. */
export interface BoxPacker {
  transport_type_name: string;
  box_size: BoxSize;
  available_box_count: number;
  maximum_box_count: number;
  info?: string;
  products_to_pack: BoxProduct[];
  /** Told by their descriptions. */
  exception_products_to_pack?: BoxProduct[];
  packed_box_list: { box_weight: number; packed_items: BoxProduct[] }[];
  /** The first entry is the list. */
  not_packed_products?: BoxProduct[][];
}

export interface BoxSize {
  id: number;
  name: string;
  code: string;
  [dimension: string]: number | string;
}

export interface BoxProduct {
  width: number;
  length: number;
  depth: number;
  weight: number;
  description: string;
  keep_flat?: boolean;
}
