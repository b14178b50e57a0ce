/*
 * Answers with lowest prices, and lists, takes in and counts votes on opinions kept in the world.
 * Callers name products by erp id, which the catalogue turns into the product_id that offers are
 * found by. A new opinion goes through its checks in order, is stored, and its id is then handed
 * to a job on the sandbox's clock. Both lists of opinions read their paging in the same way.
 */
import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { addOpinion, featuresOf, OPINION_CONSENTS, publishedOpinions, voteOn } from '../../model/catalogue/opinions';
import { priceOf } from '../../model/catalogue/price';
import { hex } from '../../rng';
import { list, mapOf, number, oneOf, optional, text, whole } from '../../shapes';
import { opinionPage, opinionRecord, opinionsRecord, sortOpinions } from '../../views/opinion';
import { drawCaptcha } from './forms';

/** How long the fields of an opinion may be. */
const LENGTHS = { author_nick: [3, 255], title: [3, 255], content: [2, 2000] } as const;
const BANNED = /cenzura/i;

/** The apps behind the gateway: lowest prices and opinions. */
export function gateway({ get, post, put }: Routes): void {
  get('/_app/omnibus/api/price_metrics/omnibus_metrics', (call) => {
    const { productByErp, mainOffer } = catalogueOf(call.world);
    // An identifier without a main offer yields an empty list, which flatMap drops. The answer can
    // therefore be shorter than the question, and each entry repeats its identifier for matching.
    return call.queries('productIdentifier[]').flatMap((productIdentifier) => {
      const offer = mainOffer(productByErp(productIdentifier)?.product_id ?? 0);
      return offer ? { productIdentifier, gross: priceOf(call.world, offer, call.viewer).lowest30 } : [];
    });
  });

  get('/_app/opinion/opinions/object/aggregated-data', (call) => {
    // The set keeps a repeated id from counting its opinions twice: "7,7,9" collects those of 7
    // once. The first id also stands for the whole group in the record below.
    const products = new Set(call.query('objectId[in]')?.split(','));
    const opinions = [...products].flatMap((erpId) => publishedOpinions(call.world, erpId));
    return opinionsRecord(call.world, [...products][0] ?? '', opinions, {
      ...pagingOf(call),
      flag: call.query('flag'),
      sort: call.query('sort'),
    });
  });

  get('/_app/opinion/opinions/author/:id{\\d+}', (call) => {
    const author = Number(call.params.id);
    const opinions = Object.values(call.world.opinions).filter(
      // Only the author sees those that the staff hasn't read yet.
      ({ customer, status }) => customer === author && (status === 'accepted' || call.customer?.id === author),
    );
    return opinionPage(call.world, sortOpinions(opinions), pagingOf(call));
  });

  post('/_app/opinion/opinions', (call) => {
    const form = call.body({
      object_id: text,
      author_nick: text,
      title: text,
      content: text,
      ratings: mapOf(whole(1, 5)),
    });
    // Read apart from the form, because what is in the form is spread into the stored opinion
    // further down, and the consents are only checked.
    const { accepted_consents: accepted = [] } = call.body({ accepted_consents: optional(list(number)) });
    // Gathers the errors of all three fields, so that the app can mark them together. A field
    // reports one at most, and a banned word goes before a wrong length. Spaces at the ends don't
    // count: a title of " ab " has length 2, below its minimum of 3.
    const fields = Object.entries(LENGTHS).flatMap(([field, [min, max]]) => {
      const value = form[field as keyof typeof LENGTHS].trim();
      if (BANNED.test(value)) return { fields: field, code: 'domain.create_opinion.field_contains_banned_word' };
      const { length } = value;
      return length < min || length > max
        ? { fields: field, code: 'global.value_length_range', parameters: { min, max } }
        : [];
    });
    if (fields.length > 0) fail(422, { fields });
    if (!catalogueOf(call.world).productByErp(form.object_id)) fail(404, `There is no product "${form.object_id}"`);
    // The shape above has already refused ratings outside 1 to 5, so a falsy one can only be
    // missing. Every feature of the product needs its rating.
    if (featuresOf(call.world, form.object_id).some(({ id }) => !form.ratings[id])) {
      fail(422, { fields: [{ fields: 'ratings', code: 'global.invalid_value' }] });
    }
    // Optional consents may be left out; one missing required consent refuses the opinion.
    if (OPINION_CONSENTS.some(({ id, required }) => required && !accepted.includes(id))) {
      fail(422, { fields: [{ fields: 'accepted_consents', code: 'global.invalid_value' }] });
    }

    const { author_nick: nick, ...opinion } = form;
    const added = addOpinion(call.world, call.sandbox.clock.now(), {
      ...opinion,
      nick,
      // The author_id of the body could be anybody's.
      customer: call.customer?.id ?? null,
    });
    // The job knows the opinion only by its id, as text. As long as the status isn't "accepted",
    // the author's list above shows the opinion to its author alone.
    call.sandbox.clock.schedule('1h', 'accept-opinion', String(added.id));
    return opinionRecord(call.world, added);
  });

  post('/_app/opinion/captcha', ({ world }) => {
    const id = hex(world.rng, 5).toUpperCase();
    // Base64, because the # of the drawing's colours would otherwise end the data URL and begin a
    // fragment.
    return { id, value: `data:image/svg+xml;base64,${Buffer.from(drawCaptcha([...id])).toString('base64')}` };
  });

  put('/_app/opinion/votes/:id{\\d+}', (call) => {
    const { vote } = call.body({ vote: oneOf('vote_yes', 'vote_no') });
    const opinion = found(call.world.opinions, call.params.id);
    // A signed-in customer votes under the customer id, a guest under the id of the access, so the
    // voter's key changes on signing in.
    voteOn(opinion, call.customer ? String(call.customer.id) : call.access?.id, vote);
    return { id: opinion.id, vote, parent_type: 'opinion' };
  });
}

function pagingOf(call: Call) {
  // A missing, unreadable or zero value falls back to page 1 and 10 per page.
  return { page: Number(call.query('page')) || 1, perPage: Number(call.query('perPage')) || 10 };
}
