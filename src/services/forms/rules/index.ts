import { addressRules } from './addressRules';
import { codeRules } from './codeRules';
import { contactRules } from './contactRules';
import { generalRules } from './generalRules';
import { paymentRules } from './paymentRules';

/**
 * Tells whether the text passes. A control's other values come as text too: a chosen option as its
 * value, a ticked box as "true". Parameters are texts unless the form wrote its rules as a map.
 */
export type Rule = (text: string, ...parameters: any[]) => boolean;

/** The rules that forms know from the start, by the names that rule strings use. */
export const coreRules: Record<string, Rule> = {
  ...generalRules,
  ...contactRules,
  ...addressRules,
  ...paymentRules,
  ...codeRules,
};
