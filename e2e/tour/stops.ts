/*
 * Gathers the stop lists of the single areas into two flat lists, `stops` and `olderStops`. Each
 * area is a key in one of two records, and that key is written onto its stops as `area`, so a key
 * serves both as a label and as a place in the order. The older checkout has a record of its own
 * because its stops are visited through another entry page. A new area takes part once it is
 * imported and put into one of the records.
 */
import type { Stop } from './Stop';
import { account } from './stops/account';
import { address } from './stops/address';
import { billingDocuments } from './stops/billingDocuments';
import { buyAgain } from './stops/buyAgain';
import { buyback } from './stops/buyback';
import { cart } from './stops/cart';
import { catalogue } from './stops/catalogue';
import { comparison } from './stops/comparison';
import { contact } from './stops/contact';
import { content } from './stops/content';
import { cookies } from './stops/cookies';
import { coupons } from './stops/coupons';
import { complaints } from './stops/complaints';
import { complaintFiling } from './stops/complaintFiling';
import { complaintSteps } from './stops/complaintSteps';
import { customerOrders } from './stops/customerOrders';
import { delivery } from './stops/delivery';
import { giftCards } from './stops/giftCards';
import { help } from './stops/help';
import { login } from './stops/login';
import { loyalty } from './stops/loyalty';
import { notifications } from './stops/notifications';
import { myData, security } from './stops/myData';
import { olderAddress, olderCart } from './stops/olderCheckout';
import { olderPayment, olderSummary, olderTransport } from './stops/olderPayment';
import { opinions } from './stops/opinions';
import { order } from './stops/order';
import { orderPayment } from './stops/orderPayment';
import { payment } from './stops/payment';
import { points } from './stops/points';
import { precart } from './stops/precart';
import { productPage } from './stops/productPage';
import { productServices } from './stops/productServices';
import { promotions } from './stops/promotions';
import { recommendations } from './stops/recommendations';
import { returns } from './stops/returns';
import { search } from './stops/search';
import { shell } from './stops/shell';
import { toolbar } from './stops/toolbar';
import { tracking } from './stops/tracking';
import { warranties } from './stops/warranties';
import { wishList } from './stops/wishList';

/** The tour, area by area, in the order of a customer's road. */
const AREAS = {
  shell,
  catalogue,
  search,
  login,
  account,
  giftCards,
  coupons,
  contact,
  myData,
  security,
  loyalty,
  complaints,
  complaintSteps,
  complaintFiling,
  customerOrders,
  tracking,
  returns,
  cart,
  promotions,
  productPage,
  opinions,
  wishList,
  comparison,
  productServices,
  warranties,
  precart,
  billingDocuments,
  buyAgain,
  buyback,
  delivery,
  points,
  payment,
  address,
  order,
  orderPayment,
  cookies,
  recommendations,
  content,
  help,
  notifications,
  toolbar,
};

/** In the shop with the older checkout. */
const OLDER_AREAS = { olderCart, olderAddress, olderTransport, olderPayment, olderSummary };

/**
 * Keys come out in the order they are written above, and rows keep their order within an area. The
 * `menu` row under `account` becomes a copy with `area: 'account'`, leaving the area's own list
 * untouched. The area is needed to tell stops apart, since a name such as `failed` occurs in
 * several areas.
 */
const inAreas = (areas: Record<string, Stop[]>) =>
  Object.entries(areas).flatMap(([area, rows]) => rows.map((stop) => ({ ...stop, area })));

export const stops = inAreas(AREAS);
/**
 * Kept apart from `stops`, so a run over one list meets nothing of the other.
 */
export const olderStops = inAreas(OLDER_AREAS);
