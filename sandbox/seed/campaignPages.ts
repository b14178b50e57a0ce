/**
 * Holds campaign pages as ready HTML, with one helper for their wide pictures. The laundry page
 * also carries a script: once the editor API is ready, it fetches three products, builds a card
 * for each and finds the action for a click by the button's data-does, so these names must match
 * the keys of its actions. A rejected action ends in an error message. Prices arrive in
 * hundredths: 129900 shows as 1299 złoty. The script sits in a template literal, so its regular
 * expressions need doubled backslashes; single ones would be used up before the browser reads
 * them.
 */
const banner = (key: string, alt: string) =>
  `<img src="/media/cache/filemanager_original/banners/${key}-wide.svg" alt="${alt}" width="720" height="400" style="display:block;width:100%;height:auto">`;

/** A page as editors build them: its script asks the application for products and acts through it. */
const LAUNDRY_WEEK = `<style>
  .week{display:grid;gap:12px;padding:16px}
  .week article{display:grid;grid-template-columns:88px minmax(0,1fr) auto;gap:4px 12px;align-items:center;padding:12px;border-radius:12px;background:var(--color-surface);box-shadow:var(--shadow-card)}
  .week article img{grid-row:span 2;width:88px;height:88px;border-radius:8px}
  .week h2{font-size:1rem;line-height:1.25}
  .week b{font-size:1.375rem}
  .week button{min-height:44px;padding:0 12px;border:0;border-radius:12px;background:var(--color-brand-soft);color:var(--color-on-brand-soft);font:680 .875rem var(--font-family)}
  .week .lists{display:flex;align-self:start;margin:-8px -8px 0 0}
  .week .lists button{width:44px;padding:10px;background:none;color:var(--color-text)}
  .week .lists svg{display:block;width:24px;height:24px;fill:none;stroke:currentColor;stroke-width:2;pointer-events:none}
  .week .more{display:flex;flex-wrap:wrap;grid-column:1/-1;gap:0 16px}
  .week .more button{padding:0;background:none;color:var(--color-brand);font-weight:550}
  @media (max-width:359px){
    .week article{grid-template-columns:64px minmax(0,1fr);grid-auto-flow:dense}
    .week article img{width:64px;height:64px}
    .week article .lists,.week article [data-does=cart]{grid-column:1/-1;margin:0}
  }
  .week button[data-does=cart],.week [data-does=all]{background:var(--color-brand);color:var(--color-on-brand)}
</style>
${banner('pranie', 'Tydzień prania')}
<h1>Tydzień prania</h1>
<p>Trzy pralki, które klienci oceniają najwyżej.</p>
<div class="week" id="week-products"></div>
<div class="week" id="week-actions">
  <button data-does="all">Dodaj wszystkie do koszyka</button>
  <div class="more">
    <button data-does="more">Wszystkie pralki</button>
    <button data-does="comparison">Zobacz porównanie</button>
    <button data-does="share">Udostępnij</button>
  </div>
</div>
<script>
_editorApi.onReady(async () => {
  const api = _editorApi;
  const [list, buttons] = ['week-products', 'week-actions'].map((id) => [...document.querySelectorAll('#' + id)].pop());
  const offers = await api.getProducts({ ids: [100001, 100002, 100003], identifier: 'productId' });
  const erpIdOf = (offer) => offer.system_attributes.find((it) => it.original_name === 'erp_id').values[0];
  const tell = (isDone, name) => api.showSnackBar(isDone ? { type: 'success', name } : { type: 'error', name: 'Nie udało się.' });
  const actions = {
    cart: (offer) => api.addToCart({ productId: offer.product_id }),
    wish: async (offer) => tell(await api.addToWishlist({ productId: offer.product_id }), 'Dodano do schowka'),
    compare: async (offer) => tell(await api.addToCompare({ productIds: [offer.product_id] }), 'Dodano do porównania'),
    label: (offer) => api.showContent('modal', { modalType: 'energy_label', offer }),
    stores: (offer) => Korvo.cart().showAvailabilityModal({ erpId: erpIdOf(offer) }),
    async all() {
      await Korvo.cart().addProducts(offers.map((offer) => ({ erpId: erpIdOf(offer) })));
      await Korvo.openView({ name: 'Cart:Index' });
    },
    comparison: () => api.openCompareView(),
    more: () => Korvo.openView({ href: '/agd/pranie-i-suszenie/wszystkie' }),
    share: () => api.shareMobile({ title: 'Tydzień prania' }),
  };
  const act = (offer) => ({ target }) => actions[target.dataset.does]?.(offer).catch(() => tell(false));
  buttons.onclick = act();
  for (const offer of offers) {
    const card = document.createElement('article');
    card.innerHTML = '<img alt=""><h2></h2><div class="lists">' +
      '<button data-does="compare" aria-label="Porównaj"><svg viewBox="0 0 24 24"><path d="M7 20h10M6 6l6-1 6 1M12 3v17M9 12 6 6l-3 6a3 3 0 0 0 6 0M21 12l-3-6-3 6a3 3 0 0 0 6 0"/></svg></button>' +
      '<button data-does="wish" aria-label="Do schowka"><svg viewBox="0 0 24 24"><path d="M19.5 12.6 12 20l-7.5-7.4A5 5 0 1 1 12 6a5 5 0 1 1 7.5 6.6"/></svg></button></div>' +
      '<b></b><button data-does="cart">Do koszyka</button>' +
      '<div class="more"><button data-does="label">Etykieta energetyczna</button><button data-does="stores">W sklepach</button></div>';
    const [picture, name, , price] = card.children;
    picture.src = offer.gallery[0];
    name.textContent = offer.name.replace(/[\\u202a-\\u202e]/g, '').replace(/(\\d) (?=\\p{L})/gu, '$1\\u00a0');
    price.textContent = (offer.price_gross / 100).toLocaleString('pl', { style: 'currency', currency: 'PLN', useGrouping: 'always' });
    card.onclick = act(offer);
    list.append(card);
  }
  api.productsLoaded({ element: list });
});
</script>`;

/** The pages that consent, recommendations and campaigns lead to: shop path, title, HTML. */
export const campaignPages: [link: string, title: string, html: string][] = [
  ['/lp,tydzien-prania', 'Tydzień prania', LAUNDRY_WEEK],
  [
    '/polityka-cookies',
    'Polityka cookies',
    `<h1>Polityka cookies</h1>
    <p>Cookies to małe pliki, które aplikacja zapisuje w Twoim telefonie. Te, bez których nie działa koszyk ani logowanie, zapisujemy zawsze. O pozostałych decydujesz Ty, a zdanie możesz zmienić w każdej chwili.</p>
    <p><button id="ot-sdk-btn">Ustawienia cookies</button></p>`,
  ],
  [
    '/lp,oferta-wybrana-specjalnie-dla-ciebie',
    'Oferta dla Ciebie',
    `<div class="sg_top_div">${banner('muzyka', 'Oferta wybrana specjalnie dla Ciebie')}</div>`,
  ],
  [
    '/lp,promocje-wybrane-dla-ciebie',
    'Promocje dla Ciebie',
    `<h1>Promocje dla Ciebie</h1>
    <p><a href="/lp,tydzien-prania">${banner('pranie', 'Tydzień prania')}</a></p>
    <p><a href="/lp,oferta-wybrana-specjalnie-dla-ciebie">${banner('muzyka', 'Oferta wybrana specjalnie dla Ciebie')}</a></p>`,
  ],
  [
    '/lp,napisz-do-nas',
    'Napisz do nas',
    `<h1>Napisz do nas</h1>
    <p><span style="color:black">Na pytania o zamówienia odpowiadamy najszybciej.</span></p>
    <div class="e-form-placeholder" data-form-id="301" data-form-type="kontakt"></div>`,
  ],
  [
    '/lp,zapisy',
    'Zapisy',
    `<h1>Zapisz się na tydzień prania</h1>
    <div class="e-form-placeholder" data-form-id="303" data-form-type="zapisy"></div>`,
  ],
  ['/lp,ankieta', 'Ankieta', '<h1>Dziękujemy</h1><p>Ankietę wyślemy Ci e-mailem po dostawie.</p>'],
];
