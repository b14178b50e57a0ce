/*
 * Reshapes prices that the model has already worked out into the fields that offer records carry.
 * The bare amounts and the discount of one offer come from a single price, while the per-channel
 * records are built from the same kind of price plus a code handed in by the caller. A promotion
 * with a limited quantity gets the same record whether it is reached through a code or asked for
 * directly. The instalment offer stands apart: it starts from a total and lets the model choose
 * the plan. Nothing is stored between calls.
 */
import { bestInstalment } from '../model/payment/instalments';
import type { CodePrice, PriceNow } from '../model/catalogue/price';
import { isoTime, localTime } from '../model/time';
import { plural } from '../model/text';
import type { Grosze, Promotion } from '../world';
import type { Shown } from './offer';

function money(amount: Grosze) {
  return { amount, currency: 'PLN' };
}

export function priceMembers({ price, offer }: Shown) {
  const { gross, net, regular, since, lowest30, upcoming, codes, plus } = price;
  // A code that the web has as well is not an app price, so app_prices is then null. The
  // promo_price member below still describes the app's code in that case.
  const appCode = codes.app && !codes.web ? codes.app : null;
  // An exhausted code keeps filling the for_action fields, but by itself it no longer brings in
  // the lowest price.
  const { app } = codes;
  // Only what is sold for less has a lowest price to be compared with.
  const lowest = regular || plus || (app && !app.isExhausted) ? lowest30 : null;
  // A null regular price means no reduction: discount is then left undefined and the old and new
  // prices become null. With regular 100000 and gross 80000 the discount is 20000 and the
  // percentage 20. The upcoming date and hour are cut by position, so localTime has to keep the
  // date in its first ten characters and the time from the twelfth on.
  return {
    price_gross: gross,
    price_net: net,
    omnibus_price: lowest,
    omnibus_price_app: lowest,
    omnibus_price_web: lowest,
    producer_price: offer.suggested_price && offer.suggested_price > gross ? offer.suggested_price : null,
    upcoming_price: upcoming && {
      value: upcoming.gross,
      date: localTime(upcoming.start).slice(0, 10),
      hour: localTime(upcoming.start).slice(11, 16),
    },
    app_prices: appCode && {
      price: appCode.price,
      action_id: appCode.promotion.action_id,
      code: appCode.promotion.code,
      start_date: isoTime(appCode.promotion.start),
      end_date: isoTime(appCode.promotion.end),
    },
    discount: regular
      ? {
          value: money(regular - gross),
          old_price: money(regular),
          percentage: Math.round((1 - gross / regular) * 100),
          date_time_start: isoTime(since),
          date_time_end: upcoming && isoTime(upcoming.start),
        }
      : undefined,
    promo_price: {
      campaign_id: app?.promotion.action_id ?? null,
      action_id: app?.promotion.action_id ?? null,
      show_new_price: regular !== null,
      show_old_price: regular !== null,
      club_price: plus,
      for_action_price: app?.price ?? null,
      for_action_campaign_id: app?.promotion.action_id ?? null,
      for_action_code: app?.promotion.code ?? null,
      new_price: regular && gross,
      new_price_net: regular && net,
      old_price: regular,
      discount_info_collection: [],
      discount_info_basic_collection: [],
      product_price: gross,
      date_from: regular && isoTime(since),
      date_to: null,
    },
  };
}

/**
 * Spreading null adds nothing, so without a code the two code keys are absent rather than null. An
 * exhausted code yields both keys.
 */
export function channelPrices({ plus }: PriceNow, code: CodePrice | null) {
  return {
    ...(code && { _for_action_price: codePrice(code) }),
    ...(code?.isExhausted && { _exhausted_price_with_code: { code_price: money(code.price) } }),
    club_price: plus === null ? null : money(plus),
    _sales_panel_price: { _discount_info: [] },
  };
}

function codePrice({ price, promotion }: CodePrice) {
  const { code, start, end, discount } = promotion;
  return {
    code,
    code_price: money(price),
    date_from: isoTime(start),
    date_to: isoTime(end),
    hot_deal: hotDeal(promotion),
    _discount_info: discount ? [{ info_type: discount.type, value: discount.value }] : [],
  };
}

/**
 * Hands back the empty quantity itself when the promotion has no limit, so callers get a falsy
 * value instead of a record.
 */
export function hotDeal({ quantity, name, start, end }: Promotion) {
  return (
    quantity && {
      quantity_promoted: quantity.promoted,
      remaining_quantity: quantity.remaining,
      promotion_name: name,
      date_from: isoTime(start),
      date_to: isoTime(end),
    }
  );
}

/**
 * Gives null when no instalment plan fits the total. A plan is free when its interest is exactly
 * 0: ten such months give free_installment_number 10, while with interest the number is 0 and
 * months appear in installments_number alone. The interest is written with a decimal comma, so 9.5
 * reads "9,5".
 */
export function bankOffer(total: Grosze) {
  const best = bestInstalment(total);
  if (!best) return null;
  const { bank, plan, months, amount } = best;
  const isFree = plan.interest === 0;
  return {
    has_free_installments: isFree,
    installments_promo_amount: null,
    free_installment_number: isFree ? months : 0,
    installment_amount: money(amount),
    installments_number: months,
    interest_on_loan: plan.interest,
    display_strategy: 1,
    general_information: `<p>${plan.name} (${bank.name}): ${months} ${plural(months, 'rata', 'raty', 'rat')}, RRSO ${String(plan.interest).replace('.', ',')}%. Decyzję o kredycie podejmuje bank.</p>`,
    marketing_note: null,
    is_installment_with_promotional_code: false,
    prefix: '',
    suffix: `${plural(months, 'rata', 'raty', 'rat')}${isFree ? ' 0%' : ''}`,
    provider_id: bank.id,
    option_id: plan.id,
    legal_notice_for_installment_promotions: null,
    has_marketing_note_highlighted: isFree,
  };
}
