// `npm run phones`: the phone projects from a new build, set up as phones.yaml says. The first time it creates them.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages } from './install.mjs';

installPackages();

// Capacitor's command line wants a newer Node.js than everything else here: it gets one of its own.
const CAPACITOR = 'npx --yes --package=node@22 cap';
// Behind the icon, and behind the splash screen by day and by night, as the first frame has them.
const COLORS =
  '--iconBackgroundColor "#005a64" --splashBackgroundColor "#f1f4f3" --splashBackgroundColorDark "#0c1517"';

const { loadEnv } = await import('vite');
const { SHOP_WEB_URL, SHOP_BUILD_NUMBER = '10000001' } = loadEnv('production', process.cwd(), 'SHOP_');
if (!SHOP_WEB_URL) fail('A phone application needs its settings, first of all SHOP_WEB_URL. README.md lists them.');
// The application compares it with the store's, and asks nobody to update by a number of another form.
if (!/^\d{5,}$/.test(SHOP_BUILD_NUMBER))
  fail('SHOP_BUILD_NUMBER is three digits of the version and at least two more.');

run('npm run build');
// For capacitor.config.ts and phones.yaml.
Object.assign(process.env, {
  SHOP_HOST: new URL(SHOP_WEB_URL).host,
  SHOP_VERSION: JSON.parse(readFileSync('package.json', 'utf8')).version,
  SHOP_BUILD_NUMBER,
});
for (const platform of ['android', 'ios']) makeProject(platform);
run(
  `npx capacitor-assets generate --android --ios --assetPath public/korvo-assets/images --logoSplashScale 0.3 ${COLORS}`,
);
run('npx trapeze run phones.yaml -y --android-project android --ios-project ios/App');

/** @param {string} platform */
function makeProject(platform) {
  const { version } = JSON.parse(readFileSync(`node_modules/@capacitor/${platform}/package.json`, 'utf8'));
  const template = version.split('.')[0];
  const templateFile = join(platform, 'capacitor-template.txt');
  if (existsSync(platform) && !(existsSync(templateFile) && readFileSync(templateFile, 'utf8') === template)) {
    const former = `${platform}-${Date.now()}`;
    renameSync(platform, former);
    console.log(
      `${platform}/ came from another version of Capacitor and is made anew. What you added is in ${former}/.`,
    );
  }
  if (existsSync(platform)) return run(`${CAPACITOR} sync ${platform}`);
  run(`${CAPACITOR} add ${platform}`);
  writeFileSync(templateFile, template);
}

function run(command) {
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit' });
  if (status !== 0) fail(`"${command}" failed.`);
}

function fail(reason) {
  console.error(reason);
  process.exit(1);
}
