import { readQuery } from '../../gql';
import type { Selection } from '../../gql';
import type { Routes } from '../../http';
import { htmlIn, nameIn } from '../../model/hostileText';
import { PASTED_POLICY } from '../../seed/pastedTexts';
import { list, object, text } from '../../shapes';
import type { Seller, World } from '../../world';

/** Who the sellers of the marketplace are. The retailer isn't one of them. */
export function sellers({ get }: Routes): void {
  get('graphql/marketplace/query', (call) => {
    const { args, fields } = readQuery(call.query('query') ?? '').seller ?? { args: {}, fields: {} };
    const { ids } = object({ ids: list(text) })(args, 'seller');
    const found = Object.values(call.world.sellers).filter(
      ({ identifier }) => identifier !== '0' && ids.includes(identifier),
    );
    return { data: { seller: found.map((seller) => selected(sellerRecord(call.world, seller), fields)) } };
  });
}

function sellerRecord(world: World, seller: Seller) {
  const { identifier, name, company, link, phone, email, address, nip, free_shipping_from } = seller;
  const [, street1, zipCode, city] = /^(?:ul\. )?(.*), (\d\d-\d{3}) (.*)$/.exec(address) ?? [];
  const office = { street1, street2: null, zipCode, city, state: null, countryIsoCode: 'PL' };
  return {
    sellerId: Number(identifier),
    name,
    companyName: company,
    slug: link.split('/').at(-1),
    returnWindow: 14,
    contact: { phone, phoneSecondary: null, email, website: null },
    address: office,
    returnAddress: { ...office, street2: '(magazyn zwrotów)' },
    returnData: {
      cost: free_shipping_from ? 'Zwrot jest bezpłatny.' : 'Przesyłkę zwrotną opłaca kupujący.',
      policy: nameIn(
        world,
        'Odeślij produkt w całości, z dowodem zakupu.\nPieniądze oddamy w ciągu 14 dni tą samą drogą, którą przyszły.',
      ),
    },
    complaintAddress: office,
    complaintData: {
      policy: htmlIn(
        world,
        `<p>Wadę zgłosisz w ciągu <strong>2 lat</strong> od zakupu.</p><p>Napisz na <a href="mailto:${email}">${email}</a>, a zamówimy kuriera.</p>${PASTED_POLICY}`,
      ),
    },
    attributes: [
      { name: 'tax-number', value: nip },
      { name: 'krs', value: `000042${identifier}` },
      { name: 'bdo', value: `00007${identifier}` },
    ],
  };
}

/** Unlike offers, sellers keep the names of the query. */
function selected(record: object, fields: Selection): object {
  return Object.fromEntries(Object.entries(record).filter(([name]) => name in fields));
}
