const filterOf = (id: number, code: string, name: string, values: string[]) => ({
  id,
  code,
  name,
  filter_value: values.map((value, order) => ({ id: `${id}-${order}`, name: value, order })),
});

/** Shows the form of a search's filters, and describes no real offers. */
export function sampleSearchFilters() {
  return {
    categories: [{ id: 1, name: 'Pralki' }],
    price_range: { min: 999, max: 4999 },
    filters: [
      filterOf(1, 'kolor', 'Kolor', ['Biały', 'Srebrny']),
      filterOf(2, 'ladownosc', 'Ładowność', ['7 kg', '9 kg']),
      filterOf(3, 'klasa_energetyczna', 'Klasa energetyczna', ['A', 'B']),
    ],
    filters_active: [],
  };
}
