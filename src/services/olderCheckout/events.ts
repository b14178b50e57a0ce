/** The customer wants to change what the address book holds; the address step leads there. */
export class AddressBookMyDataLinkEvent {}
