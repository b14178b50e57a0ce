/*
 * Holds what the gift card forms need for validation: rule strings, and text keys that become
 * messages once a translation service is at hand.
 */
import type { TranslationService } from '@/framework/translation/TranslationService';

/**
 * Equal bounds mean exactly 20 digits, and two rules let a number that is too short read
 * differently from one that is too long.
 */
export const GIFT_CARD_NUMBER_RULES = 'required|numeric|min:20|max:20';
export const GIFT_CARD_PIN_RULES = 'required|numeric|min:4|max:4';

/** Text keys by rule. */
export const GIFT_CARD_NUMBER_MESSAGES = {
  required: 'Form.validation.messages.card_number.type',
  numeric: 'Form.validation.messages.card_number.numeric',
  min: 'Form.validation.messages.card_number.min',
  max: 'Form.validation.messages.card_number.max',
};

export const GIFT_CARD_PIN_MESSAGES = {
  required: 'Form.validation.messages.pin.type',
  numeric: 'Form.validation.messages.pin.numeric',
  min: 'Form.validation.messages.pin.min',
  max: 'Form.validation.messages.pin.max',
  confirmed: 'Form.validation.messages.pin.confirmed',
};

/**
 * Keeps the rule names as keys, so the result fits `messages` of `validateField`.
 */
export function translateMessages(texts: TranslationService, keys: Record<string, string>): Record<string, string> {
  return Object.fromEntries(Object.entries(keys).map(([rule, key]) => [rule, texts.translate(key)]));
}
