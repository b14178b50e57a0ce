/** The platform's shops; this one is the fourth. */
export const WEBSITES = [{ id: 4, name: 'Quendrix', currency: 'PLN', lang_code: 'pl' }];

/** Where the shop delivers to, with the forms of postcodes and tax numbers. */
export const COUNTRIES = [
  country('at', 'Austria', '\\d{4}', 'ATU\\d{8}'),
  country('cz', 'Czechy', '\\d{3} ?\\d{2}', 'CZ\\d{8,10}'),
  country('de', 'Niemcy', '\\d{5}', 'DE\\d{9}'),
  country('lt', 'Litwa', '(LT-)?\\d{5}', 'LT(\\d{9}|\\d{12})'),
  country('pl', 'Polska', '\\d{2}-\\d{3}', '\\d{10}'),
  country('sk', 'Słowacja', '\\d{3} ?\\d{2}', 'SK\\d{10}'),
];

function country(iso_name: string, name: string, postcode: string, taxNumber: string) {
  return {
    iso_name: iso_name.toUpperCase(),
    name,
    postcode_validation: [`^${postcode}$`],
    tax_validation: [`^${taxNumber}$`],
  };
}
