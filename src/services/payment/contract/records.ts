// What the platform says about payments. Amounts are grosze.

/** How a payment or a transport is shown and behaves; the keys stand in `frontParameters.ts`. */
export type FrontParameters = Readonly<Record<string, string | number | undefined>>;

/** A payment for the whole order: the retailer's own cart and the sellers' carts. */
export interface MarketplacePayment {
  readonly payment_id: number;
  readonly name: string;
  /** HTML. */
  readonly description?: string;
  /** The surcharge. */
  readonly price?: number;
  /** A picture's path, or a name in the icon font, which begins with "wf-". */
  readonly icon?: string;
  /** Preferred to `icon`. */
  readonly icon_mobile?: string;
  /** A bank has to be chosen. */
  readonly banks_available?: boolean;
  /** It can pay the sellers' carts; else they need an additional payment. */
  readonly available_on_marketplace?: boolean;
  /** It can pay the retailer's own cart. */
  readonly available_on_legacy?: boolean;
  /** The bank that the platform already holds for it. */
  readonly bank_id?: number | null;
  readonly bank_name?: string | null;
  readonly front_parameters?: FrontParameters;
}

/** A payment that customers look for, so that they are told why a cart doesn't offer it. */
export interface KeyPayment {
  /** The `payment_id` under which a cart offers it. */
  readonly id: number;
  readonly name: string;
  readonly icon?: string;
  /** HTML. */
  readonly text?: string;
}

export interface PaymentBank {
  readonly id: number;
  readonly name: string;
  readonly image?: string;
}

export interface SuggestedBank {
  readonly bank_id: number;
  readonly name: string;
}

export interface BestBankOffer {
  readonly installment_amount?: { readonly amount: number; readonly currency: string };
  readonly installments_number?: number;
  readonly installments_title?: string;
  readonly installments_description?: string;
  readonly general_information?: string;
}

/** Why a payment and the cart's warranties don't go together, and what the customer can do about it. */
export interface PaymentCompatibility {
  readonly title: string;
  readonly body: string;
  readonly actions: readonly PaymentCompatibilityAction[];
}

export interface PaymentCompatibilityAction {
  /** The button's text, HTML. */
  readonly name: string;
  readonly modal_action_type: 'url_api' | 'close';
  readonly endpoint_url?: string;
  readonly method?: string;
  readonly request_data?: object;
  readonly version?: string;
}

/** A way to pay the retailer's own cart or a placed order. Its first method decides its kind and its banks. */
export interface PaymentGroup {
  readonly id: number;
  readonly sort_order: number;
  /** Chosen for a cart that has none. */
  readonly default_group?: boolean;
  readonly display_name: string;
  /** HTML. */
  readonly display_description?: string;
  readonly icon?: string;
  readonly icon_mobile?: string;
  readonly payment: readonly PaymentMethod[];
}

export interface PaymentMethod {
  readonly id: number;
  readonly display_name: string;
  /** The surcharge. */
  readonly amount?: number;
  readonly type: { readonly code: string; readonly display_name?: string };
  /** Values of `PaymentStrategy`. */
  readonly strategies?: readonly string[];
  /** The buyer must be the one on the invoice. */
  readonly has_private_strategy?: boolean;
  /** A loan or leasing. */
  readonly is_installment?: boolean;
  readonly front_parameters?: FrontParameters;
  /** `banks` is there when a bank has to be chosen. */
  readonly _links?: { readonly banks?: { readonly href: string } };
  readonly _embedded?: { readonly bank?: PaymentBank | null };
}

export interface GiftCard {
  /** Twenty digits. */
  readonly number: string;
  readonly balance: { readonly amount: number };
  /** It pays the current cart. */
  readonly is_active: boolean;
  readonly expiration_date?: string;
}

export interface GiftCardForm {
  number: string;
  pin: string;
}

export interface PaymentConfigurationEntry {
  readonly config_name: string;
  readonly config_value: string;
}

/** The tile of a payment. */
export interface PaymentRadioBlockItem {
  id: number;
  name: string;
  /** The name of the bank that the tile shows, else the payment's. */
  displayName: string | null;
  code: string | null;
  description: string | null;
  /** HTML. */
  drawerText: string | null;
  price: number;
  icon?: string;
  /** The tile shows the chosen bank, and `icon` is the whole address of its picture. */
  customIcon: boolean;
  showEmptyPrice: boolean;
  plusAccountDiscount: number | null;
  isDeliverable: boolean;
  banks_available?: boolean;
  nameParam: string;
  isSelected?: boolean;
  checkedItem?: number | null;
  hasCustomDetails?: boolean;
  front_parameters?: FrontParameters;
}
