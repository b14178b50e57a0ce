/** By which analytics knows the products that are bought again. */
export const BUY_AGAIN_LIST = 'KK - modal Kup ponownie';
