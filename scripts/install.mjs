// Installs what `npm start` and `npm test` lack on this machine. Runs before any package is there.
import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');

/** Installs the packages that package-lock.json names, unless they are there in these versions. */
export function installPackages() {
  if (arePackagesInstalled()) return;
  console.log('Installing the packages …');
  run('npm ci --no-audit --no-fund');
}

/** Installs a Chromium for the journeys, unless there is one. */
export async function installChromium() {
  const { chromium } = await import('@playwright/test');
  if (findChromium() || existsSync(chromium.executablePath())) return;

  if (isDebian() && process.getuid?.() === 0) {
    console.log('Installing Chromium for the journeys: the package of Debian …');
    const install = 'apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install --yes chromium-headless-shell';
    if (spawnSync(install, { shell: true }).status === 0) return;
  }
  console.log('Installing Chromium for the journeys: a download of Playwright …');
  run('npx playwright install chromium');
}

/** The Chromium that the setting CHROMIUM_PATH names, else one on PATH; first the kind without a window, which is lighter. */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  const folders = (process.env.PATH ?? '').split(delimiter);
  return ['chromium-headless-shell', 'chromium', 'google-chrome', 'chrome']
    .flatMap((name) => folders.map((folder) => join(folder, name)))
    .find(isExecutable);
}

function arePackagesInstalled() {
  const installed = packagesOf('node_modules/.package-lock.json');
  return Object.entries(packagesOf('package-lock.json')).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  );
}

/** @returns {Record<string, { version: string; optional?: boolean }>} */
function packagesOf(lockFile) {
  const path = join(ROOT, lockFile);
  return existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')).packages : {};
}

function isDebian() {
  return existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));
}

function isExecutable(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

function run(command) {
  const { status, stdout, stderr } = spawnSync(command, { shell: true, cwd: ROOT, encoding: 'utf8' });
  if (status === 0) return;
  console.error(`${stdout}${stderr}\n"${command}" failed.`);
  process.exit(1);
}
