/** The colours that products come in: the name that filters show, and the paint of the drawing. */
export const colours: Record<string, { name: string; hex: string }> = {
  white: { name: 'Biały', hex: '#f1f2f4' },
  black: { name: 'Czarny', hex: '#2b2d33' },
  graphite: { name: 'Grafitowy', hex: '#5a6069' },
  silver: { name: 'Srebrny', hex: '#c9ced6' },
  inox: { name: 'Stal nierdzewna', hex: '#b9bfc6' },
  red: { name: 'Czerwony', hex: '#c92a35' },
  orange: { name: 'Pomarańczowy', hex: '#ee7d26' },
  green: { name: 'Zielony', hex: '#4f8a63' },
  mint: { name: 'Miętowy', hex: '#a5d8c6' },
  blue: { name: 'Niebieski', hex: '#3c6fc4' },
  purple: { name: 'Fioletowy', hex: '#7c62b8' },
  pink: { name: 'Różowy', hex: '#eeb3c0' },
  cream: { name: 'Kremowy', hex: '#efe3cc' },
};
