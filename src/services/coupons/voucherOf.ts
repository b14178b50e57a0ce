import { format, parseISO } from 'date-fns';
import type { AssignedCoupon, IndividualVoucher } from './records';

/** An assigned coupon in the form that scripts use for theirs. The label stands before its end. */
export function voucherOf(coupon: AssignedCoupon, label: string): IndividualVoucher {
  const { action_name, coupon_code, coupon_date_to: end } = coupon;
  const links = [coupon.campaign_address, coupon.campaign_terms_url, coupon.campaign_terms_pdf];
  return {
    title: action_name,
    voucherCode: coupon_code,
    date: end ? `${label}: <b>${format(parseISO(end), 'dd.MM.yyyy HH:mm')}</b>` : '',
    // An empty address is one on purpose: the campaign has no page.
    lplink: links.find((link) => typeof link === 'string') ?? '',
  };
}
