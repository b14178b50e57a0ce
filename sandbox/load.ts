import { randomUUID } from 'node:crypto';
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { build, type Plugin } from 'vite';

/** Its files read pages, fonts and films from beside themselves. */
const ownFolders: Plugin = {
  name: 'own-folders',
  transform: {
    filter: { code: 'import.meta.dirname' },
    handler: (code, id) => code.replaceAll('import.meta.dirname', JSON.stringify(dirname(id))),
  },
};

/** The sandbox as its files are now. Bundled, since loading them one by one takes five times as long. */
export async function loadSandbox(): Promise<typeof import('./index')> {
  // From there the packages are found.
  const outDir = join(import.meta.dirname, '../node_modules/.cache/sandbox', randomUUID());
  try {
    await build({
      configFile: false,
      root: import.meta.dirname,
      logLevel: 'error',
      plugins: [ownFolders],
      build: { ssr: 'index.ts', outDir, rolldownOptions: { output: { entryFileNames: 'sandbox.mjs' } } },
    });
    return await import(pathToFileURL(join(outDir, 'sandbox.mjs')).href);
  } finally {
    await rm(outDir, { recursive: true, force: true });
  }
}
