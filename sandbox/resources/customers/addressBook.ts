/*
 * Keeps a customer's delivery and invoice addresses, which share one array and differ by their
 * type. The same routes are registered for both types in a loop, with the type fixed by the path.
 * `fieldsOf` turns the request into stored fields, `addressOf` finds the address or fails, and
 * `settled` ends each creation and edit by taking the default mark from the others.
 */
import { fail } from '../../http';
import type { Call, Routes } from '../../http';
import { flag, oneOf, optional, text } from '../../shapes';
import { addressRecord } from '../../views/address';
import type { Customer, CustomerAddress } from '../../world';

const BOOK = 'customers/addresses';
const PERSONS = ':persons{private-persons|companies}';
/**
 * Words of the path and the types stored for them. The keys are plural, so the relations route
 * adds an "s": "billing" becomes "billings" and gives "invoice".
 */
const RELATIONS = { transports: 'shipment', billings: 'invoice' } as const;
const LIMITS = { shipment: 'transport_address_limit', invoice: 'billing_address_limit' };

/** The addresses that a customer keeps for deliveries and invoices. */
export function addressBook({ get, post, put, delete: remove }: Routes): void {
  get(BOOK, ({ owner }) => owner.addresses.map((address) => addressRecord(address, owner)));
  get(`${BOOK}/:id{\\d+}`, (call) => addressRecord(addressOf(call), call.owner));

  for (const [relation, type] of Object.entries(RELATIONS)) {
    put(`${BOOK}/${relation}/${PERSONS}`, (call) => {
      const { owner, world } = call;
      const count = owner.addresses.filter((address) => address.type === type).length;
      // The limit holds for each type apart. With a limit of 3, the fourth address is refused, and
      // a missing setting counts as 0, which allows none.
      if (count >= Number(world.controlValues[LIMITS[type]] ?? 0)) fail(400, 'Osiągnięto limit adresów');
      const fields = fieldsOf(call);
      // The first address of a type becomes the default unless the request says otherwise. Ids
      // come from a counter for the whole world, raised before use.
      const address = { ...fields, default: fields.default ?? count === 0, id: (world.lastId += 1), type };
      owner.addresses.push(address);
      return settled(owner, address);
    });
    // The type goes along so that the id of an invoice address under the delivery path ends in a
    // 404.
    post(`${BOOK}/${relation}/${PERSONS}/:id{\\d+}`, (call) => change(call, addressOf(call, type)));
    remove(`${BOOK}/${relation}/${PERSONS}/:id{\\d+}`, (call) => {
      const { addresses } = call.owner;
      // `addressOf` throws for an unknown id before `splice` runs. Otherwise `indexOf` would give
      // -1 and the last address would be removed.
      addresses.splice(addresses.indexOf(addressOf(call, type)), 1);
    });
  }
  /** The account's own address is the default one for deliveries. */
  post(`${BOOK}/accounts/${PERSONS}/:id{\\d+}`, (call) => change(call, addressOf(call, 'shipment')));

  post(`${BOOK}/:id{\\d+}/relations`, (call) => {
    const { relation_type } = call.body({ relation_type: oneOf('transport', 'billing') });
    // An address that changes its type gives up the default mark, so it can't become a second
    // default among its new kind.
    const address = Object.assign(addressOf(call), { type: RELATIONS[`${relation_type}s`], default: false });
    return addressRecord(address, call.owner);
  });
}

function addressOf({ owner, params }: Call, type?: CustomerAddress['type']): CustomerAddress {
  const address = owner.addresses.find(({ id }) => id === Number(params.id));
  return address && (!type || address.type === type) ? address : fail(404, 'Nie ma takiego adresu');
}

function change(call: Call, address: CustomerAddress) {
  const fields = fieldsOf(call);
  // The last object wins in `Object.assign`. Without it, a left-out default would overwrite the
  // stored one with undefined.
  return settled(call.owner, Object.assign(address, fields, { default: fields.default ?? address.default }));
}

/** There is one default address of each kind. */
function settled(owner: Customer, address: CustomerAddress) {
  for (const other of owner.addresses) {
    // Marks are only taken away, and only when the saved address is a default, so a type may also
    // end up with no default at all.
    if (address.default && other !== address && other.type === address.type) other.default = false;
  }
  return addressRecord(address, owner);
}

function fieldsOf(call: Call) {
  const isCompany = call.params.persons === 'companies';
  // A company may leave out the names of a person, which are then stored as empty texts; a private
  // person must give both.
  const name = isCompany ? optional(text) : text;
  const company = isCompany ? call.body({ company: text, nip: optional(text) }) : undefined;
  const { first_name, last_name, house_number, apartment_number, address_name, ...rest } = call.body({
    first_name: name,
    last_name: name,
    street: text,
    house_number: text,
    apartment_number: optional(text),
    postcode: text,
    city: text,
    country: optional(text),
    phone_prefix: optional(text),
    phone: text,
    email: optional(text),
    address_name: optional(text),
    default: optional(flag),
  });
  // Only fields whose stored names differ are listed; street, postcode, city and the others pass
  // through `rest`. For a private person `company` stays undefined.
  return {
    ...rest,
    firstname: first_name ?? '',
    lastname: last_name ?? '',
    house: house_number,
    flat: apartment_number,
    label: address_name,
    company: company && { name: company.company, nip: company.nip ?? '' },
  };
}
