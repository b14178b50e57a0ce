type ValueOf<T> = T[keyof T];

export const RepurchaseAnswer = { YES: 0, NO: 1 } as const;

export const RepurchaseStep = {
  STEP_ONE: 'RepurchaseStepOne',
  STEP_TWO: 'RepurchaseStepTwo',
  STEP_THREE: 'RepurchaseStepThree',
} as const;
export type RepurchaseStep = ValueOf<typeof RepurchaseStep>;

export const RepurchaseBrand = { APPLE: 'apple' } as const;

export const RepurchaseDeviceType = { SMARTPHONE: 'smartfon', LAPTOP: 'laptop' } as const;
export type RepurchaseDeviceType = ValueOf<typeof RepurchaseDeviceType>;

/** By the partner's item group, which an offer names in its attribute "FoxwayItemGroup". */
export const RepurchaseDeviceTypeByItemGroup: ReadonlyMap<string, RepurchaseDeviceType> = new Map([
  ['1', RepurchaseDeviceType.SMARTPHONE],
  ['12', RepurchaseDeviceType.LAPTOP],
  ['54', RepurchaseDeviceType.LAPTOP],
  ['64', RepurchaseDeviceType.LAPTOP],
  ['66', RepurchaseDeviceType.LAPTOP],
]);

/** With a hyphen and the device type, the key of a saved quote in the user storage. */
export const VALUATION_STORAGE_KEY = 'repurchaseValuationId';

/** A brand of the partner's catalogue. Amounts are whole grosze. */
export interface RepurchaseDevice {
  id: number;
  name: string;
  models: RepurchaseDeviceModel[];
}

export interface RepurchaseDeviceModel {
  id: number;
  itemName: string;
  /** The most that is paid for it. */
  price?: number;
}

export interface RepurchaseQuestion {
  id: number;
  question: string;
  answers: RepurchaseQuestionAnswer[];
  infoCards: RepurchaseInfoCard[];
}

export interface RepurchaseQuestionAnswer {
  id: number;
  answer: string;
}

export interface RepurchaseInfoCard {
  id: number | string;
  /** HTML. */
  text: string;
}

/** Question id to answer id. */
export type RepurchaseAnswers = Record<number, number>;

export interface RepurchasePricePayload {
  modelId: number | null;
  answers: { questionId: number; answerIds: number[] }[];
}

/** The partner's quote. */
export interface RepurchaseSummary {
  model: { id: number; manufacturerId: number; itemGroupId: number; pictureUrl: string };
  /** Empty while the price is no quote, only the most that the model can fetch. */
  priceQuoteId: string;
  price: number;
}

export interface RepurchaseModelInfo {
  imageUrl: string;
  highestPrice: number;
}

export interface RepurchaseValuationData {
  productName?: string;
  pictureUrl?: string;
  valuation: number;
}

export interface RepurchaseHighestPriceEntry {
  itemGroupId: string;
  price: number;
}

export interface RepurchaseOption {
  label: string;
  value: string;
}
