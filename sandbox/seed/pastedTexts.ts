/** A word processor's table: fixed widths, a colour on each span, paragraphs in its cells. */
function wordTable(rows: [string, string][]): string {
  // The text enters the markup unescaped, which lets callers write &nbsp; but means that a bare <
  // would be read as a tag. The font's quotes are &quot; because a plain one would end the style
  // attribute. The width is given twice and agrees: 301 pixels are 225.75 points.
  const cell = (text: string) =>
    `<td width="301" valign="top" style="width:225.75pt;border:solid windowtext 1.0pt;padding:0cm 5.4pt"><p class="MsoNormal" style="margin-bottom:0cm;line-height:normal"><span style="font-size:12.0pt;font-family:&quot;Times New Roman&quot;,serif;color:black;mso-fareast-language:PL">${text}<o:p></o:p></span></p></td>`;
  // Name and value go through the same cell, so the first column is no heading in the markup: the
  // rows hold td elements and no th.
  const lines = rows.map(([name, value]) => `<tr style="mso-yfti-irow:0">${cell(name)}${cell(value)}</tr>`);
  // The rows are joined with an empty string, since an array put straight into a template would
  // bring commas between them. An empty list still gives a table, just without rows.
  return `<table class="MsoTableGrid" border="1" cellspacing="0" cellpadding="0" width="604" style="width:453.1pt;border-collapse:collapse;border:none">${lines.join('')}</table>`;
}

/** Many an editor binds all words when a text is pasted. */
const bound = (text: string) => text.replaceAll(' ', '&nbsp;');

/**
 * Thirty paragraphs share three pictures: index 0 takes 1.svg, index 4 takes 2.svg, index 29 takes
 * 3.svg, so each file occurs ten times. The width of 1200 is set as an attribute and again as a
 * style, and it is wider than the 900 pixels of the block that the seller's text puts around them.
 */
const photos = Array.from(
  { length: 30 },
  (_, index) =>
    `<p align="center"><img src="/media/cache/gallery/images/08/9008/${(index % 3) + 1}.svg" alt="" width="1200" style="width:1200px"></p>`,
);

/** By a seller, out of a word processor and an auction. */
export const PASTED_BY_SELLER = `
  <div class="WordSection1" style="width:900px;background:#ffffff">
    <h2 align="center"><font color="#cc0000" size="6" face="Impact">!!! HIT SEZONU !!!</font></h2>
    <p class="MsoNormal"><span style="font-size:14pt;color:#000000">${bound('Grill ogrodowy na długie wieczory, z pokrywą, która trzyma temperaturę, i z rusztem, na którym zmieści się obiad dla całej rodziny.')}</span></p>
    <p class="MsoNormal"><img src="/media/shields/tick-blue.svg" alt="" width="24" height="24"> <span style="color:black">Polska dystrybucja</span></p>
    ${wordTable([
      ['Wysokość z&nbsp;pokrywą', '119 cm'],
      ['Powierzchnia rusztu', '60 × 42 cm'],
      ['Przesyłka od 10&nbsp;000&nbsp;zł', 'gratis'],
    ])}
    <table width="100%" bgcolor="#ffff99"><tr><td><font color="#000080"><b>Wysyłka w&nbsp;24&nbsp;godz.</b></font></td></tr></table>
    ${photos.join('')}
    <p style="color:#000">Zapraszamy na <a href="https://dom-i-taras.example/">nasze pozostałe aukcje</a>.</p>
  </div>`;

/** How sellers handle complaints, likewise. */
export const PASTED_POLICY = wordTable([
  ['Adres do wysyłki', 'Magazyn zwrotów, rampa&nbsp;4'],
  ['Czas rozpatrzenia', '14&nbsp;dni od otrzymania przesyłki'],
]);

/**
 * The first row holds the headings, yet PASTED_BY_EDITORS turns all rows into td cells alike, so
 * nothing in the markup sets it apart. Each row needs its six texts in the same order, or its
 * values slide under the wrong heading. The cells are nowrap in a table of 980 pixels, so long
 * texts widen it instead of breaking.
 */
const MODELS = [
  ['Model', 'Pojemność misy', 'Moc silnika', 'Liczba biegów', 'Długość przewodu', 'Poziom hałasu'],
  ['Chef 5', '4,8 l', '1000 W', '8', '1,2 m', '72 dB'],
  ['Chef 7', '6,7 l', '1500 W', '12', '1,2 m', '69 dB'],
];

/** By the shop's own editors, who took a producer's page with all of its styles. */
export const PASTED_BY_EDITORS = `
  <style>
    @font-face { font-family: Producent; src: local("Georgia"); }
    @keyframes pojaw { from { opacity: 0.9 } to { opacity: 1 } }
    * { letter-spacing: 0.2px }
    html, body { background: #fff; color: #333; font-family: Producent, serif }
    body { overflow: hidden; font-size: 15px }
    h2, p:not(.lead, .small), :is(h3, h4) { color: #7a1022 }
    a, button { background: #7a1022 !important; color: #fff !important }
    .hero { animation: pojaw 1s; & p { font-style: italic } }
    @media (max-width: 600px) { body, .grid { padding: 0 } h1, p { line-height: 1.7 } }
    @supports (display: grid) { .grid { display: grid; gap: 8px } }
    @layer producent { img { border: 1px solid #7a1022 } }
    @container (min-width: 10px) { ul { list-style: square } }
  </style>
  <div class="hero"><h2>Ciasto wyrabia się samo</h2><p class="lead">Robot zagniata, ubija i miesza, a Ty w tym czasie kroisz jabłka.</p></div>
  <p><span style="color: #000;">Misa ze stali mieści ciasto</span> <span style="color: #000;">na dwa bochenki chleba.</span></p>
  <ul><li>${bound('Hak, trzepaczka i mieszadło w zestawie, a każde z nich umyjesz w zmywarce')}</li><li>Pokrywa przeciw chlapaniu</li></ul>
  <table border="1" width="980" style="width: 980px">${MODELS.map((row) => `<tr>${row.map((text) => `<td nowrap>${text}</td>`).join('')}</tr>`).join('')}</table>`;

/** What a parcel costs, as an editor writes it into a page: a narrow table in the middle, and a note in black. */
export const PASTED_PRICES = `
  <table align="center" border="1" cellpadding="8"><tr><td>Kurier</td><td>14,99&nbsp;zł</td></tr><tr><td>Sklep</td><td>0&nbsp;zł</td></tr></table>
  <p class="MsoNormal"><span style="font-size:11.0pt;color:black">Ceny dotyczą przesyłek na terenie Polski.</span></p>`;
