/** The global ones are for `match` and `replace`: with `test` they would go on where they last stopped. */
export const sharedPatterns = {
  digitals: /\d/g,
  digitalsWithoutSigns: /[0-9]/g,
  whitespaces: /\s/g,
  /** Looser than the rule "email". */
  email:
    /^(?:[^<>()[\]\\.,;:@"\s]+(?:\.[^<>()[\]\\.,;:@"\s]+)*|".+")@(?:\[(?:\d{1,3}\.){3}\d{1,3}\]|(?:[a-zA-Z\d-]+\.)+[a-zA-Z]{2,})$/,
  /** What a pasted phone number loses: the country's prefix, anything in brackets, and all that is no digit. */
  phonePaste: /(^00\d\d)|(\(([^)]+)\))|(^\+\d\d)|([^0-9])/gm,
} as const;
