/*
 * Hands out the fields of the shop's contact forms and takes in the filled ones. A form is found
 * by its id and type, and what was sent is checked field by field and picture by picture. Errors
 * are collected under the field's name, so the customer sees them all at once; only a form without
 * errors is stored in the world, where a sandbox route can read it back.
 */
import { fail } from '../../http';
import type { Call, Routes } from '../../http';
import { fieldsIn } from '../../model/hostileText';
import { CONTACT_FORMS } from '../../model/shop/contactForms';
import type { ContactForm, FormField } from '../../model/shop/contactForms';
import { list, mapOf, number, object, optional, text } from '../../shapes';
import type { SentForm } from '../../world';

const FORM = 'contact-center/forms/:type/form/:id{\\d+}';

/** The forms by which customers write to the shop. */
export function contactForms({ get, put }: Routes): void {
  get(FORM, (call) => ({ method: 'POST', fields: fieldsIn(call.world, formOf(call).fields) }));

  /** Only the form with every field has one that depends on the platform: companies give their tax number. */
  get('contact-center/forms/verify/:type/:id{\\d+}', (call) => {
    const { isConsumer } = call.filter({ isConsumer: optional(text) });
    const fields = formOf(call).fields.filter(({ html_options }) => html_options.type === 'nip');
    // Only the exact text "0" shows the field; a missing `isConsumer` leaves it hidden.
    const updated_fields = fields.map(({ name }) => ({ id: Number(name), visible: isConsumer === '0' }));
    return { fields, updated_fields };
  });

  get('/_sandbox/forms', ({ world }) => world.sentForms);

  put(FORM, (call) => {
    const form = formOf(call);
    const sent: SentForm = {
      id: Number(call.params.id),
      ...call.body({
        values: list(object({ form_field_id: number, values: list(text) })),
        attachments: list(object({ filename: text, resource: text })),
        consents: list(text),
        displayed_consents: optional(list(number)),
      }),
      device: call.header('x-device-info') ?? '',
    };
    // The check reads `session.captcha`, so it must run before the code is deleted. The deletion
    // comes before the refusal, so a code is used up by a failed attempt as well.
    const errors = errorsOf(call, form, sent);
    delete call.session.captcha;
    if (Object.keys(errors).length) fail(400, errors);
    call.world.sentForms.push(sent);
    return { response_location: { location: form.location ?? null }, response_text: form.thanks };
  });
}

/**
 * The id alone is not enough: a form asked for under another type gives 404, as an unknown id
 * does.
 */
function formOf({ params }: Call): ContactForm {
  const form = CONTACT_FORMS[Number(params.id)];
  return form?.type === params.type ? form : fail(404, `There is no form ${params.id} of the type "${params.type}"`);
}

function errorsOf(call: Call, { fields }: ContactForm, sent: SentForm): Record<string, string> {
  // Keys the answers by field id and keeps the first value of each, or an empty text if there is
  // none. If an id is sent twice, the later entry wins.
  const answers = mapOf(text)(Object.fromEntries(sent.values.map((it) => [it.form_field_id, it.values[0] ?? ''])), '');
  const errors = fields.flatMap((field) => {
    const error = errorOf(call, field, answers[field.name], sent);
    return error ? [[field.name, error]] : [];
  });
  const contents = sent.attachments.map(({ resource }) => call.session.files[resource]);
  const pictures = contents.flatMap((content, index) => {
    // A picture is a twin if the same content stands earlier in the list. With contents A, B, A
    // the third has `indexOf` 0, less than 2, so the error goes to `attachments.2`.
    const isTwin = contents.indexOf(content) < index;
    if (content && !isTwin) return [];
    return [[`attachments.${index}`, isTwin ? 'To zdjęcie jest już w formularzu' : 'Nie mamy tego zdjęcia']];
  });
  return Object.fromEntries([...errors, ...pictures]) as Record<string, string>;
}

/**
 * Gives the message, or something falsy when the field is fine; the caller drops the falsy
 * results. The first rule that fails decides, so a field shows one message at a time.
 */
function errorOf({ session }: Call, field: FormField, value: string | undefined, { consents }: SentForm) {
  // A field with fields of its own is a group of consents and has no value to check. Only consents
  // with an odd display type can be missed: types 1 and 3 count, type 2 does not.
  if (field.fields) {
    const seen = field.fields.filter(({ html_options }) => Number(html_options.consent_display_type) % 2 === 1);
    const isMissing = seen.some((it) => it.required && !consents.includes(String(it.html_options.consent_id)));
    return isMissing && 'Bez tej zgody nie przyjmiemy formularza';
  }
  // The typed code is trimmed and put in capitals, so " ab1 " matches "AB1".
  if (field.type === 'captcha') return value?.trim().toUpperCase() !== session.captcha && 'To nie ten kod';
  if (field.required && !value) return 'Uzupełnij to pole';
  if (field.html_options.type === 'email' && !value?.includes('@')) return 'Podaj adres e-mail';
  return value?.includes('cenzura') && 'Nie przyjmujemy takich słów';
}
