/*
 * Builds the HTML of one page out of constants and the links of two products. Style, drawings and
 * texts are strings made at load; the function itself only looks up where each plan leads and
 * joins the parts. Everything is put together without escaping, so the texts may hold entities and
 * must be valid markup. The drawings and several rules use colour variables that the surrounding
 * page has to define.
 */
import type { World } from '../world';

/**
 * Each selector begins with .plus, which keeps the rules off the rest of the page that shows this
 * one. A plan that directly follows another gets the softer button, so the first of PLANS stands
 * out.
 */
const STYLE = `<style>
  .plus{display:grid;gap:12px;padding:16px}
  .plus :is(h1,h2,h3,p,ul){margin:0}
  .plus header{display:grid;grid-template-columns:1fr min(8.5rem,36%);gap:8px;align-items:center;padding:20px 12px 16px 20px;border-radius:20px 20px 20px 4px;background:#005a64;color:#fff}
  .plus header b{color:#d3f24a}
  .plus header p{margin-top:8px}
  .plus h2{margin-top:12px;font-size:1.125rem}
  .plus .plan{display:flex;flex-wrap:wrap;align-items:center;gap:8px 12px;padding:16px;border:1px solid var(--color-line);border-radius:12px;color:inherit;text-decoration:none}
  .plus .plan span{display:grid;flex:1 1 8rem}
  .plus .plan small,.plus .terms{color:var(--color-text-muted);font-size:.8125rem}
  .plus .plan strong{padding:12px 16px;border-radius:12px;background:var(--color-brand);color:var(--color-on-brand)}
  .plus .plan + .plan strong{background:var(--color-brand-soft);color:var(--color-on-brand-soft)}
  .plus ul{display:grid;gap:16px;padding:0;list-style:none}
  .plus li{display:grid;grid-template-columns:64px 1fr;gap:0 16px;align-items:center}
  .plus h3{font-size:1rem}
</style>`;

/**
 * The size is width and height in one string, such as '140 120'. No width is set on the svg, so a
 * drawing fits the box it is given. Shapes inherit fill none and must bring their own colours;
 * being hidden from screen readers, they can't carry anything that the text doesn't say.
 */
const drawing = (size: string, shapes: string) =>
  `<svg viewBox="0 0 ${size}" fill="none" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">${shapes}</svg>`;

/**
 * The disc comes first because SVG paints in order, and later shapes lie on top. It touches all
 * four sides of the 64 by 64 field, whose size matches the 64px column for pictures in the list.
 */
const onDisc = (shapes: string) =>
  drawing('64 64', `<circle cx="32" cy="32" r="32" fill="var(--color-brand-soft)"/>${shapes}`);

/** Parcels on their way, with the programme's sign. */
const PARCELS = drawing(
  '140 120',
  `<circle cx="74" cy="62" r="56" fill="#0f7f8a" opacity=".45"/>
  <ellipse cx="76" cy="111" rx="54" ry="5" fill="#00292e" opacity=".5"/>
  <path d="M4 70h16M0 84h22M8 98h12" stroke="#7adad5" stroke-width="4"/>
  <path d="M30 62h68v48H30z" fill="#d9a066"/><path d="M26 52h76v14H26z" fill="#e8b67e"/><path d="M56 52h16v30l-8-5-8 5z" fill="#c08447"/>
  <path d="M98 78h34v32H98z" fill="#c4f1ee"/><path d="M98 78h34v9H98z" fill="#7adad5"/><path d="M111 78h8v32h-8z" fill="#0a6b75"/>
  <path d="M54 12h50a10 10 0 0 1 10 10v14a10 10 0 0 1-10 10H44V22a10 10 0 0 1 10-10z" fill="#d3f24a"/>
  <text x="79" y="37" fill="#0e1f21" font-size="21" font-weight="760" text-anchor="middle">QX+</text>`,
);

const BENEFITS = [
  {
    name: 'Darmowa dostawa',
    text: 'Kurierem i do automatu, już od 50&nbsp;zł.',
    picture:
      onDisc(`<path d="M10 22h26v22H10z" fill="#0a6b75"/><path d="M36 28h10l8 9v7H36z" fill="#4fb7c0"/><path d="M40 32h5l4 5h-9z" fill="#fff"/>
      <circle cx="20" cy="45" r="5" fill="#0e1f21"/><circle cx="45" cy="45" r="5" fill="#0e1f21"/><circle cx="20" cy="45" r="2" fill="#fff"/><circle cx="45" cy="45" r="2" fill="#fff"/>
      <path d="M16 33h14M23 26v14" stroke="#d3f24a" stroke-width="4"/>`),
  },
  {
    name: 'Ceny Plus',
    text: 'Ponad sto produktów taniej niż dla wszystkich.',
    picture:
      onDisc(`<path d="M14 24l12-10h20a5 5 0 0 1 5 5v26a5 5 0 0 1-5 5H19a5 5 0 0 1-5-5z" fill="#d3f24a" transform="rotate(-8 32 32)"/>
      <circle cx="23" cy="25" r="3" fill="#0a6b75"/><path d="M26 43l14-17" stroke="#0e1f21" stroke-width="3.5"/><circle cx="27" cy="32" r="3.5" stroke="#0e1f21" stroke-width="3"/><circle cx="40" cy="38" r="3.5" stroke="#0e1f21" stroke-width="3"/>`),
  },
  {
    name: '60 dni na zwrot',
    text: 'Dwa razy więcej czasu do namysłu.',
    picture:
      onDisc(`<rect x="14" y="17" width="36" height="33" rx="5" fill="#fff"/><path d="M14 27v-5a5 5 0 0 1 5-5h26a5 5 0 0 1 5 5v5z" fill="#c45a3c"/>
      <path d="M23 13v7M41 13v7" stroke="#0e1f21" stroke-width="3.5"/><text x="32" y="44" fill="#0e1f21" font-size="16" font-weight="760" text-anchor="middle">60</text>`),
  },
];

/**
 * The product is a key into the world's products. Price and note are written out here and not read
 * from the product, so a new price has to be entered here as well, along with the note: 49 zł over
 * 12 months is 4,08 zł.
 */
const PLANS = [
  { product: 9030, period: '12 miesięcy', price: '49 zł', note: 'Tylko 4,08 zł miesięcznie' },
  { product: 9029, period: '3 miesiące', price: '19 zł', note: 'Na próbę' },
];

/** The page on which loyalty plus is begun and extended: its plans are products. */
export function plusPage({ products }: World): [link: string, title: string, html: string] {
  // Both products must already be in the world, or reading the link of a missing one throws.
  const plans = PLANS.map(
    ({ product, period, price, note }) =>
      `<a class="plan" href="${products[product].link}"><span><b>${period}</b><small>${note}</small></span><strong>Kup za ${price}</strong></a>`,
  );
  // Name and text share a div so that an item has just two children, one for each column of its
  // grid.
  const benefits = BENEFITS.map(
    ({ name, text, picture }) => `<li>${picture}<div><h3>${name}</h3><p>${text}</p></div></li>`,
  );
  // The plans are joined with nothing between them and stay direct siblings, which the rule for
  // the second button relies on.
  const html = `${STYLE}<div class="plus">
    <header><div><h1>Bądź na <b>Plusie</b></h1><p>Darmowa dostawa, niższe ceny i więcej czasu na zwrot.</p></div>${PARCELS}</header>
    <h2>Wybierz pakiet</h2>
    ${plans.join('')}
    <h2>Co zyskujesz</h2>
    <ul>${benefits.join('')}</ul>
    <p class="terms">Zaloguj się przed zakupem. Plus działa od chwili zapłaty i nie przedłuża się sam. Jeśli już go masz, nowy okres doliczymy do obecnego. <a href="/konto-plus/regulamin">Regulamin programu</a></p>
  </div>`;
  // All three are strings, so the compiler wouldn't notice if two of them changed places.
  return ['/konto-plus', 'Konto Plus', html];
}
