/** As the promotion engine takes it: a currency is an object there. */
export const promotionSubjectText = (subject: unknown): string =>
  JSON.stringify(
    subject,
    (name, value: unknown) => (name === 'currency' && typeof value === 'string' ? { code: value } : value),
    2,
  );
