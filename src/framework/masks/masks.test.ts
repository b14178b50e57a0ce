import { beforeEach, describe, expect, it, vi } from 'vitest';
import { applyMask } from './applyMask';
import { MaskService } from './MaskService';
import { phoneRule } from './phoneRule';

const masks = new MaskService();
const shownBy = (field: HTMLInputElement) =>
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.get!.call(field) as string;

let field: HTMLInputElement;
let heard: string[];
beforeEach(() => {
  document.body.innerHTML = '<input type="tel">';
  field = document.querySelector('input')!;
  field.focus();
  heard = [];
  field.addEventListener('input', () => heard.push(field.value));
});

/** What a browser does for a key press, a paste, an autofill: the whole text changes, then the event comes. */
function enter(text: string, isComposing = false, caret = text.length) {
  Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(field, text);
  // The test's document measures the caret by `value`, which a browser doesn't.
  vi.spyOn(field, 'selectionStart', 'get').mockReturnValue(caret);
  vi.spyOn(field, 'selectionEnd', 'get').mockReturnValue(caret);
  field.dispatchEvent(new InputEvent('input', { bubbles: true, isComposing }));
}

describe('a masked field', () => {
  it.each([
    ['phone', '+48 501 234 567', '501 234 567', '501234567'],
    ['phone', '(+48) 501-234-567', '501 234 567', '501234567'],
    ['phone', '0048501234567', '501 234 567', '501234567'],
    ['phone', '48501234567', '501 234 567', '501234567'],
    ['phone', '+44 7911 123456', '', ''],
    ['phone', '0044 7911 123456', '', ''],
    ['phone', '48 362 12 34', '483 621 234', '483621234'],
    ['phone', '50123', '501 23_ ___', '50123'],
    ['phoneNonPl', '+420 777 123 456', '777 123 456', '777123456'],
    ['postcode', '00950', '00-950', '00-950'],
    ['postcode', '009', '00-9__', '00-9'],
    ['cardPeriod', '12', '12/rr', '12'],
    ['cardPeriod', '05/2028', '05/28', '05/28'],
    [
      'accountNumber',
      'PL61109010140000071219812874',
      '61 1090 1014 0000 0712 1981 2874',
      '61 1090 1014 0000 0712 1981 2874',
    ],
    ['postcodeAndCity', '00950 Warszawa', '00-950 Warszawa', '00-950 Warszawa'],
    ['postcodeAndCity', 'Łódź!', 'Łódź', 'Łódź'],
  ])('%s: "%s" is shown as "%s"', async (name, text, shown, value) => {
    await applyMask(field, masks.getMask(name));
    enter(text);
    expect([shownBy(field), field.value, heard.at(-1)]).toEqual([shown, value, value]);
  });

  it('tells of a word that a phone’s keyboard still composes, and leaves that alone', async () => {
    await applyMask(field, masks.getMask('postcodeAndCity'));
    enter('Kra!', true);
    expect([shownBy(field), heard.at(-1)]).toEqual(['Kra!', 'Kra']);
    field.dispatchEvent(new CompositionEvent('compositionend'));
    expect([shownBy(field), heard.at(-1)]).toEqual(['Kra', 'Kra']);
  });

  it('lets the application empty it while a word is being composed', async () => {
    await applyMask(field, masks.getMask('postcodeAndCity'));
    enter('Kra', true);
    field.value = '';
    expect([shownBy(field), field.value]).toEqual(['', '']);
  });

  it('loses nothing behind a letter that a phone’s keyboard deletes within a word', async () => {
    await applyMask(field, masks.getMask('postcodeAndCity'));
    enter('Warszawa Wola');
    enter('Wrszawa Wola', true, 1);
    field.dispatchEvent(new CompositionEvent('compositionend'));
    expect([shownBy(field), field.value]).toEqual(['Wrszawa Wola', 'Wrszawa Wola']);
  });

  it('puts a digit into the first free place, though a finger has put the caret behind it', async () => {
    await applyMask(field, masks.getMask('phone'));
    enter('501');
    vi.spyOn(field, 'selectionStart', 'get').mockReturnValue(11);
    vi.spyOn(field, 'selectionEnd', 'get').mockReturnValue(11);
    field.dispatchEvent(new KeyboardEvent('keydown'));
    enter('501 ___ ___5');
    expect(shownBy(field)).toBe('501 5__ ___');
  });

  it('gives up a needless country code for the rest of a typed number', async () => {
    await applyMask(field, masks.getMask('phone'));
    enter('485012345');
    enter('485 012 345 ');
    expect(shownBy(field)).toBe('485 012 345');
    enter('485 012 3456');
    expect(shownBy(field)).toBe('501 234 56_');
  });

  it('takes texts of the application, and tells it when one had to change', async () => {
    field.value = '31140';
    await applyMask(field, masks.getMask('postcode'));
    expect(heard).toEqual(['31-140']);
    field.value = '00-950';
    field.value = '';
    expect(heard).toEqual(['31-140']);
    expect([shownBy(field), field.placeholder]).toEqual(['', '__-___']);
    field.value = '00950';
    expect(heard).toEqual(['31-140', '00-950']);
  });

  it.each([
    ['', 0],
    ['501', 3],
  ])('goes on after "%s" where a customer was typing before the mask came', async (typed, caret) => {
    field.value = typed;
    await applyMask(field, masks.getMask('phone'));
    expect(field.selectionStart).toBe(caret);
  });

  it('wears the last mask only, and none in the end', async () => {
    void applyMask(field, masks.getMask('postcode'));
    await applyMask(field, masks.getMask('blikCode'));
    enter('123456');
    expect(field.value).toBe('123 456');
    await applyMask(field, null);
    expect(field.value).toBe('123 456');
    enter('12a');
    expect(field.value).toBe('12a');
  });
});

it('MaskService counts the digits of a mask and has none for some names', () => {
  expect(masks.maskLength('giftCardPin')).toBe(4);
  expect(masks.getMask('marketplaceSellerId')).toBeNull();
});

it.each([
  ['(+48) 501 234 567', 'PL', true],
  ['0048501234567', 'pl', true],
  ['501 234 56', 'pl', false],
  ['101 234 567', 'pl', false],
  ['101 234 567', 'de', true],
])('phoneRule: %s in %s', (value, locale, isValid) => {
  expect(phoneRule.validate(value, { locale })).toBe(isValid);
});
