// Small tables and helpers that screens of several areas share.

export enum YesNoOption {
  YES = 'YES',
  NO = 'NO',
}

export enum EReturnsOrderType {
  LOGGED_USER = 'logged_user',
  GUEST_USER = 'guest_user',
}

export enum ETabsName {
  ADD_RETURN = 'ADD_RETURN',
  ADDED_RETURNS = 'ADDED_RETURNS',
}

export enum ActivationAlertType {
  MAIN = 'main',
  REMINDER = 'reminder',
}

export enum WarrantyPaymentType {
  ONE_TIME = 'one_time',
  INSTALLMENT = 'installment',
}

export enum WarrantyClientType {
  PERSON = 'person',
  COMPANY = 'company',
}

export enum WarrantyPeriodCode {
  /** No period applies. */
  NO_CODE = 'no_code',
}

/** An advantage counts as ticked when it is "Tak" or "TAK desktop". */
export enum WarrantyAdvantageValue {
  YES = 'Tak',
  YES_MOBILE = 'TAK mobile',
  YES_DESKTOP = 'TAK desktop',
  NO = 'Nie',
}

export enum WarrantyGroupName {
  NO_ADDITIONAL_PROTECTION = 'Bez dodatkowej ochrony',
}

export enum WarrantyServiceType {
  WARRANTY = 'warranty',
}

export enum SellerPolicyLinkType {
  COMPLAINTS = 'Complaints',
  RETURNS = 'Returns',
}

/** The page that a seller's link ending is put after, and the last part of its title's key. */
export const SellerPolicyLinks: Record<SellerPolicyLinkType, { path: string; translationKey: string }> = {
  [SellerPolicyLinkType.COMPLAINTS]: { path: '/reklamacja/zglos-reklamacje/', translationKey: 'Complaints' },
  [SellerPolicyLinkType.RETURNS]: { path: '/zwroty/zglos-zwrot/', translationKey: 'Returns' },
};

export const CategoryFilterBlocks = ['PRICE_RANGE', 'FILTERS', 'FILTERS_ACTIVE'] as const;

export const InputPatterns = {
  resetPasswordUrl: /^(\/reset\/)?[-a-zA-Z0-9?._\\+~#=]{1,256}/,
  city: /^[A-Za-zżźćńółęąśŻŹĆĄŚĘŁÓŃ]{3}/,
  postcode: /^\d{2}-/,
  dateDDMMYYYY: /\d{2}[.-]\d{2}[.-]\d{4}/,
};

export function warrantyImagePath(path: string): string {
  if (!path) return '';
  const relative = path.replace(/^\//, '');
  return /^files\/\d+\//i.test(relative) ? `/products/${relative}` : `/${relative}`;
}

/** The first object, depth first, whose own property `key` is `value`. */
export function findObjectWithProperty(tree: unknown, key: string, value: unknown): object | undefined {
  if (typeof tree !== 'object' || tree === null) return undefined;
  if (Object.hasOwn(tree, key) && (tree as Record<string, unknown>)[key] === value) return tree;
  for (const child of Object.values(tree)) {
    const found = findObjectWithProperty(child, key, value);
    if (found) return found;
  }
  return undefined;
}
