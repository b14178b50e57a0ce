export class MarketplaceComplaintSellerContactOpenEvent {}

/** The short form for a seller's order is about to open. */
export class MarketplaceComplaintTimeExceededOpenEvent {}
