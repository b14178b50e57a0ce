// Where the products are kept that pages are described with.

export const COMPARED_PRODUCTS = 'gaComparatorProductIds';
export const WISH_LIST_PRODUCTS = 'gaWishListProductsSku';
