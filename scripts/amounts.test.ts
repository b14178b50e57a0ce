// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';

/** The shared library's price, for applications that lay out the parts themselves. */
const DRAWS_PRICES = ['UIPrice.vue', 'Product/Price/MainPrice.vue'];

const SENTENCE = /\$t(?:c|Html)?\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\)/g;
const FORMATTED = /priceToString|formatPrice|formattedPrice|toFixed|zł|Common\.Currency/;
/** What a component's class formats and does nothing else with. */
const GETTER =
  /(?:get )?(\w+)\([^)]*\) \{\s*return (?:[^;(]*\? )?this\.gPriceService\.(?:priceToString|formatPrice)\([^;]*;/g;

/** The parts of a template that write an amount otherwise than by UIPrice. An amount within a sentence is its parameter. */
function findAmounts(source: string): string[] {
  const start = source.search(/^<template>/m);
  const [script, template] = [source.slice(0, start), source.slice(start).split(/^<style/m)[0]];
  const formatted = [...script.replace(SENTENCE, '').matchAll(GETTER)].map(([, name]) => name);
  return [...template.matchAll(/\{\{(.*?\}\}(?:\s*zł)?)/gs)]
    .map(([, shown]) => shown.replace(SENTENCE, '').trim())
    .filter((shown) => FORMATTED.test(shown) || formatted.some((name) => new RegExp(`^${name}\\b`).test(shown)));
}

it('are shown by UIPrice in every template', () => {
  const templates = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((path) => path.endsWith('.vue') && !path.endsWith('.demo.vue'))
    .filter((path) => !DRAWS_PRICES.some((name) => path.endsWith(name)));
  const found = templates.flatMap((path) =>
    findAmounts(readFileSync(join('src', path), 'utf8')).map((shown) => `${path}: ${shown}`),
  );
  expect(found).toEqual([]);
});

it.each([
  ['<template>\n{{ gPriceService.priceToString(total) }}', 1],
  ['<template>\n{{ amount / 100 }} <b>{{ amount.toFixed(2) }}</b>', 1],
  ['<template>\n{{ amount / 100 }} zł <b>{{ `${amount} zł` }}</b>', 2],
  ['get price() {\n return this.gPriceService.priceToString(1);\n}\n<template>\n{{ price }} {{ prices }}', 1],
  ["<template>\n{{ $t('Cart.each', { price: gPriceService.priceToString(price(line)) }) }}", 0],
])('finds those in %j', (source, count) => {
  expect(findAmounts(source)).toHaveLength(count);
});
