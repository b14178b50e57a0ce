// The gallery of components, built like the application and served with a sandbox.
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build, loadConfigFromFile, preview } from 'vite';

export async function serveGallery(port = 0) {
  const outDir = await mkdtemp(join(tmpdir(), 'gallery-'));
  const { config } = await loadConfigFromFile({ command: 'build', mode: 'production' });
  const settings = {
    ...config,
    configFile: false,
    envPrefix: 'GALLERY_',
    logLevel: 'error',
  };
  const rolldownOptions = { ...config.build.rolldownOptions, input: 'gallery.html' };
  await build({ ...settings, build: { ...config.build, rolldownOptions, outDir, emptyOutDir: true } });
  const server = await preview({ ...settings, build: { outDir }, preview: { port } });
  return {
    url: `${server.resolvedUrls.local[0]}gallery.html`,
    close: async () => {
      await server.close();
      await rm(outDir, { recursive: true });
    },
  };
}
