class ComparedProduct {
  productId!: number;
  productSKU!: string;
}

export class AddToCompareEvent extends ComparedProduct {
  showSnackbar = true;
}

export class RemoveFromCompareEvent extends ComparedProduct {}

export class CompareProductsClearedEvent {}

export class AddToCompareFailedEvent {}

/** A box of the grid has removed its product. */
export class ComparisonProductRemovedEvent {}

/** Asks the comparison over a product's page to close. */
export class ComparisonModalCloseEvent {}
