/** An address was added to the customer's book or changed there. */
export class MyAccountAddressSavedEvent {}
