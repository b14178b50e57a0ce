// `npm run phones`: the phone projects from a new build, set up as phones.yaml says. The first time it creates them.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages } from './install.mjs';
import {
  addPrivacyManifest,
  announceLengths,
  forgetGoogleAccount,
  forgetHost,
  hearOfNotifications,
  keepLocation,
  nameProviders,
  outrankLibraries,
  PRIVACY_MANIFEST,
  supportLargePages,
} from './phoneProjects.mjs';
import { demandGoodSettings } from './settings.mjs';

installPackages();

// Capacitor's command line wants a newer Node.js than everything else here: it gets one of its own.
const CAPACITOR = 'npx --yes --package=node@22 cap';
// Behind the icon, and behind the splash screen by day and by night, as the first frame has them.
const COLORS =
  '--iconBackgroundColor "#005a64" --splashBackgroundColor "#f1f4f3" --splashBackgroundColorDark "#0c1517"';
const ENTITLEMENTS = 'ios/App/App/App.entitlements';
/** Each system's, which its project builds from here. */
const IN_APP_BROWSERS = [
  'android/src/main/java/ee/forgr/capacitor_inappbrowser/WebViewDialog.java',
  'ios/Sources/InAppBrowserPlugin/WKWebViewController.swift',
].map((file) => `node_modules/@capgo/inappbrowser/${file}`);

const HTTP_PLUGIN = 'node_modules/@capacitor/android/capacitor/src/main/java/com/getcapacitor/plugin/util';

const GOOGLE_SIGN_IN =
  'node_modules/@capacitor-firebase/authentication/android/src/main/java/io/capawesome/capacitorjs/plugins/firebase/authentication/handlers/GoogleAuthProviderHandler.java';

const { loadEnv, runnerImport } = await import('vite');
const settings = loadEnv('production', process.cwd(), 'SHOP_');
const { SHOP_WEB_URL, SHOP_BUILD_NUMBER = '10000001', SHOP_FACEBOOK_APP_ID } = settings;
if (!SHOP_WEB_URL) fail('A phone application needs its settings, first of all SHOP_WEB_URL. README.md lists them.');
// The application compares it with the store's, and asks nobody to update by a number of another form.
if (!/^\d{5,}$/.test(SHOP_BUILD_NUMBER))
  fail('SHOP_BUILD_NUMBER is three digits of the version and at least two more.');
demandGoodSettings(settings, { isForPhones: true });

run('npx vite build --logLevel=warn');
const { host } = new URL(SHOP_WEB_URL);
// For capacitor.config.ts and phones.yaml.
Object.assign(process.env, {
  SHOP_HOST: host,
  SHOP_VERSION: JSON.parse(readFileSync('package.json', 'utf8')).version,
  SHOP_BUILD_NUMBER,
});
const { appId } = (await runnerImport(join(process.cwd(), 'capacitor.config.ts'))).module.default;
makeProject('android', 'android/app/src/main/assets/capacitor.config.json');
makeProject('ios', 'ios/App/App/capacitor.config.json');
change('android/variables.gradle', (file) => nameProviders(file, { hasFacebook: Boolean(SHOP_FACEBOOK_APP_ID) }));
change('android/app/build.gradle', supportLargePages);
change('android/app/src/main/AndroidManifest.xml', (file) => outrankLibraries(forgetHost(file, host)));
// The last command below makes it, the first time.
if (existsSync(ENTITLEMENTS)) change(ENTITLEMENTS, (file) => forgetHost(file, host));
change('ios/App/App/AppDelegate.swift', hearOfNotifications);
change('ios/App/App.xcodeproj/project.pbxproj', addPrivacyManifest);
for (const file of IN_APP_BROWSERS) change(file, keepLocation);
for (const file of ['HttpRequestHandler', 'CapacitorHttpUrlConnection'])
  change(`${HTTP_PLUGIN}/${file}.java`, announceLengths);
change(GOOGLE_SIGN_IN, forgetGoogleAccount);
writeFileSync('ios/App/App/PrivacyInfo.xcprivacy', PRIVACY_MANIFEST);
run(
  `npx capacitor-assets generate --android --ios --assetPath public/korvo-assets/images --logoSplashScale 0.3 ${COLORS}`,
);
run('npx trapeze run phones.yaml -y --android-project android --ios-project ios/App');

/**
 * @param {string} platform
 * @param {string} configFile where the project keeps the configuration that it was made with
 */
function makeProject(platform, configFile) {
  const { version } = JSON.parse(readFileSync(`node_modules/@capacitor/${platform}/package.json`, 'utf8'));
  const template = version.split('.')[0];
  const templateFile = join(platform, 'capacitor-template.txt');
  const reason =
    (read(templateFile) !== template && 'came from another version of Capacitor') ||
    (JSON.parse(read(configFile) || '{}').appId !== appId && 'had another SHOP_ANDROID_APP_ID');
  if (existsSync(platform) && reason) {
    const former = `${platform}-${Date.now()}`;
    renameSync(platform, former);
    console.log(`${platform}/ ${reason} and is made anew. What you added is in ${former}/.`);
  }
  if (existsSync(platform)) return run(`${CAPACITOR} sync ${platform}`);
  run(`${CAPACITOR} add ${platform}`);
  writeFileSync(templateFile, template);
}

/** @param {string} path */
function read(path) {
  return existsSync(path) ? readFileSync(path, 'utf8') : '';
}

/**
 * Stops where there is no such file: each edit mends what would harm customers.
 * @param {string} path
 * @param {(file: string) => string} edit
 */
function change(path, edit) {
  writeFileSync(path, edit(readFileSync(path, 'utf8')));
}

function run(command) {
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit' });
  if (status !== 0) fail(`"${command}" failed.`);
}

function fail(reason) {
  console.error(reason);
  process.exit(1);
}
