import type { Plugin } from 'vite';
import { isKnown } from '../scripts/settings.mjs';

/** Keeps whatever else the machine has under such a name out of the build, where anybody could read it. */
export function knownSettings(): Plugin {
  return {
    name: 'known-settings',
    configResolved({ env }) {
      for (const name of Object.keys(env)) if (name.startsWith('SHOP_') && !isKnown(name)) delete env[name];
    },
  };
}
