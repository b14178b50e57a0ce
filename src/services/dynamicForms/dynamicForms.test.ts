/*
 * Runs forms against a sandbox shop, from loading the model to what the platform receives. The
 * cases cover refused and failed submits, uploads still under way, redirects, field updates that
 * overtake each other, validation rules and conditions between fields. Faults set on the sandbox
 * apply to a limited number of matching requests, so a fault must be set just before the call that
 * is to meet it.
 */
import { expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Captcha } from '@/services/captcha/identifiers';
import { Common } from '@/services/common/identifiers';
import { Content } from '@/services/content/identifiers';
import { EVERY_FIELD_FORM } from '../../../sandbox/model/shop/contactForms';
import { DynamicFormSubmittedEvent } from './events';
import { DynamicForms } from './identifiers';
import type { ConditionRule } from './records';

/**
 * Starts a shop of its own for each call, so sessions and sent forms don't leak between tests.
 * Creating the model also makes it the service's newest form.
 */
async function openForm(id = EVERY_FIELD_FORM, type = 'kontakt') {
  const shop = await startShop({ chunks: ['DynamicForms'] });
  const service = shop.container.get(DynamicForms.DynamicFormService);
  const model = await service.createFormModel(id, type);
  return { ...shop, service, model };
}

it('sends what the customer sees, and puts the errors of a refusal at their fields until that is over', async () => {
  const { model, sandbox, container } = await openForm();
  // The listener rejects on purpose: submit must still give its own result, false for the refusal
  // and true for the acceptance.
  const submitted = vi.fn(async () => Promise.reject(new Error('A listener that fails')));
  container.get(Korvo.Events).on(DynamicFormSubmittedEvent, submitted);
  for (const name of ['1', '2']) {
    // Both files have the same content under different names, which is what makes the second one a
    // duplicate.
    const resource = await container.get(Common.FileRepository).uploadFile('iVBOR');
    model.addAttachment(825, { name: `${name}.png`, size: 10 }, resource);
  }
  expect(await model.submit()).toBe(false);
  const twin = 'To zdjęcie jest już w formularzu';
  // The duplicate is reported twice: at the attachment's place, counted from 0, and at the field
  // 825 that holds the attachments.
  expect(model.validationErrorsObject).toMatchObject({ 807: 'Uzupełnij to pole', 825: twin, 'attachments.1': twin });
  // Taking away the second photo has to clear its message from both keys.
  model.removeAttachment(model.getAttachments()[1].handle);
  expect(Object.values(model.validationErrorsObject)).not.toContain(twin);

  // The session ran out while the customer was writing.
  sandbox.fault({ kind: 'expire', path: '/api/captcha/image', times: 1 });
  // This request uses up the expiry, so the submits below don't meet it. The captcha text is then
  // read from the session that holds one.
  await container.get(Captcha.CaptchaRepository).getCaptchaImage();
  const [session] = Object.values(sandbox.world.sessions).filter(({ captcha }) => captcha);
  const answers = {
    803: '1234563218',
    805: 'Anna',
    807: 'anna@example.test',
    815: 'produkt',
    817: 'Ukryty',
    821: 'Hej',
  };
  for (const [id, value] of Object.entries({ ...answers, 901: session.captcha! })) model.setValue(Number(id), value);
  model.setConsentValue(22, true);
  model.setConsentValue(23, false);
  // One photo is still attached, yet the form must go out with an empty attachment list once
  // attachments are switched off.
  model.setIsAttachmentsEnabled(false);
  sandbox.fault({ kind: 'drop', method: 'PUT', path: '/api/contact-center/*', times: 1 });
  await expect(model.submit()).rejects.toThrow('Failed to fetch');
  // The dropped request rejects, and the messages of the earlier refusal must not outlive it.
  expect(model.validationErrorsObject).toEqual({});
  expect(await model.submit()).toBe(true);
  const [sent] = sandbox.world.sentForms;
  // Consent 23 was declined, so just 22 is listed.
  expect(sent).toMatchObject({ consents: ['22'], attachments: [], device: expect.stringContaining('device-name') });
  const sentFields = Object.fromEntries(sent.values.map((field) => [field.form_field_id, field.values]));
  // One hidden by its class goes with the rest, one hidden by another field's value stays.
  expect(sentFields).toMatchObject({ 803: ['1234563218'], 815: ['produkt'], 809: [], 827: ['aplikacja'] });
  expect(sentFields).not.toHaveProperty('817');
  // Three submits but two events: the refusal and the acceptance. The dropped request got no
  // answer to announce.
  expect(submitted).toHaveBeenCalledTimes(2);
});

it('fails to its caller when nothing arrives, and keeps what was typed', async () => {
  const { model, sandbox } = await openForm();
  model.setValue(821, 'Długa historia');
  sandbox.fault({ kind: 'status', status: 500, method: 'PUT', path: '/api/contact-center/*', times: 1 });
  // A 500 is neither a success nor a bad request, so submitForm throws instead of returning field
  // errors.
  await expect(model.submit()).rejects.toThrow('invalid http status code');
  // The submitting flag has to fall even after a throw, or the customer couldn't try again.
  expect(model).toMatchObject({ isSubmitting: false, hasResult: false });
  expect(model.getValue(821)).toBe('Długa historia');
});

it('waits for photos on their way, and isn’t sent without one that the customer wanted', async () => {
  const { model, requests } = await openForm(303, 'zapisy');
  model.setValue(3031, 'anna@example.test');
  const untilUploaded = vi.fn(async () => false);
  model.setUploads(1, untilUploaded);
  // The array is filled from left to right, so isSubmitting is read after the submit has ended.
  expect([await model.submit(), model.isSubmitting]).toEqual([false, false]);
  expect(requests.filter((request) => request.startsWith('PUT'))).toEqual([]);
  model.setIsAttachmentsEnabled(false);
  expect(await model.submit()).toBe(true);
  // Called once for two submits: with attachments switched off the second one doesn't wait for
  // uploads.
  expect(untilUploaded).toHaveBeenCalledOnce();
});

it('opens the page that the answer names', async () => {
  const { model, container } = await openForm(303, 'zapisy');
  // Replaced so that no page really opens and the arguments can be checked.
  const open = vi.spyOn(container.get(Content.LandingPageService), 'open').mockResolvedValue();
  model.setValue(3031, 'anna@example.test');
  expect(await model.submit()).toBe(true);
  expect(model.isRedirected).toBe(true);
  expect(open).toHaveBeenCalledExactlyOnceWith('/lp,tydzien-prania', { checkStartUrl: true });
});

it('changes the fields of the form that asked, by the latest answer, and back', async () => {
  const { service, model, sandbox } = await openForm();
  // A second model of the same form becomes the service's newest, so the first is changed only
  // because ask names it.
  const newest = await service.createFormModel(EVERY_FIELD_FORM, 'kontakt');
  const ask = (isConsumer: string) => service.updateFields(EVERY_FIELD_FORM, 'kontakt', { isConsumer }, model);
  const classOf = (form: typeof model) => form.getFieldById(803)?.html_options?.class;

  // Only the first request is slow, so the answer for "1" arrives after the one for "0" and must
  // be ignored as outdated.
  sandbox.fault({ kind: 'slow', seconds: 0.05, path: '/api/contact-center/forms/verify/*', times: 1 });
  const late = ask('1');
  expect(await ask('0')).toBe(true);
  // Without this wait the checks would run before the late answer had a chance to do harm.
  await late;
  expect(classOf(model)).toBe('');
  expect(classOf(newest)).toBe('is-hidden');

  // An answer without changes brings the field's first class text back.
  model.updateFieldsOnForce({});
  expect(classOf(model)).toBe('is-hidden');
  sandbox.fault({ kind: 'status', status: 500, path: '/api/contact-center/forms/verify/*', times: 1 });
  // updateFields catches the failure and logs it, so the caller gets false rather than a
  // rejection.
  expect(await ask('0')).toBe(false);
});

it('asks of each field what its kind and the other fields ask', async () => {
  const { model } = await openForm();
  expect(model.getValidationRules(807)).toBe('required|email');
  expect(model.getValidationMessages(807)).toEqual({
    required: 'Bez adresu nie odpowiemy',
    email: expect.stringContaining('jan@poczta.pl'),
  });
  expect(model.getValidationRules(813)).toBe('account_number');
  model.setValue(815, 'zwrot');
  // The value in 815 makes 813 required, and its own format rule stays.
  expect(model.getValidationRules(813)).toBe('required|account_number');
  // An unknown field gives empty rules and messages instead of an error.
  expect([model.getValidationRules('nobody'), model.getValidationMessages('nobody')]).toEqual(['', {}]);
});

it('tells by other fields whether one is shown', async () => {
  const { container, logged } = await openForm();
  const service = container.get(DynamicForms.QueryBuilderService);
  const outcomeOf = (
    value: string,
    operator: string,
    wanted: unknown,
    condition = 'AND',
    others: ConditionRule[] = [],
  ) => {
    const conditions = { condition, rules: [{ field: 1, operator, value: wanted }, ...others] };
    const field = { name: '2', html_options: { conditions: { action: 'show', conditions } } };
    // The stub gives the same value for each field number, so the rules alone make the difference.
    return service.checkVisibilityByConditions(field, { getValue: () => value }).isVisible;
  };
  const isTen = [{ field: 1, operator: 'equal', value: 10 }];
  expect([outcomeOf('10', 'equal', 1), outcomeOf('2', 'equal', 1), outcomeOf('', 'equal', '')]).toEqual([
    true,
    false,
    true,
  ]);
  expect([outcomeOf('10', 'not_equal', 1), outcomeOf('', 'not_equal', 1)]).toEqual([false, true]);
  expect([outcomeOf('', 'is_empty', ''), outcomeOf('', 'is_not_empty', '')]).toEqual([true, false]);
  // "1" contains "1" but not "10": one rule is met and one isn't, which fails under AND and passes
  // under OR.
  expect([outcomeOf('1', 'equal', 1, 'AND', isTen), outcomeOf('1', 'equal', 1, 'OR', isTen)]).toEqual([false, true]);
  // An unknown operator and an unknown join both count as met, so "show" leaves the field visible.
  expect([outcomeOf('1', 'like', 5), outcomeOf('1', 'equal', 5, 'XOR')]).toEqual([true, true]);
  expect(logged.warn).toHaveBeenCalledWith('DynamicFormField', 'Unsupported rule operator: like');
});
