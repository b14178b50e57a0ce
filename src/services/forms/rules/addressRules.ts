/*
 * Checks names and addresses mostly by listing the characters allowed, and postcodes and tax
 * numbers by their form.
 */
import { isValidNip } from '../isValidNip';

const POLISH = 'ąćęłńóśźżĄĆĘŁŃÓŚŹŻ';
/** Every letter of Western Europe but "Ð" and "þ" */
const WESTERN = 'À-ÏÑ-ÖØ-ßà-öø-ýÿ';

const POSTCODE = /^[0-9]{2}-[0-9]{3}$/;
const NAME = /^[^\d:;!@#$%^&*()+=`,.<>{}[\]?~|/\\]+$/;

/**
 * The pattern is built once per rule. The characters go into a class as they are, so a hyphen must
 * be escaped or stand last.
 */
const made = (characters: string) => {
  const pattern = new RegExp(`^[${characters}]*$`);
  return (text: string) => pattern.test(text);
};

export const isPolishPostcode = (text: string) => POSTCODE.test(text);
const isPostcode = (text: string) => isPolishPostcode(text.replace(/\s/g, ''));

/** Names, streets, towns and the numbers of companies. */
export const addressRules = {
  name: (text: string) => NAME.test(text),
  surname: (text: string) => NAME.test(text),
  illegal_chars: made(`a-zA-Z${POLISH}\\s/&-`),
  illegal_street_chars: made(`a-zA-Z${POLISH}\\d\\s'"/\\\\.,\\-–—‐−`),
  illegal_house_number_chars: made(`a-zA-Z${POLISH}\\d\\s/\\\\.-`),
  illegal_double_chars: (text: string) => !/&&|\/\/|--/.test(text),
  city: made(`a-zA-Z${POLISH}\\s-`),
  city_non_pl: made(`a-zA-Z${POLISH}ŠŽšž${WESTERN}\\s-`),

  postal: isPostcode,
  // The first six characters are the postcode: "00-950 Warszawa" gives "00-950".
  postalWithCity: (text: string) => isPostcode(text.slice(0, 6)),
  postal_non_pl: made('a-zA-Z\\d\\s-'),

  nip(text: string): boolean {
    const number = text.replace(/[\s-]/g, '');
    // Ten equal digits pass the checksum, as the weights add up to 45 and 45 % 11 is 1, so they
    // are refused separately.
    return isValidNip(number) && !/^(\d)\1{9}/.test(number);
  },
};
