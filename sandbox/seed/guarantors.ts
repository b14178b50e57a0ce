/** A producer or guarantor with the places that repair its products. */
export interface Guarantor {
  producer: string;
  services: { name: string; description?: string; phone?: string; email?: string; url: string }[];
  /** The retailer has nothing to say on it. */
  is_forbidden?: boolean;
}

const url = '/_sandbox/website?path=/serwis';

export const GUARANTORS: Guarantor[] = [
  {
    producer: 'Bellavo',
    services: [{ name: 'Bellavo Serwis', phone: '22 300 20 10', email: 'serwis@bellavo.test', url }],
  },
  {
    producer: 'Google Pixel',
    services: [{ name: 'Centrum napraw', description: 'Naprawy telefonów', phone: '22 300 20 40', url }],
  },
  { producer: 'Halcra', services: [], is_forbidden: true },
  { producer: 'Kaltmar', services: [] },
  {
    producer: 'Dustero',
    services: [
      { name: 'Warszawa', description: 'Małe AGD', phone: '22 300 20 21', email: 'agd@dustero.test', url },
      { name: 'Kraków', phone: '12 300 20 22', url },
      { name: 'Gdańsk', email: 'gdansk@dustero.test', url },
    ],
  },
];
