import type { Dictionary } from '@/framework/translation/I18nCompat';
import Categories from './Categories.json';
import Common from './Common.json';
import Home from './Home.json';
import Layout from './Layout.json';

const later = import.meta.glob<Dictionary>(
  ['./*.json', '!./Categories.json', '!./Common.json', '!./Home.json', '!./Layout.json', '!./OlderCheckout.json'],
  { import: 'default' },
);

/** What loads each dictionary, by its name. "Global" comes with the start, the others with the chunks that name them. */
export const dictionaries: Record<string, () => Promise<Dictionary>> = {
  ...Object.fromEntries(Object.entries(later).map(([path, load]) => [path.slice('./'.length, -'.json'.length), load])),
  Global: async () => ({ ...Categories, ...Common, ...Home, ...Layout }),
};
