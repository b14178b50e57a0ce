/** The text of the button under a cart service's description; a wrap that is chosen already has none. */
export function lineButtonKey(isGiftWrap: boolean, isInCart: boolean): string | null {
  if (isGiftWrap) return isInCart ? null : 'Product.Show.Services.Tpsp.Selected';
  return isInCart ? 'Checkout.Product.Service.Remove' : 'Checkout.Product.Service.Save';
}
