/** What the wanderer knows by its looks; all else is known by its name. */
export const SIGHTS = {
  tab: '.tab-bar [role=tab]',
  offer: '.listing-offer a',
  add: '.product-actions .main button',
  cart: '.marketplace-index',
  quantity: '.quantity-input',
  loginForm: '.login-form',
  transport: '.transport-list .choice',
  missingTransport: '.transport-list > section:not(:has(.is-selected)) .choice',
  unfinishedTransport: '.transport-list .is-selected:has(.alert) button:not(.choice)',
  day: '.days button',
  pointSearch: '[role=search] input',
  point: '.pos-item .choice',
  payment: '.payments-list [type=radio]',
  missingPayment: '.payments-list .tiles:not(:has(:checked)) [type=radio]',
  summary: '.marketplace-summary',
  confirmation: '.marketplace-confirmation',
  cardFrame: '#p24-card-form iframe',
  next: '.page-bar button',
  unanswered: '[role=radiogroup]:not(:has(:checked)) :is([type=radio], .star)',
  emptySelect: '.ui-select.is-empty :is([role=combobox], input)',
  listOption: '.select-list .option',
  date: '.ui-date-element input',
  calendarDay: '.date-drawer .day',
  goesBack: '.returns-product [type=checkbox]',
};
export type Sight = keyof typeof SIGHTS;

/** Something to tap or to type into. */
export interface Control {
  index: number;
  name: string;
  kind: 'button' | 'choice' | 'field';
  sights: Sight[];
  /** It is ticked, or has something typed in. */
  isSet: boolean;
}

/** One item of a record, and the number of the order if it is sold. The price is that of one piece. */
export interface SaleRecord {
  event: string;
  order?: string;
  name: string;
  quantity?: number;
  price: number;
  seller: string;
}

/** What is in front: the topmost dialog, or else the page with the tab bar. Amounts are grosze. */
export interface Screen {
  title: string;
  isDialog: boolean;
  /** The application has opened a window over itself. */
  hasWindow: boolean;
  sights: Sight[];
  controls: Control[];
  /** A finger gets through to one of the controls. */
  isTouchable: boolean;
  /** There is nothing between the page's header and its tab bar. */
  isBlank: boolean;
  loaders: string[];
  slowRequests: number;
  /** All that can be read, also in fields and behind a dialog. */
  text: string;
  /** Of the cart and of the summary, with what all pieces cost. */
  lines: { name: string; quantity: number; amount: number; seller: string }[];
  /**
   * Tiles and product pages, with the price that stands out and the one without a code, which is 0 where only a price
   * with a code is shown. Who isn't named is the retailer; the seller is empty for boxes, which have no room for one.
   */
  offers: { name: string; price: number; cartPrice: number; seller: string }[];
  /** Of the confirmation. */
  placed: { number: string; total: number; seller: string }[];
  /** The confirmation is open, maybe beneath a payment or a question. */
  isOrderOpen: boolean;
  /** What analytics was told of products that were looked at, put into the cart and sold. */
  records: SaleRecord[];
  /** Wherever "Do zapłaty" stands in the cart or a step of the checkout. */
  totals: number[];
  badge: number;
  /** Of the payments that are shown as paid. */
  paid: number[];
  /** Paths of the photos that customers have sent in. */
  photos: string[];
}

declare global {
  interface Window {
    /** The controls of the last look. */
    controls: HTMLElement[];
    lastWindow?: Window | null;
    dataLayer?: ['event', string, { transaction_id?: string; items?: Record<string, never>[] }][];
  }
}

// These run inside the page, each by itself: they can use nothing from around them.

export function look(sights: typeof SIGHTS): Screen {
  const DIALOG = '[role=dialog], [role=alertdialog], ion-modal, ion-alert';
  const CONTROL =
    'button, a[href], input, textarea, [role=button], [role=tab], [role=radio], [role=switch], [role=combobox], .ui-tab, .star.clickable';
  const OUT_OF_USE = ':disabled, [aria-disabled=true], [aria-busy=true], [inert] *, [type=file], .sr-only';
  const LEAVES_SHOP = '[href^="tel:"], [href^="mailto:"], [target=_blank]';
  const LOADER = '.korvo-loader, .ui-skeleton, ion-skeleton-text, ion-spinner, [aria-busy=true]';

  const isShown = (element: Element) => element.checkVisibility({ visibilityProperty: true });
  const all = (selector: string, within: Element = document.body) =>
    [...within.querySelectorAll<HTMLElement>(selector)].filter(isShown);
  const textOf = (element?: Element | null) => (element?.textContent ?? '').replace(/\s+/g, ' ').trim();
  const grosze = (element: Element) => {
    const [, whole = '', part = '00'] = /(\d[\d ]*)(?:, ?(\d\d))?/.exec(textOf(element)) ?? [];
    return Number(whole.replaceAll(' ', '') + part);
  };
  const atMiddleOf = (element: Element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return document.elementFromPoint(x + width / 2, y + height / 2);
  };

  // A snackbar may lie over it.
  const dialog = document
    .elementsFromPoint(innerWidth / 2, innerHeight - 100)
    .map((element) => element.closest(DIALOG))
    .find(Boolean);
  const front = dialog ?? document.body;
  const label = document.getElementById(front.getAttribute('aria-labelledby') ?? '');
  const known = Object.entries(sights) as [Sight, string][];
  window.controls = all(CONTROL, front).filter((element) => !element.matches(`${OUT_OF_USE}, ${LEAVES_SHOP}`));

  function describe(element: HTMLElement, index: number): Control {
    const { labels, checked, value } = element as HTMLInputElement;
    const isChoice = element.matches('[type=radio], [type=checkbox], [role=radio], [role=switch]');
    const isField = !isChoice && element.matches('input, textarea');
    const name = element.ariaLabel || textOf(labels?.[0] ?? element) || element.getAttribute('placeholder');
    return {
      index,
      name: (name ?? '').replace(/\s/g, ' ').slice(0, 70),
      kind: isChoice ? 'choice' : isField ? 'field' : 'button',
      sights: known.flatMap(([sight, selector]) => (element.matches(selector) ? sight : [])),
      isSet: isField ? value !== '' : checked || element.matches('[aria-checked=true], .tab-selected'),
    };
  }

  const typed = all('input:not(.login-form *), textarea').map((field) => (field as HTMLInputElement).value);
  return {
    title: (front.ariaLabel || textOf(label ?? all('h1, h2, h3', front)[0])).slice(0, 40),
    isDialog: Boolean(dialog),
    hasWindow: window.lastWindow?.closed === false,
    sights: known.flatMap(([sight, selector]) => (all(selector, front).length > 0 ? sight : [])),
    controls: window.controls.map(describe),
    isTouchable: window.controls.some((element) => element.contains(atMiddleOf(element))),
    isBlank: !dialog && !all('.ion-page ion-content').some((content) => content.innerText.trim()),
    loaders: all(LOADER)
      .filter((loader) => atMiddleOf(loader)?.closest(DIALOG) === loader.closest(DIALOG))
      .map((loader) => `${loader.parentElement!.className} > ${loader.className}`),
    slowRequests: window.slowRequests,
    text: [document.body.innerText, ...typed].join('\n').replace(/[^\S\n]/g, ' '),
    lines: all('.marketplace-cart .marketplace-product-base, .seller-section .marketplace-product-base').map(
      (line) => ({
        name: textOf(line.querySelector('.marketplace-product-info .name')),
        quantity: Number(
          line.querySelector<HTMLInputElement>('.quantity-input')?.value ?? /(\d+) szt/.exec(textOf(line))?.[1] ?? 1,
        ),
        amount: grosze(line.querySelector('.marketplace-product-prices .amount .sr-only')!),
        seller: textOf(line.closest('.marketplace-cart, .seller-section')!.querySelector('.seller-name')),
      }),
    ),
    offers: all('.listing-offer, .offer-box-content, .product-show-view').flatMap((offer) => {
      // A page shows the prices of other products too.
      const ownPrice = offer.matches('.product-show-view') ? '.product-show-price' : '';
      const name = offer.querySelector('.name .text, h1');
      const price = offer.querySelector(`${ownPrice} .main-price .sr-only`);
      if (!name || !price) return [];
      const withoutCode = price.closest('.is-with-code') ? offer.querySelector('.old-price .amount') : price;
      return {
        name: textOf(name),
        price: grosze(price),
        cartPrice: withoutCode ? grosze(withoutCode) : 0,
        seller:
          textOf(offer.querySelector('.seller-name, .sold-by')).replace('Sprzedaje: ', '') ||
          (offer.matches('.offer-box-content') ? '' : 'Quendrix'),
      };
    }),
    isOrderOpen: document.querySelector(sights.confirmation) !== null,
    placed: all('.placed-order').map((order) => ({
      number: textOf(order.querySelector('h3')).replace(/\D/g, ''),
      total: grosze(order.querySelector('.total dd')!),
      seller: textOf(order.querySelector('.muted')).replace('Sprzedaje ', ''),
    })),
    records: (window.dataLayer ?? [])
      .filter(([, event]) => /cart|checkout|info|purchase|^view_item$/.test(event))
      .flatMap(([, event, { transaction_id: order, items = [] }]) =>
        items.map(({ item_name: name, quantity, price, seller_name: seller }) => ({
          event,
          order,
          name,
          quantity,
          seller,
          price: Math.round(price * 100),
        })),
      ),
    totals: all('.marketplace-navigation .amount, .summary-section .is-total .amount').map(grosze),
    badge: Number.parseInt(textOf(document.querySelector('.tab-bar [aria-label^=Koszyk] .badge')) || '0'),
    paid: all('.payment-tile')
      .filter((tile) => /Zapłacono|przyjęta/.test(textOf(tile)))
      .map((tile) => grosze(tile.querySelector('.amount strong')!)),
    photos: all('img[src*="/attachment/"]').map((image) => new URL((image as HTMLImageElement).src).pathname),
  };
}

/** Scrolls to a control of the last look. Gives where a finger meets it, or what lies over it. */
export function reach(index: number): { x: number; y: number } | string {
  const control = window.controls[index];
  const target = (control.matches('[type=radio], [type=checkbox]') && control.closest('label')) || control;
  function spot() {
    const { left, top, width, height } = target.getBoundingClientRect();
    // Near the beginning: further on a label may have links of its own.
    const [x, y] = [left + Math.min(width / 2, 24), top + height / 2];
    const front = document.elementFromPoint(x, y);
    return target.contains(front) ? { x, y } : `${front?.tagName} ${front?.className}`;
  }
  if (typeof spot() === 'string') target.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' });
  return spot();
}

/** Painting takes longer than all the rest, and what isn't painted is laid out and tapped all the same. */
export function darken(): void {
  const style = new CSSStyleSheet();
  style.replaceSync('html { opacity: 0 } * { animation-iteration-count: 1 !important }');
  document.adoptedStyleSheets = [style];
}

/** Without it the application tells analytics nothing in a browser. */
export function hearRecords(): void {
  window.dataLayer = [];
}

/** Playwright learns of a new window only a moment after the page has it. */
export function watchWindows(): void {
  const { open } = window;
  window.open = (...values) => (window.lastWindow = open(...values));
}
