// The gallery of components and the shop with the older checkout, built like the application and served with a sandbox.
import { existsSync } from 'node:fs';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as sleep } from 'node:timers/promises';
import { build, loadConfigFromFile, preview } from 'vite';

/**
 * With a folder, whoever comes first builds the gallery there, for all that name the same one.
 * @param {{ port?: number, shared?: string, headers?: Record<string, string> }} options `headers` go with its files.
 */
export async function serveGallery({ port = 0, shared = '', headers } = {}) {
  const outDir = shared || (await mkdtemp(join(tmpdir(), 'gallery-')));
  const { config } = await loadConfigFromFile({ command: 'build', mode: 'production' });
  const settings = {
    ...config,
    configFile: false,
    envPrefix: 'GALLERY_',
    logLevel: 'error',
  };
  const rolldownOptions = { ...config.build.rolldownOptions, input: ['gallery.html', 'olderCheckout.html'] };
  await once(shared, () =>
    build({ ...settings, build: { ...config.build, rolldownOptions, outDir, emptyOutDir: true } }),
  );
  const server = await preview({ ...settings, build: { outDir }, preview: { port, headers } });
  return {
    url: `${server.resolvedUrls.local[0]}gallery.html`,
    close: async () => {
      await server.close();
      if (!shared) await rm(outDir, { recursive: true });
    },
  };
}

async function once(folder, work) {
  if (!folder) return work();
  const [begun, ended] = [`${folder}.begun`, `${folder}.ended`];
  try {
    await mkdir(begun);
  } catch {
    while (!existsSync(ended)) await sleep(200);
    return undefined;
  }
  // Also after a failure, or the others would wait for ever.
  return work().finally(() => writeFile(ended, ''));
}
