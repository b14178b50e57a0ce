// What is wrong with the settings of a deployment, found before anything is built.
// `npm run build` runs it for the web shop; `npm run phones` asks it for both phones.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const SOURCES = join(import.meta.dirname, '../src/Apps/TKZ0026M01/start');
const SETTING = /\bSHOP_[A-Z0-9_]+\b/g;
const STAGE = /_(PROD|HOTFIX|RC|PRE|LOC|CUSTOM|ENV)$/;
const ADDRESS = /_(URL|ORIGIN|SCRIPT)$/;
/** But for the machine itself. */
const OPEN_LINE = /^http:\/\/(?!(localhost|127\.0\.0\.1|\[::1\])([:/]|$))/i;
/** Its name ends like an address's. */
const NO_ADDRESS = 'SHOP_ONETRUST_DOMAIN_SCRIPT';
/** A phone asks nothing of these. For browsers the first has a warning of its own, the second a default that is right. */
const OF_BROWSERS = ['SHOP_WEB_SIGN_IN_URL', 'SHOP_OPENER_ORIGIN'];

const read = (file) => readFileSync(join(SOURCES, file), 'utf8');

/** Whatever the application's start names, and what only its build reads. */
const known = new Set(
  readdirSync(SOURCES)
    .filter((file) => /(?<!\.test)\.ts$/.test(file))
    .flatMap((file) => read(file).match(SETTING) ?? [])
    .concat('SHOP_BUILD_NUMBER'),
);

/** @param {string} name that of a setting, or of its value for a stage */
export const isKnown = (name) => known.has(name) || known.has(name.replace(STAGE, ''));

/** Whose default is an address of the sandbox, on the application's own host, or a name that only the sandbox knows. */
const ofSandbox = [...read('settings.ts').matchAll(/^ {2}(SHOP_\w+): .*(?:\borigin\b|\bhostname\b|sandbox)/gm)].map(
  ([, name]) => name,
);

/**
 * @param {Record<string, string | undefined>} settings
 * @param {{ isForPhones?: boolean }} options
 * @returns {{ errors: string[]; warnings: string[] }}
 */
export function checkSettings(settings, { isForPhones = false } = {}) {
  const errors = [];
  const warnings = [];
  for (const [name, value] of Object.entries(settings)) {
    const base = name.replace(STAGE, '');
    if (!isKnown(name)) warnings.push(`${name} is a setting that nothing reads.`);
    if (value && ADDRESS.test(base) && base !== NO_ADDRESS && !isAddress(value))
      errors.push(`${name} is no address: "${value}". It begins with "https://".`);
    // Refused it isn't, since a stage within the company's network may have no other.
    if (value && base === 'SHOP_API_URL' && OPEN_LINE.test(value))
      warnings.push(`${name} begins with "http://": whoever shares the line can read passwords and orders.`);
    if (value && base === 'SHOP_P24_DOMAIN' && !/^[a-z\d.-]+$/i.test(value))
      errors.push(`${name} is no domain: "${value}". It looks like "secure.example.com".`);
  }
  if (!settings.SHOP_SERVICE_PHONE)
    warnings.push("SHOP_SERVICE_PHONE isn't set: customers whose payment fails are given the sandbox's number.");

  const missing = ofSandbox.filter((name) => !settings[name] && !OF_BROWSERS.includes(name));
  if (settings.SHOP_API_URL && missing.length > 0)
    warnings.push(`Left to the sandbox, which a deployment doesn't have: ${missing.join(', ')}.`);

  if (isForPhones) {
    if (!settings.SHOP_API_URL) errors.push('SHOP_API_URL is missing: the application would ask the phone.');
    if (!settings.SHOP_IOS_APP_ID) warnings.push("SHOP_IOS_APP_ID isn't set: no iPhone finds the store to update.");
  } else if (!settings.SHOP_FIREBASE_API_KEY && !settings.SHOP_WEB_SIGN_IN_URL) {
    warnings.push(
      'Neither SHOP_FIREBASE_API_KEY nor SHOP_WEB_SIGN_IN_URL is set: the logins with Google and Facebook lead nowhere.',
    );
  }
  return { errors, warnings };
}

/** Says what is wrong, and ends the build if it can't be right. */
export function demandGoodSettings(settings, options) {
  const { errors, warnings } = checkSettings(settings, options);
  for (const warning of warnings) console.warn(`Warning: ${warning}`);
  for (const error of errors) console.error(error);
  if (errors.length > 0) process.exit(1);
}

/** @param {string} value */
function isAddress(value) {
  const address = value.replace(/^\{origin\}/, 'https://shop.test');
  return /^(https?|wss?):\/\//.test(address) && URL.canParse(address);
}

if (process.argv[1] === import.meta.filename) {
  const { loadEnv } = await import('vite');
  demandGoodSettings(loadEnv('production', process.cwd(), 'SHOP_'));
}
