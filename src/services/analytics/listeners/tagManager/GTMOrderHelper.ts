/*
 * Builds the order-level dimensions of a purchase and the displayed name of its shipment. Amounts
 * come from the order itself, except for some that are read from the figures the checkout left in
 * user storage. Those figures, the promo code and the delivery names must therefore still be
 * stored when the purchase is reported. Each call reads storage anew and nothing is kept here.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { CartStorageKey } from '@/services/cart/contract/storageKeys';
import type { CheckoutFigures } from '@/services/order/checkoutFigures';
import { OrderStorageKey } from '@/services/order/contract/storageKeys';
import { AnalyticsConstants, AnalyticsStorageKeys } from '../../constants';
import { formatPrice } from './itemValues';

/** An order as both checkouts tell of it; amounts are whole grosze. */
export interface ReportedOrder {
  order_type?: string;
  payment?: { display_name?: string };
  transport?: { display_name?: string };
  account_address?: { address_type?: string };
  /**
   * Lets totals be read by key; a total that is absent reaches formatPrice as undefined.
   */
  [total: string]: unknown;
}

const COURIER = 'Kurier';
const LOCKER = ' - QX Box';
/**
 * As Date.getDay counts, with Sunday as 0.
 */
const SATURDAY = 6;

/** The figures of an order beyond its items. */
export class GTMOrderHelper {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  /**
   * With nothing stored, the amounts are zero and there is no shipment date, so a courier is then
   * named without a day.
   */
  get checkoutFigures(): CheckoutFigures {
    return (
      this.gUserStorage.get<CheckoutFigures>(OrderStorageKey.CHECKOUT_FIGURES) ?? {
        discount: 0,
        services: 0,
        delivery: 0,
      }
    );
  }

  getAccountPlusDimensions(): { services: string; delivery: string } {
    const { services, delivery } = this.checkoutFigures;
    return { services: formatPrice(services), delivery: formatPrice(delivery) };
  }

  /**
   * For Plus members, services and delivery come from the stored checkout figures instead of the
   * order's totals. The discount is reported without its sign, so -1500 and 1500 give the same
   * text, and an unreadable one counts as 0.
   */
  getCustomPurchaseDimensions(order: ReportedOrder): Record<string, string> {
    const totalOf = (key: string) => formatPrice(order[key] as number | undefined);
    const stored = (key: string) => this.gUserStorage.get<string>(key) ?? 'false';
    const isMember = this.gUserStorage.getAsPlain('is_Plus') === AnalyticsConstants.YES;
    // Promo code and stored discount are reported for this type only; other types get empty texts.
    const isOwn = order.order_type === 'order';
    const plus = this.getAccountPlusDimensions();
    return {
      dimension68: totalOf('products_total'),
      dimension69: isMember ? plus.services : totalOf('services_total'),
      dimension70: totalOf('warranty_total'),
      dimension71: isMember ? plus.delivery : totalOf('transport_total'),
      dimension72: formatPrice(Math.abs(Number(order.discount_total) || 0)),
      dimension73: `${stored(AnalyticsStorageKeys.LOGIN_SOURCE_VIEW)} | ${stored(AnalyticsStorageKeys.LOGIN_SOURCE_TYPE)}`,
      dimension74: order.payment?.display_name ?? '',
      dimension75: this.getShipmentDisplayedName(order.transport?.display_name ?? '', { useStoredType: true }),
      dimension76: isOwn ? (this.gUserStorage.get<string>(OrderStorageKey.PROMO_CODE) ?? '') : '',
      dimension77: order.account_address?.address_type === 'personal' ? '1' : '2',
      dimension79: isOwn ? formatPrice(this.checkoutFigures.discount) : '',
    };
  }

  /** A courier is named with the day on which they come, a locker as such. */
  getShipmentDisplayedName(
    name: string,
    {
      date,
      isLocker = false,
      useStoredType = false,
    }: { date?: string; isLocker?: boolean; useStoredType?: boolean } = {},
  ): string {
    // Only the exact name gets a day. A date passed in goes before the stored one.
    if (name === COURIER) return COURIER + dayOf(date ?? this.checkoutFigures.shipmentDate);
    const storedType = this.gUserStorage.getAsPlain(CartStorageKey.DELIVERY_NAMES) ?? '';
    // The suffix is removed before it is added, so a name that already carries it doesn't get it
    // twice.
    const hasLocker = isLocker || (useStoredType && storedType.includes('QX Box'));
    return hasLocker ? name.replace(LOCKER, '') + LOCKER : name;
  }
}

function dayOf(date?: string | null): string {
  if (!date) return '';
  const day = new Date(date);
  const today = new Date();
  // Compares calendar days, not hours: late in the evening, a delivery early next morning is still
  // 'jutro'. The Date constructor carries day 32 of a month into the next.
  const isIn = (days: number) =>
    new Date(today.getFullYear(), today.getMonth(), today.getDate() + days).toDateString() === day.toDateString();
  if (isIn(0)) return ' z dostawą dzisiaj';
  if (isIn(1)) return ' z dostawą jutro';
  if (isIn(2)) return ' z dostawą pojutrze';
  // Reached only when the nearer days don't match, so on a Thursday the coming Saturday is
  // 'pojutrze'. Other days add nothing.
  return day.getDay() === SATURDAY ? ' z dostawą w sobotę' : '';
}
