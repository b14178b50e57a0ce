/** Long names, such as "Cart:CartService.state", break after their signs. */
export const breakable = (text: string) => text.replace(/[:./]/g, '$&\u200b');
