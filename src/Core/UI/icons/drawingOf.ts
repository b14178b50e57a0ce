import { shallowRef } from 'vue';
import { firstIcons } from './firstIcons';

export interface Drawing {
  /** The path that draws it. */
  path: string;
  isFilled: boolean;
}

const EMPTY: Drawing = { path: '', isFilled: false };
const drawings = new Map<string, Drawing>();
const sources = shallowRef(firstIcons);

/** Takes all icons. What was drawn without one of them is drawn again. */
export function useIcons(icons: Record<string, string>): void {
  sources.value = icons;
}

/** The platform names some icons with the prefix of an icon font. An unknown name leaves its place empty. */
export function drawingOf(name: string): Drawing {
  const icons = sources.value;
  const key = name.replace(/^wf-/, '');
  const known = drawings.get(key);
  if (known) return known;
  if (!Object.hasOwn(icons, key)) {
    if (name && icons !== firstIcons && import.meta.env.DEV) console.warn(`There is no icon "${name}".`);
    return EMPTY;
  }
  const source = icons[key];
  const path = source.slice(source.indexOf(' d="') + 4, source.lastIndexOf('"'));
  const drawing = { path, isFilled: source.startsWith('<svg fill="currentColor"') };
  drawings.set(key, drawing);
  return drawing;
}
