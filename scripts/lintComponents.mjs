// The linter's rules that need types, such as the one that finds a forgotten `await`, pass over .vue files. So it runs
// once more, on a copy of the sources in which the script of X.vue is X.vue.ts, where imports of X.vue find it.
import { spawnSync } from 'node:child_process';
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const ROOT = join(import.meta.dirname, '..');
const copy = mkdtempSync(join(tmpdir(), 'components-'));
const sources = join(copy, 'src');

// Whoever stops the tests stops the linter, and the copy still goes.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => {});
try {
  const isWanted = (path) => !/\.(test\.ts|demo\.vue)$/.test(path);
  cpSync(join(ROOT, 'src'), sources, { recursive: true, filter: isWanted });
  cpSync(join(ROOT, 'tsconfig.json'), join(copy, 'tsconfig.json'));
  symlinkSync(join(ROOT, 'node_modules'), join(copy, 'node_modules'), 'junction');
  for (const name of readdirSync(sources, { recursive: true })) {
    if (name.endsWith('.vue')) separateScript(join(sources, name));
  }
  writeFileSync(join(copy, '.eslintignore'), '*.ts\n!*.vue.ts\n');

  const linter = join(ROOT, 'node_modules/oxlint/bin/oxlint');
  const options = ['--deny-warnings', `--config=${join(ROOT, '.oxlintrc.json')}`, '--ignore-path=.eslintignore', 'src'];
  const { stdout, status } = spawnSync(process.execPath, [linter, ...options], {
    cwd: copy,
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'inherit'],
    maxBuffer: Infinity,
  });
  console.log(stdout.replaceAll('.vue.ts', '.vue'));
  process.exitCode = status ?? 1;
} finally {
  rmSync(copy, { recursive: true, force: true });
}

/** Blank lines in place of what stands above it keep the numbers of its lines. */
function separateScript(path) {
  const [, before, script] = /^([^]*?)<script lang="ts">([^]*?)<\/script>/.exec(readFileSync(path, 'utf8')) ?? [];
  if (script) writeFileSync(`${path}.ts`, before.replace(/.+/g, '') + script);
  rmSync(path);
}
