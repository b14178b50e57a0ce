/** How every form with personal data shows its fields: most must be filled in, so those are the ones marked. */
export const FIELD_LOOK = { labelFloating: true, showRequiredAsterisk: true, noOptionalLabel: true };
