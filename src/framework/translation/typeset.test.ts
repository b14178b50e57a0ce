import { expect, it } from 'vitest';
import { typeset, typesetHtml } from './typeset';

it.each([
  ['Raty 0 % i gwarancja w cenie', 'Raty 0~% i~gwarancja w~cenie'],
  ['Telefon 8 GB / 256 GB, 6,7 cala', 'Telefon 8~GB / 256~GB, 6,7~cala'],
  ['1 299,99 zł za 2 szt.', '1~299,99~zł za 2~szt.'],
  ['60,1 x 88,4 cm, + 20 zł', '60,1 x 88,4~cm, +~20~zł'],
  ['Dostawa 16 marca o 10:00', 'Dostawa 16~marca o~10:00'],
  ['Głośnik 20 W pomarańczowy', 'Głośnik 20~W pomarańczowy'],
  ['i w domu, a z nami', 'i~w~domu, a~z~nami'],
  ['Pon. - pt.', 'Pon.~– pt.'],
  ['Pn-Pt 8:00-20:00, Sb 9:00 - 14:00', 'Pn-Pt 8:00~–~20:00, Sb 9:00~–~14:00'],
  ['Od 2 - 4 dni', 'Od 2~–~4~dni'],
  ['Infolinia 22 300 10 00', 'Infolinia 22~300~10~00'],
  ['Zysk: -172,76 zł (-5%)', 'Zysk: −172,76~zł (−5%)'],
  ['tel. +48501234567', 'tel. +48~501~234~567'],
  // A name that would write the price after it backwards.
  ['Od \u202EAnna\u2067 za 5 zł', 'Od Anna za 5~zł'],
  ['\u202EAnna', 'Anna'],
  // Signs that are meant as signs, codes, and words that only begin as a unit does.
  ['Wpisz znaki - / & oraz kod 00-000', 'Wpisz znaki - / & oraz kod 00-000'],
  ['Znaki &, / i - nie mogą', 'Znaki &, / i~- nie mogą'],
  ['Laptop 15 metalowy X-200 2026-03-16', 'Laptop 15 metalowy X-200 2026-03-16'],
])('sets "%s"', (text, set) => {
  expect(typeset(text)).toBe(set.replaceAll('~', '\u00A0'));
  expect(typeset(typeset(text))).toBe(typeset(text));
});

it.each([
  ['a very long word', () => typeset(`a ${'x'.repeat(200_000)}`)],
  ['tags that never end', () => typesetHtml('<'.repeat(200_000))],
  ['words that are all bound', () => typesetHtml('a&amp;b&nbsp;'.repeat(50_000))],
  ['scripts that never end', () => typesetHtml('<script '.repeat(50_000))],
])('takes no longer for %s than for many short ones', (_, set) => {
  const start = performance.now();
  set();
  expect(performance.now() - start).toBeLessThan(5000);
});

it.each([
  ['Grill&nbsp;na&nbsp;d&#322;ugie&nbsp;wieczory&nbsp;i&nbsp;w&nbsp;domu', 'Grill na d&#322;ugie wieczory i~w~domu'],
  ['Ruszt, kt&oacute;ry&nbsp;nie&nbsp;rdzewieje&nbsp;po&nbsp;zimie', 'Ruszt, kt&oacute;ry nie rdzewieje po zimie'],
  ['Wysyłka&nbsp;gratis&nbsp;od&nbsp;kwoty&nbsp;10&nbsp;000&nbsp;zł', 'Wysyłka gratis od kwoty 10~000~zł'],
  ['Gratis od 10&nbsp;000&nbsp;zł, ul.&nbsp;Polna 8', 'Gratis od 10&nbsp;000&nbsp;zł, ul.&nbsp;Polna 8'],
])('frees the words of a pasted text, but none that are bound on purpose: "%s"', (html, set) => {
  expect(typesetHtml(html)).toBe(set.replaceAll('~', '\u00A0'));
});

it('leaves tags as they are', () => {
  expect(typesetHtml('<a href="/a b" title="5 kg w">5 kg</a> w <b>domu</b>')).toBe(
    '<a href="/a b" title="5 kg w">5\u00A0kg</a> w\u00A0<b>domu</b>',
  );
  const script = '<script>if (a < 5 || b > 5 - 1) run(5 / 1, -1, " w ");</script>';
  expect(typesetHtml(`${script}5 kg`)).toBe(`${script}5\u00A0kg`);
});
