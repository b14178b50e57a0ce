import { icons } from './icons';

export interface Drawing {
  /** The markup inside the icon's svg element. */
  shapes: string;
  isFilled: boolean;
}

const EMPTY: Drawing = { shapes: '', isFilled: false };
const drawings = new Map<string, Drawing>();

/** The platform names some icons with the prefix of an icon font. An unknown name leaves its place empty. */
export function drawingOf(name: string): Drawing {
  const key = name.replace(/^wf-/, '');
  const known = drawings.get(key);
  if (known) return known;
  const source = Object.hasOwn(icons, key) ? icons[key] : '';
  if (!source && name && import.meta.env.DEV) console.warn(`There is no icon "${name}".`);
  const [, attributes = '', shapes = ''] = /<svg([^>]*)>([\s\S]*)<\/svg>/.exec(source) ?? [];
  const drawing = source ? { shapes, isFilled: attributes.includes('fill="currentColor"') } : EMPTY;
  drawings.set(key, drawing);
  return drawing;
}
