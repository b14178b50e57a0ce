/*
 * Serves the texts that forms ask customers to agree to, and keeps the answers in the customer's
 * `consents`, keyed by consent id. An id without an entry reads as not accepted. The routes that
 * write answers take their ids through `idsOf`, which refuses unknown ones before anything
 * changes.
 */
import { fail } from '../../http';
import type { Call, Routes } from '../../http';
import { CONSENTS, consentsAt, DATA_INFORMATION, setConsents } from '../../model/customers/consents';
import { list, number, text } from '../../shapes';

/** What forms ask their customers to agree to, and what each customer has answered. */
export function consents({ get, post, delete: remove }: Routes): void {
  get('consents', (call) =>
    consentsAt(call.filter({ place: text }).place).map(({ id, text: short, more, required = false }) => ({
      id,
      required,
      value: false,
      display_type: 1,
      content: short.replace(/<[^>]*>/g, ''),
      html_content: more ? `${short} ${more}` : short,
      html_short_content: more ? short : '',
    })),
  );

  get('consents/forms', (call) => {
    const { place } = call.filter({ place: text });
    // `hasOwn` keeps a place such as "toString" from matching what objects inherit. An unknown
    // place gives an empty list, not an error.
    return Object.hasOwn(DATA_INFORMATION, place) ? [{ id: 1, html_content: DATA_INFORMATION[place] }] : [];
  });

  get('consents/functionalities/:name', ({ owner, params: { name } }) => {
    const { id } = CONSENTS.find(({ functionality }) => functionality?.includes(name)) ?? fail(404, 'No such consent');
    return { consent_id: id, isAccepted: owner.consents[id] ?? false };
  });

  get('customers/consents', ({ owner }) =>
    CONSENTS.flatMap(({ id, text: content, functionality }) =>
      functionality ? { id, content, functionality, checked: owner.consents[id] ?? false } : [],
    ),
  );

  post('customers/consents', (call) => {
    const ids = idsOf(call);
    // This route replaces the whole set: after 1 and 2 were accepted, sending just 2 leaves 1
    // unanswered. The ids are read first, so a bad request doesn't wipe the old answers.
    call.owner.consents = {};
    setConsents(call.owner, ids, true);
  });
  post('customers/accept-consents', (call) => setConsents(call.owner, idsOf(call), true));
  remove('customers/unaccept-consents', (call) => setConsents(call.owner, idsOf(call), false));
}

function idsOf(call: Call): number[] {
  const { ids } = call.body({ ids: list(number) });
  // One unknown id refuses the whole list. An empty list passes.
  return ids.every((id) => CONSENTS.some((known) => known.id === id)) ? ids : fail(400, 'Nie znamy takiej zgody');
}
