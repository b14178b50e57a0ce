/*
 * Decides which actions the menu of an order offers, from the facts that readOrder gives and the
 * circumstances that the caller adds. The menu is a table whose entries each carry their own
 * condition, and orderActions filters it without sorting, so an entry's place in the table is its
 * place in the menu.
 */
import type { OrderFacts } from './readOrder';

export type OrderActionName =
  | 'pay'
  | 'details'
  | 'history'
  | 'track'
  | 'proofs'
  | 'invoice'
  | 'proforma'
  | 'buyAgain'
  | 'shopCode'
  | 'qxBoxCode'
  | 'cancel'
  | 'rate';

interface Circumstances {
  /** The menu of an entry in the list, not that of the order's own screen. */
  isList: boolean;
  /** Younger than a month. */
  isNew: boolean;
  canBuyAgain: boolean;
  canRate: boolean;
}

interface OrderAction {
  name: OrderActionName;
  icon: string;
  label: string;
  testId: string;
  isOffered: (order: OrderFacts, circumstances: Circumstances) => boolean;
}

// prettier-ignore
const ACTIONS: OrderAction[] = [
  { name: 'pay', icon: 'money', label: 'Orders.paymentLink', testId: 'orderPaymentButton',
    isOffered: (order) => order.isPayable },
  { name: 'details', icon: 'document', label: 'Orders.Details', testId: 'orderDetailsButton',
    isOffered: (_, { isList }) => isList },
  { name: 'history', icon: 'purchase-history', label: 'Orders.HistoryOfStatuses', testId: 'orderHistoryButton',
    isOffered: (order) => order.isFinal },
  { name: 'track', icon: 'delivery', label: 'Orders.Follow', testId: 'orderTrackingButton',
    // An order on its way has this in the list only; its own screen leaves it out even with a
    // link.
    isOffered: (order, { isList, isNew }) => isList && isNew && !order.isFinal && Boolean(order.trackingLink) },
  { name: 'proofs', icon: 'receipt', label: 'Orders.PurchaseProofs', testId: 'orderPurchaseProofsButton',
    isOffered: (order) => order.hasAdvanceInvoices },
  { name: 'invoice', icon: 'download01', label: 'Orders.DownloadProofOfPurchase', testId: 'downloadInvoiceButton',
    // Excludes the entry above: advance invoices are shown as a list of proofs, so the single
    // download is left out.
    isOffered: (order) => !order.hasAdvanceInvoices && Boolean(order.invoiceHash) },
  { name: 'proforma', icon: 'download01', label: 'Orders.DownloadInvoiceProforma', testId: 'downloadInvoiceButton',
    isOffered: (order) => !order.hasAdvanceInvoices && order.hasProforma },
  { name: 'buyAgain', icon: 'buy-again', label: 'Orders.BuyAgain', testId: 'buyAgain',
    // This action stands in the table twice, for its place differs: here in the list, after
    // cancelling on the order's screen. The opposite tests of isList keep both from showing at
    // once.
    isOffered: (_, { isList, canBuyAgain }) => isList && canBuyAgain },
  { name: 'shopCode', icon: 'shop-mobile', label: 'Orders.QRCodeInShop', testId: 'orderPwsQRCodeButton',
    isOffered: (order, { isList }) => isList && Boolean(order.shopCode) },
  { name: 'qxBoxCode', icon: 'qx-box', label: 'Orders.QRCode', testId: 'orderQRCodeButton',
    isOffered: (order, { isList }) => isList && order.hasQXBoxPickup },
  { name: 'cancel', icon: 'close01', label: 'Orders.Cancel', testId: 'orderCancelButton',
    isOffered: (order) => order.isCancellable },
  { name: 'buyAgain', icon: 'buy-again', label: 'Orders.BuyAgain', testId: 'buyAgain',
    isOffered: (_, { isList, canBuyAgain }) => !isList && canBuyAgain },
  { name: 'rate', icon: 'menu-opinion', label: 'Orders.AddOpinion', testId: 'addOpinionDrawerButton',
    isOffered: (_, { canRate }) => canRate },
];

/** What a customer can do with an order now, in the order of the menu. */
export function orderActions(order: OrderFacts, circumstances: Circumstances): OrderAction[] {
  // Gives the table's own entries, not copies, so a caller must not change them.
  return ACTIONS.filter(({ isOffered }) => isOffered(order, circumstances));
}
