// `npm run phones`: the phone projects from a new build, set up as phones.yaml says. The first time it creates them.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { installPackages } from './install.mjs';

installPackages();

const { loadEnv } = await import('vite');
const { SHOP_WEB_URL } = loadEnv('production', process.cwd(), 'SHOP_');
if (!SHOP_WEB_URL) fail('A phone application needs its settings, first of all SHOP_WEB_URL. README.md lists them.');

run('npm run build');
for (const platform of ['android', 'ios']) run(`npx cap ${existsSync(platform) ? 'sync' : 'add'} ${platform}`);
run('npx trapeze run phones.yaml -y --android-project android --ios-project ios/App', {
  SHOP_HOST: new URL(SHOP_WEB_URL).host,
});

function run(command, settings = {}) {
  const { status } = spawnSync(command, { shell: true, stdio: 'inherit', env: { ...process.env, ...settings } });
  if (status !== 0) fail(`"${command}" failed.`);
}

function fail(reason) {
  console.error(reason);
  process.exit(1);
}
