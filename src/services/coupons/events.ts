import type { CustomerPromoCode, IndividualVoucher } from './records';

/** The customer sees the codes that are theirs alone; those that scripts have brought are named. */
export class CouponsViewedEvent {
  coupons!: readonly IndividualVoucher[];
}

export class CouponCopiedEvent {
  coupon!: CustomerPromoCode | IndividualVoucher;
  isIndividual!: boolean;
}
