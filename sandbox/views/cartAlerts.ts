import { cartShares, type Step } from '../cartShares';
import { type Basket, type PricedLine, RETAILER } from '../model/cart/basket';
import { isShort } from '../model/cart/cart';
import { HOSTILE_HTML } from '../model/hostileText';
import { availabilityOf } from '../model/catalogue/stock';
import { escapeHtml } from '../model/text';

export interface Alert {
  id: string;
  /** A seller's identifier; absent for the whole cart. */
  cart_id?: string;
  /** HTML. */
  alert: string;
  headline?: string;
  extended_message?: string;
  cart_alert_type_enum: `cart_${'success' | 'error' | 'warning' | 'info' | 'blue_info' | 'modal_info'}` | 'error';
}

/** A seller who takes so many days to send a parcel is worth a word. */
const SLOW_DAYS = 5;
/** From this price on the shop calls before it sends. */
const VERIFIED_FROM = 10_000_000;

const HOSTILE_ALERT: Alert = {
  id: 'hostile',
  headline: `Uwaga ${HOSTILE_HTML}`,
  alert: HOSTILE_HTML,
  extended_message: HOSTILE_HTML,
  cart_alert_type_enum: 'cart_blue_info',
};

export function cartAlerts(basket: Basket, step: Step): Alert[] {
  const own = step === 'list' ? basket.lines.flatMap((line) => lineAlert(basket, line) ?? []) : [];
  if (basket.world.isHostile) own.push(HOSTILE_ALERT);
  return [...own, ...cartShares().flatMap((share) => share.alerts?.(basket, step) ?? [])];
}

function lineAlert(basket: Basket, priced: PricedLine): Alert | undefined {
  const { world, viewer } = basket;
  const { product, seller, offer, price, line } = priced;
  const alert = (type: Alert['cart_alert_type_enum'], text: string, more?: Partial<Alert>): Alert => ({
    id: `${type}-${line.key}`,
    cart_id: seller === RETAILER ? undefined : seller,
    alert: text,
    cart_alert_type_enum: type,
    ...more,
  });
  const name = `<strong>${escapeHtml(product.name)}</strong>`;

  if (isShort(basket, priced))
    return alert('cart_error', `Brakuje nam sztuk produktu ${name}. Zmień liczbę lub go usuń.`);
  if (price >= VERIFIED_FROM) {
    return alert('cart_modal_info', 'Przed wysyłką zadzwonimy, żeby ustalić szczegóły dostawy.', {
      headline: 'To zamówienie potwierdzimy telefonicznie',
      extended_message: 'Doradca odezwie się w ciągu jednego dnia roboczego na numer podany w zamówieniu.',
    });
  }
  if (product.traits?.plus_months) return alert('cart_success', 'Ceny z Plusem obowiązują już w tym zamówieniu.');
  if (product.traits?.outlet) return alert('cart_warning', `${name} to ostatnia sztuka. Koszyk jej nie rezerwuje.`);
  if (availabilityOf(world, offer, viewer.now).type === 'preorder') {
    return alert('cart_blue_info', 'Zamówienie wyślemy w dniu premiery.', {
      headline: 'Przedsprzedaż',
      extended_message: 'Jeśli producent przesunie premierę, napiszemy do Ciebie. Do wysyłki możesz zrezygnować.',
    });
  }
  const days = world.sellers[seller].days_to_ship;
  return days >= SLOW_DAYS ? alert('cart_info', `${name} sprzedawca wyśle w ciągu ${days} dni roboczych.`) : undefined;
}
