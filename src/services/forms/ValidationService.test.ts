/*
 * Runs the validation service on a real container and a real translation service, so that rule
 * parsing, rule lookup and choice of text are checked together. Each test calls `start` for a
 * container of its own, which keeps a rule replaced in one test out of the next.
 */
import { expect, it } from 'vitest';
import type { AppConfig } from '@/framework/config/AppConfig';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { TranslationService } from '@/framework/translation/TranslationService';
import { Forms } from './identifiers';
import { formsLoader } from './loader';

/**
 * The texts are registered first and then built by `createTranslations`, which has to be awaited
 * before a message can be read.
 */
async function start() {
  const container = new Container();
  container.bind(Korvo.Events, Events);
  container.bindMock(Korvo.AppService, { getConfig: () => ({ translations: { defaultLang: 'pl' } }) as AppConfig });
  container.bind(Korvo.TranslationService, TranslationService);
  formsLoader(container);
  const texts = {
    'Form.validation.fields.email': 'E-mail',
    'Form.validation.fields.email.required': 'Podaj adres',
    'Form.validation.messages.required': 'Uzupełnij to pole',
    'Form.validation.messages.min':
      'Za mało | Jeszcze {count} znak | {field}: co najmniej {count} znaki | {count} znaków',
  };
  container.get(Korvo.TranslationService).use({ pl: { Global: async () => texts } });
  await container.get(Korvo.TranslationService).createTranslations();
  return container;
}

it('tells for each value which rule fails first, in the words of the field', async () => {
  const service = (await start()).get(Forms.ValidationService);
  const rules = { email: 'required|min:3|email', name: 'required', city: 'min:2' };
  // "a" passes `required` and fails `min:3`, so `email` is not reached. The field has no text of
  // its own for `min`, and the count 3 picks the third form of the general one.
  const results = service.validate({ email: 'a', name: '', city: 'Łódź', free: '' }, rules);
  expect(results.map(({ field, failedRules }) => [field, failedRules])).toEqual([
    ['email', { min: 'E-mail: co najmniej 3 znaki' }],
    ['name', { required: 'Uzupełnij to pole' }],
    ['city', {}],
    ['free', {}],
  ]);
  expect(service.checkValidationResults(results)).toBe(false);
  expect(service.compactErrors(results)).toEqual({
    valid: false,
    errors: { email: ['E-mail: co najmniej 3 znaki'], name: ['Uzupełnij to pole'] },
  });
  // No results count as valid, since nothing failed.
  expect(service.compactErrors([])).toEqual({ valid: true, errors: {} });

  // The text of the field wins over the general one, and a text passed in `messages` wins over
  // both.
  const field = { field: 'email', value: '', rules: 'required' };
  expect(service.validateField(field).errors).toEqual(['Podaj adres']);
  expect(service.validateField({ ...field, messages: { required: 'Bez adresu ani rusz' } }).errors).toEqual([
    'Bez adresu ani rusz',
  ]);
});

it('takes rules of the application in place of its own', async () => {
  const container = await start();
  container.get(Forms.ValidationRulesService).addRule('numeric', (text) => text === 'sto');
  const service = container.get(Forms.ValidationService);
  expect(service.validateField({ field: 'a', value: 'sto', rules: 'numeric' }).valid).toBe(true);
  // The value must not be empty here: without `required` or `checked` an empty one is skipped
  // before the name is looked up, and nothing would be thrown.
  expect(() => service.validateField({ field: 'a', value: '1', rules: 'numeirc' })).toThrow('numeirc');
});
