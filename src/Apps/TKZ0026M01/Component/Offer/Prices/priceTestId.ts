/** How automated tests know a price: "oldPrice" anywhere, "accessoryOldPrice" among those of an accessory. */
export const priceTestId = (owner: string, price: string): string =>
  owner ? owner + price.charAt(0).toUpperCase() + price.slice(1) : price;
