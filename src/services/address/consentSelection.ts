import { ConsentItemType } from '@/services/content/enums';
import type { CartConsent } from './contract/records';

const isOfType = (type: ConsentItemType) => (consent: CartConsent) =>
  consent.html_options.consent_display_type === type;
const isText = isOfType(ConsentItemType.TEXT);

export const isConsentGroup = isOfType(ConsentItemType.GROUP);

export function textConsentsOf(consents: readonly CartConsent[]): CartConsent[] {
  return consents.filter(isText);
}

/** The consents that can be ticked. The platform sends the ones before the first group in reverse. */
export function actionConsentsOf(consents: readonly CartConsent[]): CartConsent[] {
  const actions = consents.filter((consent) => !isText(consent));
  const group = actions.findIndex(isConsentGroup);
  const reversed = group < 0 ? actions.length : group;
  return [...actions.slice(0, reversed).reverse(), ...actions.slice(reversed)];
}

/** The selection of what is given already. */
export function presetSelection(consents: readonly CartConsent[]): number[] {
  return consents.flatMap(({ value }) => value?.slice(0, 1) ?? []);
}

/** Everything ticked, or nothing; the texts count as accepted either way. */
export function bulkSelection(consents: readonly CartConsent[], isAll: boolean): number[] {
  const ticked = isAll ? actionConsentsOf(consents).map(({ html_options }) => html_options.consent_id) : [];
  return [...ticked, ...presetSelection(textConsentsOf(consents))];
}
