// What compiled templates import in place of Vue itself (`vite.config.ts`), so that every text they show is typeset.
import { toDisplayString as toText } from 'vue';
import { typeset } from './typeset';

export * from 'vue';

export const toDisplayString = (value: unknown): string => typeset(toText(value));
