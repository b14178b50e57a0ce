/*
 * Turns a submitted form into the label and named parameters under which it is reported. The
 * form's type picks a record, and each entry of the record says where its value comes from: one
 * field number, several to try in order, or a function of the whole form. `read` resolves the
 * three kinds, and everything ends in one flat object next to `formType`. A type without a record
 * gives null.
 */
import type { DynamicFormSendEvent } from '@/services/forms/events';

type Form = DynamicFormSendEvent['data'];
/** A field by its number, the first of several that has a value, or something worked out. */
type Source = number | number[] | ((form: Form) => unknown);

interface FormRecord {
  label: string;
  /** Stands behind the type's name in `formType`. */
  number: number;
  fields: Record<string, Source>;
}

const ALTERNATIVE_PICKUP_FORM = 109;

// prettier-ignore
const USED_EQUIPMENT_ALTERNATIVE: FormRecord = { label: 'used equipment alternative form', number: 109, fields: {
  lastname: 695, firstname: 693, phone: 697, nrZamowieniaWSklepieInternetowym: 701, rodzajSprzetu: 703,
  iloscSprzetuDoOdebrania: 705,
} };

/** By the form's type: which of its fields the recommendation service knows under which name. */
// prettier-ignore
const RECORDS: Record<string, FormRecord | undefined> = {
  odbior_zuzytego_sprzetu: { label: 'used equipment form', number: 107, fields: {
    email: 683, lastname: 679, firstname: 145, phone: 987, nrZamowieniaWSklepieInternetowym: 685, rodzajSprzetu: 687,
    iloscSprzetuDoOdebrania: 689,
  } },
  help_suggestionsandcomplaints: { label: 'suggestions and complaints form', number: 101, fields: {
    email: 957, temat: option(991), tresc: 959,
  } },
  help_orderprocessing: { label: 'order processing form', number: 103, fields: {
    email: 967, temat: option(985), numerZamowienia: 209, tresc: 271,
  } },
  complaint: { label: 'complaint form', number: 91, fields: {
    email: 36, lastname: 3, firstname: 1, address: complaintAddress, zipCode: [1113, 32, 71], city: 1123, phone: 34,
    numerZamowienia: 841, produktyPodlegajaceReklamacji: 843, numerSeryjny: 355,
    wyrazamZgodeNaNapraweOdplatnaUrzadzeniaDoKwoty: 1099, rodzajZgloszenia: option(63),
    opisStwierdzonejWadyProduktu: 195, wnioskowanaKwotaObnizonejCeny: 65, nazwaFirmy: 1101, dataWystapieniaWady: 381,
    nip: 1117,
  } },
  return_item: { label: 'return item form', number: 97, fields: {
    email: 91, lastname: 89, firstname: 87, phone: 93, nrZamowieniaWSklepieInternetowym: 949, nrRachunku: 255,
    powodOdstapienia: option(1178), przyczynaOdstapienia: 103,
  } },
  help_beforeorder: { label: 'help before order form', number: 95, fields: {
    email: 489, temat: option(653), tresc: 491,
  } },
  zglos_blad: { label: 'error report form', number: 99, fields: { email: 257, firstname: 259, opisBledu: 279 } },
};

/** Null for a type of form that isn't reported. */
export function formRecordOf(type: string, form: Form): { label: string; parameters: object } | null {
  // Two forms share this type and only the id tells them apart: id 109 is reported as
  // `odbior_zuzytego_sprzetu-109`, any other as `odbior_zuzytego_sprzetu-107`.
  const isAlternative = type === 'odbior_zuzytego_sprzetu' && form.id === ALTERNATIVE_PICKUP_FORM;
  const record = isAlternative ? USED_EQUIPMENT_ALTERNATIVE : RECORDS[type];
  if (!record) return null;
  const values = Object.entries(record.fields).map(([name, source]) => [name, read(form, source)]);
  return { label: record.label, parameters: { formType: `${type}-${record.number}`, ...Object.fromEntries(values) } };
}

function read(form: Form, source: Source): unknown {
  if (typeof source === 'function') return source(form);
  if (typeof source === 'number') return getFormFieldValue(form, source);
  // Order matters, as the first truthy value wins. With `[1113, 32, 71]`, an empty 1113 and a
  // filled 32, the value of 32 is taken and 71 doesn't count. When none is filled the result is an
  // empty string.
  return source.map((number) => getFormFieldValue(form, number)).find(Boolean) ?? '';
}

function fieldOf({ formFields }: Form, number: number) {
  // Field names are the numbers as text, hence the conversion before the comparison.
  return formFields.find(({ name }) => name === String(number));
}

function getFormFieldValue(form: Form, number: number): unknown {
  // Only the first value of a field is taken. A number that the form doesn't have gives an empty
  // string, so its parameter is still present.
  return fieldOf(form, number) ? form.formDump[number]?.[0] : '';
}

/** The chosen option as "key (label)". */
function option(number: number): Source {
  return (form) => {
    const value = String(getFormFieldValue(form, number));
    // An entry is a pair of key and label, and the value may equal either. With the option `5:
    // 'Other'`, both "5" and "Other" give "5 (Other)"; a value that matches nothing gives an empty
    // string.
    const chosen = Object.entries(fieldOf(form, number)?.options ?? {}).find((entry) => entry.includes(value));
    return chosen ? `${chosen[0]} (${chosen[1]})` : '';
  };
}

/**
 * Parts "Polna", "12" and "4" give "Polna 12/4", and without the last one "Polna 12". Like
 * `option`, it must stay a hoisted function, because `RECORDS` above uses both while the module
 * loads.
 */
function complaintAddress(form: Form): string {
  const flat = read(form, [1111, 31, 69]);
  return `${read(form, [1119, 73, 58])} ${read(form, [1121, 77, 183])}${flat ? `/${flat}` : ''}`;
}
