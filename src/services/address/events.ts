/** The addresses of the checkout were made anew from the cart. */
export class MarketplaceAddressesReadyEvent {}

/** The menu of the address book's chosen entry. */
export class OpenAddressMenuEvent {
  isOpen = true;
}

/** The question whether the address book's chosen entry is to be deleted. */
export class OpenAddressRemoveEvent {
  isOpen = true;
}
