import { DAY } from '../model/time';
import type { Grosze, Promotion, Seller } from '../world';
import type { Shown } from './offer';

/** The small marks on and around an offer; where one goes is told by its place and zone. */
export function emblemsOf({ product, promotions, price, availability, viewer }: Shown) {
  const emblems = promotions.flatMap((promotion) => {
    const { action_id: id, name } = promotion;
    if (promotion.quantity?.remaining === 0) return [];
    const own = [emblem(id, name, 'product', 'above_attributes', `emblems/${id}.svg`)];
    if (promotion.quantity) own.push(emblem(id + 1000, name, 'main', 'daily_deal_app', `emblems/${id}.svg`));
    return own;
  });
  const isNew = viewer.now - product.first_shown < 45 * DAY;
  const isCheap = price.regular !== null && price.gross <= price.regular * 0.8;
  const label = isNew ? 'Nowość' : isCheap ? 'Wyprzedaż' : null;
  if (label) {
    for (const place of ['listing', 'product']) emblems.push(emblem(isNew ? 601 : 602, label, place, 'above_name'));
  }
  if (availability.type === 'shops_only') {
    // What a store can send is no product to be fetched within the hour.
    emblems.push(
      product.traits?.bulky
        ? emblem(603, 'Odbierz w sklepie w godzinę', 'list_prod_box', 'only_in_shop_receive_in_hour')
        : emblem(604, 'Wyślemy ze sklepu', 'list_prod_box', 'only_in_shop_home_delivery'),
    );
  }
  return emblems;
}

function emblem(id: number, name: string, place: string, zone: string, image?: string) {
  return {
    id,
    name,
    place,
    zone,
    content: `<strong>${name}</strong>`,
    raw_content: name,
    tooltip: null,
    raw_tooltip: null,
    content_images: image ? [image] : [],
    url: '/hity-cenowe',
    deeplink: null,
    discount: null,
    disclaimer: null,
    gtm: { name, position: zone },
    open_url_in_new_window: false,
    campaign_id: id,
    background_color: null,
    text_color: null,
    page_id: id,
    alt: name,
  };
}

/** What the customer wins by each promotion, for the window behind its emblem. */
export function gainsOf(promotions: Promotion[]) {
  return promotions.map(({ action_id: id, name, kind, code }) => ({
    title: name,
    headline: {
      code: `Wpisz w koszyku kod <strong>${code}</strong>.`,
      plus: 'Niższa cena naliczy się sama, gdy zalogujesz się na konto Plus.',
      gift: 'Prezent dodamy do zamówienia.',
    }[kind],
    image: `emblems/${id}.svg`,
    link: kind === 'plus' ? '/konto-plus' : '/hity-cenowe',
    campaign_id: id,
    page_id: id,
  }));
}

export function postscriptsOf(id: number, { identifier, free_shipping_from = Infinity }: Seller, price: Grosze) {
  if (identifier !== '0') return [];
  const isFree = price >= free_shipping_from;
  const text = isFree ? 'Darmowa dostawa' : 'Darmowa dostawa <strong>z</strong>[logo_plus]';
  return [
    {
      id,
      name: text,
      content: text,
      display_price_strategy: null,
      tooltip: null,
      place: 'below_price',
      zone: 'below_price',
      url: isFree ? '/dostawa' : '/konto-plus',
      gtm: { name: 'Dostawa', position: 'below_price' },
    },
  ];
}
