import { account } from './stops/account';
import { address } from './stops/address';
import { buyback } from './stops/buyback';
import { cart } from './stops/cart';
import { catalogue } from './stops/catalogue';
import { delivery } from './stops/delivery';
import { login } from './stops/login';
import { loyalty } from './stops/loyalty';
import { opinions } from './stops/opinions';
import { order } from './stops/order';
import { orderPayment } from './stops/orderPayment';
import { payment } from './stops/payment';
import { points } from './stops/points';
import { precart } from './stops/precart';
import { productPage } from './stops/productPage';
import { productServices } from './stops/productServices';
import { promotions } from './stops/promotions';
import { search } from './stops/search';
import { shell } from './stops/shell';
import { warranties } from './stops/warranties';

/** The tour, area by area, in the order of a customer's road. */
const AREAS = {
  shell,
  catalogue,
  search,
  login,
  account,
  loyalty,
  cart,
  promotions,
  productPage,
  opinions,
  productServices,
  warranties,
  precart,
  buyback,
  delivery,
  points,
  payment,
  address,
  order,
  orderPayment,
};

export const stops = Object.entries(AREAS).flatMap(([area, rows]) => rows.map((stop) => ({ ...stop, area })));
