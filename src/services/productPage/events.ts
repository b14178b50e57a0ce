/** A product page has asked for its offer by the product's identifier; page scripts read it from `ProductShowService.current`. */
export class ProductShowLoadedEvent {}

/** A link led to the product's film: the gallery opens it. */
export class DeepLinkProductVideoOpenEvent {
  productId = 0;
}

/** Closes the view of the product's menu that is open. */
export class CloseViewEvent {}
