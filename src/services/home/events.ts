/** The first products of the home page can be tapped, or it has none. */
export class HomeProductsShownEvent {}
