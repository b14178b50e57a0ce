import type { World } from '../world';

const STYLE = `<style>
  .plus{display:grid;gap:12px;padding:16px}
  .plus :is(h1,h2,h3,p,ul){margin:0}
  .plus header{display:grid;gap:8px;padding:24px 20px;border-radius:20px 20px 20px 4px;background:#005a64;color:#fff}
  .plus header b{color:#d3f24a}
  .plus h2{margin-top:12px;font-size:1.125rem}
  .plus .plan{display:flex;flex-wrap:wrap;align-items:center;gap:8px 12px;padding:16px;border:1px solid var(--color-line);border-radius:12px;color:inherit;text-decoration:none}
  .plus .plan span{display:grid;flex:1 1 8rem}
  .plus .plan small,.plus .terms{color:var(--color-text-muted);font-size:.8125rem}
  .plus .plan strong{padding:12px 16px;border-radius:12px;background:var(--color-brand);color:var(--color-on-brand)}
  .plus .plan + .plan strong{background:var(--color-brand-soft);color:var(--color-on-brand-soft)}
  .plus ul{display:grid;gap:12px;padding:0;list-style:none}
  .plus h3{font-size:1rem}
</style>`;

const PLANS = [
  { product: 9030, period: '12 miesięcy', price: '49 zł', note: 'Tylko 4,08 zł miesięcznie' },
  { product: 9029, period: '3 miesiące', price: '19 zł', note: 'Na próbę' },
];

/** The page on which loyalty plus is begun and extended: its plans are products. */
export function plusPage({ products }: World): [link: string, title: string, html: string] {
  const plans = PLANS.map(
    ({ product, period, price, note }) =>
      `<a class="plan" href="${products[product].link}"><span><b>${period}</b><small>${note}</small></span><strong>Kup za ${price}</strong></a>`,
  );
  const html = `${STYLE}<div class="plus">
    <header><h1>Bądź na <b>Plusie</b></h1><p>Darmowa dostawa, niższe ceny i więcej czasu na zwrot.</p></header>
    <h2>Wybierz pakiet</h2>
    ${plans.join('')}
    <h2>Co zyskujesz</h2>
    <ul>
      <li><h3>Darmowa dostawa</h3><p>Kurierem i do automatu, już od 50&nbsp;zł.</p></li>
      <li><h3>Ceny Plus</h3><p>Ponad sto produktów taniej niż dla wszystkich.</p></li>
      <li><h3>60 dni na zwrot</h3><p>Dwa razy więcej czasu do namysłu.</p></li>
    </ul>
    <p class="terms">Zaloguj się przed zakupem. Plus działa od chwili zapłaty i nie przedłuża się sam. Jeśli już go masz, nowy okres doliczymy do obecnego. <a href="/konto-plus/regulamin">Regulamin programu</a></p>
  </div>`;
  return ['/konto-plus', 'Konto Plus', html];
}
