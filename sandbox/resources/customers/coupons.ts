/*
 * Lists the promotion codes running for the viewer, sorted as asked, and the coupons assigned to
 * the customer, with times turned into ISO text. It also serves a PDF with the coupon terms.
 */
import { fail, type Routes } from '../../http';
import { runningCodes } from '../../model/cart/cartCodes';
import { isoTime } from '../../model/time';
import { pdfFile } from '../../views/pdf';

/** The codes that the account shows: those for everybody, and the customer's own. */
export function coupons({ get }: Routes): void {
  get('promotions/actions/customers/promotion-codes', (call) => {
    // "-valid_date" gives "-" and "valid_date"; without the minus the first group is an empty
    // text. Any other sort is a 400, and none at all means ascending by start date.
    const [, descending, field] = /^(-?)(valid_date|start_date)$/.exec(call.query('sort') ?? 'start_date') ?? fail(400);
    const codes = runningCodes(call.world, call.viewer)
      .filter(({ coupon, whole_cart: cart }) => coupon ?? cart?.is_listed)
      .sort((one, other) => (field === 'start_date' ? one.start - other.start : one.end - other.end))
      .map(({ action_id: id, code, name, coupon, start, end }) => ({
        id,
        coupon: code,
        customer_message: name,
        url: coupon?.url ?? '',
        start_date: isoTime(start),
        valid_date: coupon?.has_open_end ? null : isoTime(end),
      }));
    // The sort above is ascending, so a minus just turns its result round.
    return descending ? codes.reverse() : codes;
  });

  get('coupon-assignments/:customer', ({ owner, params }) => {
    // The path holds text and the id is turned into text to match it.
    if (String(owner.id) !== params.customer) fail(403, 'These coupons are of somebody else');
    return (owner.coupons ?? []).map(({ coupon_date_to: end, ...coupon }) => ({
      ...coupon,
      coupon_date_to: end && isoTime(end),
    }));
  });
  get('/_sandbox/coupon-terms.pdf', () =>
    pdfFile('zasady-kuponu.pdf', 'Zasady kuponu', ['Kupon działa raz, przy zakupach za co najmniej 500 zł.']),
  );
}
