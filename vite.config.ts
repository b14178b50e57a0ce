import { fileURLToPath } from 'node:url';
import vue from '@vitejs/plugin-vue';
import { defineConfig } from 'vitest/config';
import { sandbox } from './sandbox/vite.ts';
import { bundles } from './tools/bundles.ts';
import { eagerStart } from './tools/eagerStart.ts';
import { firstFrame } from './tools/firstFrame.ts';
import { knownSettings } from './tools/knownSettings.ts';
import { leanIcons } from './tools/leanIcons.ts';
import { testsOfWholeShop } from './tools/testsOfWholeShop.ts';

const ofWholeShop = process.env.VITEST ? testsOfWholeShop() : [];

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  plugins: [
    vue({ template: { compilerOptions: { runtimeModuleName: '@/framework/translation/templateRuntime' } } }),
    leanIcons(),
    bundles(),
    eagerStart(),
    firstFrame(),
    sandbox(),
    knownSettings(),
  ],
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
    // A web view without it only fetches a screen's files one after the other.
    modulePreload: { polyfill: false },
    // The notices of all that is bundled. A name that begins with a dot isn't copied everywhere.
    license: { fileName: 'licences.md' },
    rolldownOptions: {
      // The toolkit doesn't declare its components free of side effects, so all would be bundled.
      treeshake: {
        moduleSideEffects: [{ test: /@ionic\/core\/components/, sideEffects: false }],
        manualPureFunctions: ['defineComponent'],
      },
    },
  },
  test: {
    projects: [
      {
        extends: true,
        test: {
          name: 'application',
          include: ['src/**/*.test.ts'],
          exclude: ofWholeShop,
          environment: 'happy-dom',
        },
      },
      // To import the whole application takes longer than most tests, so these files share it.
      { extends: true, test: { name: 'shop', include: ofWholeShop, environment: 'happy-dom', isolate: false } },
      { extends: true, test: { name: 'platform', include: ['{sandbox,scripts}/**/*.test.ts'], isolate: false } },
    ],
    setupFiles: 'scripts/testSetup.ts',
    restoreMocks: true,
    // Limits are for tests that hang; a slow or busy machine fails none.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
    pool: 'threads',
  },
});
