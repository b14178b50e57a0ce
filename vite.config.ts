import { fileURLToPath } from 'node:url';
import vue from '@vitejs/plugin-vue';
import { defineConfig } from 'vitest/config';
import { sandbox } from './sandbox/vite.ts';

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  plugins: [vue(), sandbox()],
  // The deployment's settings, see README.md.
  envPrefix: 'SHOP_',
  // Vite reads these from tsconfig.json for .ts files, but not for the scripts of .vue files.
  oxc: {
    decorator: { legacy: true },
    assumptions: { setPublicClassFields: true },
    typescript: { removeClassFieldsWithoutInitializer: true },
  },
  build: {
    // An old iPhone stays on iOS 15, and code that its web view can't parse is a blank screen.
    target: ['es2022', 'safari15'],
    rolldownOptions: {
      output: { keepNames: true },
      // The toolkit doesn't declare its components free of side effects, so all would be bundled.
      treeshake: { moduleSideEffects: [{ test: /@ionic\/core\/components/, sideEffects: false }] },
    },
  },
  test: {
    environment: 'happy-dom',
    include: ['{src,sandbox,scripts}/**/*.test.ts'],
    setupFiles: 'scripts/testSetup.ts',
    restoreMocks: true,
  },
});
