// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { findStrangeWords } from './glossary';
import { findMissingKeys } from './textKeys';

const TEXTS = 'src/texts';
const read = (path: string) => readFileSync(path, 'utf8');

const dictionaries = readdirSync(TEXTS)
  .filter((name) => name.endsWith('.json'))
  .map((name) => JSON.parse(read(join(TEXTS, name))) as Record<string, string>);
const keys = dictionaries.flatMap((dictionary) => Object.keys(dictionary));

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((path) => /\.(ts|vue)$/.test(path) && !path.endsWith('.test.ts'))
  .map((path) => ({ path: join('src', path), source: read(join('src', path)) }));

describe('texts', () => {
  it('exist for every key in the code', () => {
    const missingIn = findMissingKeys(keys);
    expect(sources.flatMap(({ path, source }) => missingIn(source).map((key) => `${path}: ${key}`))).toEqual([]);
  });

  it('have one dictionary each', () => {
    expect(keys.filter((key, index) => keys.indexOf(key) !== index)).toEqual([]);
  });

  it('call each thing by its one name', () => {
    expect(dictionaries.flatMap(findStrangeWords)).toEqual([]);
  });

  it('are shown as HTML only by way of $tHtml, which escapes what fills their places', () => {
    const unsafe = /v-html="[^"]*(?:\$tc?|\btranslate(?:Choice)?)\(/;
    expect(sources.filter(({ source }) => unsafe.test(source)).map(({ path }) => path)).toEqual([]);
  });
});

describe('findMissingKeys', () => {
  const known = ['Cart.title', 'Cart.steps.address.title', 'Form.messages.min'];

  it.each([
    ["{{ $t('Cart.title') }} {{ $t('Crat.title') }}", ['Crat.title']],
    ["gTranslationService.translate(\n  isEmpty ? 'Cart.title' : 'Cart.tilte',\n)", ['Cart.tilte']],
    ['<i18n tag="p" path="Cart.title" /><i18n path="Cart.text" />', ['Cart.text']],
    ["const TITLES = { a: 'Cart.title', b: 'Cart.other' };", ['Cart.other']],
    ['$t(`Form.messages.${rule}`) + $t(`Form.errors.${rule}`)', ['Form.errors.${rule}']],
    ["$t(`Cart.${isOpen ? 'title' : 'tilte'}`)", ['Cart.tilte']],
    ["$t('Form.messages.' + rule) + $t('Form.errors.' + rule)", ['Form.errors.']],
    ["const step = 'Cart.steps.address'; $t(`${step}.title`); $t('Cart.steps.address')", ['Cart.steps.address']],
    ["createServiceIdentifier<Cart>('Cart.CartService'); import('./Cart.vue'); log('Other.name')", []],
  ])('reads %s', (source, missing) => {
    expect(findMissingKeys(known)(source)).toEqual(missing);
  });
});
