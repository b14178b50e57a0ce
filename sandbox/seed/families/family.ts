/**
 * A family is one row of the catalogue: what the products of a category have in common. The generator draws
 * models from it. A model has a class from basic to best, which its attributes and its price follow, so that
 * an expensive product is also the better one.
 */
export interface Family {
  /** Slug of its category, and the family's key. */
  key: string;
  /** What the product's name begins with. */
  noun: string;
  /** Key of the drawing in `draw/outlines`. */
  outline: string;
  /** How many of 600 products. `exactly` keeps the number at any size of the shop. */
  share: number;
  exactly?: boolean;
  /** "Halcra/Neo" makes only that series, a plain name any of `series`. */
  producers: string;
  series: string;
  /** "#" is a digit, "^" the class from 1 to 9, "@" a capital letter, "{Name}" the number in an attribute. */
  code: string;
  /** In złoty, from the basic to the best model. */
  price: [number, number];
  /** Keys of `draw/colours.ts`; a repeated one is more frequent. */
  colours: string;
  /** Width, height and depth in centimetres; weight in kilograms. */
  size: [number, number, number];
  weight: number;
  /** What follows the model in the name: "{Pojemność} {Rodzaj:a}", ":a" in small letters, ":0" only the number. */
  title: string;
  /** The whole name, when it isn't noun, producer, series, code and title. */
  name?: string;
  /**
   * Sections ("# Pranie") of attributes, one a line: "* Ładowność [kg] < 6 | 7 | 8". A star makes it a filter;
   * "<" orders its values from basic to best, "=" takes any; the unit in brackets follows each value.
   */
  specs: string;
  /** Heading, text and, when only some products have it, the attribute that must not be "Nie". */
  story: [string, string, string?][];
  /** Sentences of satisfied and of disappointed customers. */
  liked: string[];
  disliked: string[];
  /** One model comes in several colours, and in several values of this attribute, each for this many złoty more. */
  variants?: { colours: number; by?: [attribute: string, step: number] };
  /** The noun isn't masculine: its colour reads "czarne". */
  isPlural?: boolean;
  /** A card or a box with something printed on it: colour, size and warranty tell nothing about it. */
  isPrinted?: boolean;
  /** No parcel lockers; carried by two. */
  bulky?: boolean;
}

export interface Spec {
  section: string;
  name: string;
  unit: string;
  values: string[];
  isRanked: boolean;
  isFilter: boolean;
}

/** Written against the number: 55", 45%. */
const TIGHT_UNITS = ['"', '%', '°'];

const LINE = /^(\* )?(.+?)(?: \[(.+?)\])? ([<=]) (.+)$/;

export function parseSpecs(specs: string): Spec[] {
  const parsed: Spec[] = [];
  let section = '';
  for (const line of specs.split('\n').map((text) => text.trim())) {
    if (line.startsWith('# ')) section = line.slice(2);
    else if (line) {
      const match = LINE.exec(line);
      if (!match) throw new Error(`Can't read the attribute line "${line}".`);
      const [, star, name, unit = '', order, values] = match as unknown as string[];
      parsed.push({
        section,
        name: name!,
        unit,
        values: values!
          .split(' | ')
          .map((value) => (unit ? value + (TIGHT_UNITS.includes(unit) ? '' : ' ') + unit : value)),
        isRanked: order === '<',
        isFilter: Boolean(star),
      });
    }
  }
  return parsed;
}
