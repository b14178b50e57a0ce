import type { Dictionary } from '@/framework/translation/TranslationService';

const areas = import.meta.glob<Dictionary>('./*.json', { eager: true, import: 'default' });

/** The texts of all areas, loaded as one. */
export default Object.assign({}, ...Object.values(areas)) as Dictionary;
