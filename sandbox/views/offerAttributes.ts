import { itemGroupOf } from '../model/services/buyback';
import { catalogueOf } from '../model/catalogue/catalogue';
import { filterLink } from '../model/catalogue/filterLinks';
import { PLUS_BENEFITS } from '../model/services/services';
import { slug } from '../model/text';
import { isoTime } from '../model/time';
import { ATTRIBUTE_HINTS, VALUE_HINTS } from '../seed/attributeNotes';
import { specsOf } from '../seed/families';
import type { Product, World } from '../world';

/** The attributes by which customers choose, from the product's page to its tile. */
export function shownAttributes(world: World, product: Product) {
  const { filters } = world.categories[product.category]!;
  const all = Object.keys(product.attributes).map((code) => attributeRecord(world, product, code));
  const leading = all.filter(({ original_name }) => original_name !== 'producent' && filters.includes(original_name));
  return { all, leading };
}

function attributeRecord(world: World, product: Product, code: string) {
  const { id, name, values: ids } = world.attributes[code]!;
  const category = world.categories[product.category]!;
  const isFilter = category.filters.includes(code);
  const values = product.attributes[code]!;
  return {
    ...plainAttribute(id, code, name, values),
    is_hint_long: code in ATTRIBUTE_HINTS,
    extended_values: values.map((value) => ({
      id: ids[value],
      name: value,
      hint: VALUE_HINTS[code]?.[value] ?? null,
      image: null,
      slug: slug(value),
      filter_link: isFilter ? filterLink(category, code, value) : null,
      settings: [],
    })),
  };
}

/** Sections as the page lists them; what every product has comes last. */
export function specification(world: World, product: Product) {
  const { all } = shownAttributes(world, product);
  const specs = specsOf[product.family]!;
  const sectionOf = (name: string) => specs.find((spec) => spec.name === name)?.section ?? 'Informacje ogólne';
  const names = [...new Set([...specs.map(({ section }) => section), 'Informacje ogólne'])];
  return names
    .map((name) => ({ name, attributes: all.filter((attribute) => sectionOf(attribute.name) === name) }))
    .filter(({ attributes }) => attributes.length > 0);
}

/** What devices that may come without a charger have to say about it. */
const CHARGERS: Record<string, Record<string, string>> = {
  smartfony: {
    charger_included: 'Nie',
    minimum_charging_power_wat: '10',
    maximum_charging_power_wat: '45',
    power_delivery_protocol_support: 'Tak',
  },
  smartwatche: { charger_included: 'Nie', minimum_charging_power_wat: '5', maximum_charging_power_wat: 'Brak danych' },
  tablety: { charger_included: 'Tak' },
};

/** The pictures of a view from all sides, by their angles. */
function turnsOf({ product_id }: Product): string[] {
  return Array.from({ length: 12 }, (_, index) => `turns/${product_id}/${index * 30}.svg`);
}

/** What the app's own rules read: indexes, kinds of product, the energy label. */
export function systemAttributes(world: World, product: Product) {
  const { producer, traits = {}, attributes, set_items: items } = product;
  const [kind, details] = product.name.split(product.model);
  const [energy] = attributes.klasa_energetyczna ?? [];
  const isNewScale = energy !== undefined && /^[A-G]$/.test(energy);
  const original = traits.outlet && world.products[traits.outlet.of];
  const values: Record<string, string | string[] | false | undefined> = {
    erp_id: product.erp_id,
    pre_index: product.pre_index,
    primary_index: original?.pre_index,
    ean: product.ean,
    product_set_ean: items && product.ean,
    producer,
    brand: producer,
    display_name: details === undefined ? product.name : `${kind}${product.model}`,
    model: product.model,
    additional_text: details?.trim(),
    product_group: traits.outlet ? 'OUTLET' : world.categories[product.category]!.name,
    outlet_description: traits.outlet?.description,
    preorder_type: traits.preorder ? 'rzeczywisty' : undefined,
    first_show_date: isoTime(product.first_shown).slice(0, 10),
    vat: '23',
    sent_by_email: traits.electronic && 'Tak',
    energy_label_new: isNewScale && energy,
    Klasa_energetyczna_global: !isNewScale && energy,
    energy_label_photo: energy && `labels/${product.product_id}.svg`,
    'karta towarowa': energy && `files/${product.product_id}/karta`,
    instrukcja_obslugi: !traits.electronic && `files/${product.product_id}/instrukcja`,
    movie_link_json: product.pictures > 4 && String(product.product_id),
    full_producer_or_importer_name: world.producers[producer]?.address,
    'Znak CE': !traits.electronic && 'Tak',
    gwarancja_osfiz: attributes.gwarancja,
    'Gwarancja dla firmy': '1 rok',
    FoxwayItemGroup: itemGroupOf(product),
    gallery_360_json: product.family === 'czajniki' && JSON.stringify([turnsOf(product)]),
    pim_type: traits.gift_card === 'newer' && 'zunt',
    show_post_description: traits.bulky && '1',
    // What the staff is paid for selling it.
    points: traits.bulky && '40',
    GSPREMIA: traits.bulky && '15',
    ...CHARGERS[product.family],
    global_variant_slug: product.group,
    in_product_set_item: items?.map(({ product_id }) => String(product_id)),
    set_indexes: items?.map(({ product_id }) => world.products[product_id]!.erp_id),
    marketplace_product:
      catalogueOf(world)
        .offersOf(product.product_id)
        .every(({ seller }) => seller !== '0') && 'Tak',
  };
  return Object.entries(values).flatMap(([code, value], index) =>
    value ? plainAttribute(900 + index, code, code, [value].flat()) : [],
  );
}

/** Attributes that no category sorts by: what the shop promises. */
export function unassignedAttributes({ traits }: Product) {
  if (traits?.plus_months) {
    const period = `${traits.plus_months} mies.`;
    return [
      plainAttribute(952, 'konto_korzysci', 'konto_korzysci', ['TAK', ...PLUS_BENEFITS]),
      plainAttribute(953, 'okres', 'okres', [period]),
    ];
  }
  if (traits?.electronic) return [];
  const promise = traits?.bulky ? 'Odbierzemy stary sprzęt' : '30 dni na zwrot';
  return [plainAttribute(951, 'usp_1', 'usp_1', [promise])];
}

export function plainAttribute(id: number, code: string, name: string, values: string[]) {
  return {
    id,
    name,
    original_name: code,
    is_hint_long: false,
    validation_type: 'text',
    hint_icon: null,
    slug: slug(name),
    values,
    extended_values: values.map((value) => ({ id: 0, name: value, hint: null, filter_link: null }) as object),
  };
}
