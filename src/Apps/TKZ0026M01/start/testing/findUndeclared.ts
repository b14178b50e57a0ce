import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { withNeeds, type ChunkMap } from '@/framework/app/AsyncContainerLoader';

/** Code that runs with the named chunks loaded. */
interface Entry {
  title: string;
  file: string;
  needs: string[];
}

const START = 'src/Apps/TKZ0026M01/start';
const OVERLAYS = 'src/Apps/TKZ0026M01/Component/Layout/rootOverlays.ts';
const KIT = 'src/Apps/TKZ0026M01/Component/UI';
const HOME_SECTIONS = 'src/Apps/TKZ0026M01/Component/Home/HomeSections.vue';
/** Their rows are entries of their own. */
const CHUNK_TABLES = [`${START}/chunks.ts`, `${START}/olderCheckout/chunks.ts`];
const VIEW_TABLES = [`${START}/views.ts`, `${START}/olderCheckout/views.ts`];
const TABLES = [...CHUNK_TABLES, ...VIEW_TABLES, OVERLAYS];

const FROM_CHUNK = /fromChunk\(\s*('[^']+'|\[[^\]]*\]),\s*\(\) =>\s*import\('([^']+)'\),?\s*\)/g;
const IMPORT = /^(?:import|export) (?!type )[^;]*?from '([^']+)'|\bimport\('([^']+)'\)/gm;
const INJECT = /@inject\((\w+\.\w+)\)/g;
const INJECT_LATER = /@injectLater\(\s*'([^']+)',\s*(\w+\.\w+)/g;
const BIND = /\.bind(?:Transient|Instance)?\(\s*(\w+\.\w+)/g;
/** A literal that reads like a text's key, or like the beginning of some. */
const KEY = /['"`](\w+(?:\.[\w-]+)+)(?:['"`]|(\.)\$\{)/g;

/** Lists the services and texts that code uses without naming a chunk that brings them. */
export function findUndeclared(chunks: ChunkMap): string[] {
  const loaderOf = (name: string) => {
    const row = new RegExp(
      String.raw`^  '?${name}'?: \{\s*services:[^;]*?(?:import\('([^']+)'\)|appContainerLoader)`,
      'm',
    );
    for (const table of CHUNK_TABLES) {
      const path = row.exec(read(table));
      if (path) return path[1] ? resolve(table, path[1]) : 'src/main.ts';
    }
    return undefined;
  };
  const loaders = new Map(Object.keys(chunks).map((name) => [name, loaderOf(name)]));
  const binds = new Map([...loaders].map(([name, file]) => [name, file ? boundIn(reach(file)) : []]));
  const dictionaryOf = dictionariesByKey();
  const firstTexts = matches(read('src/texts/index.ts'), /from '\.\/(\w+)\.json'/g).map(([name]) => name);

  const entries: Entry[] = [
    ...[...loaders].flatMap(([name, file]) => (file ? [{ title: `chunk ${name}`, file, needs: [name] }] : [])),
    ...VIEW_TABLES.flatMap((table) => rowsOf(table, /^ {2}\[/m)),
    ...rowsOf(OVERLAYS, /^ {2}\{/m),
  ];
  const findings = new Map<string, string>();
  const seen = new Set<string>();

  function check({ title, file, needs }: Entry, boundAbove: string[] = []): void {
    const loaded = withNeeds(chunks, ['Global', ...needs]);
    if (seen.has(`${file} ${loaded}`)) return;
    seen.add(`${file} ${loaded}`);
    const files = reach(file);
    // A screen may bind services of its own, for itself and the components below it.
    const own = [...boundAbove, ...boundIn(files)];
    const bound = new Set([...own, ...loaded.flatMap((name) => binds.get(name)!)]);
    const texts = [...firstTexts, ...loaded.flatMap((name) => chunks[name].texts ?? [])];
    const note = (lack: string, use: string) => findings.set(`${title} lacks ${lack}`, use);

    for (const path of files) {
      const source = read(path);
      const where = basename(path);
      for (const [id] of matches(withoutAliases(source), INJECT).filter(([id]) => !bound.has(id))) {
        const chunk = [...binds].find(([, ids]) => ids.includes(id))?.[0];
        note(chunk ? `chunk ${chunk}` : `a binding of ${id}`, `${id} in ${where}`);
      }
      for (const [chunk, id] of matches(source, INJECT_LATER)) {
        const brings = withNeeds(chunks, ['Global', chunk]).some((name) => binds.get(name)!.includes(id));
        if (!brings) findings.set(`chunk ${chunk} doesn't bring ${id}`, where);
      }
      for (const [key, dot = ''] of matches(source, KEY)) {
        const dictionary = dictionaryOf.get(key + dot);
        if (dictionary && !dictionary.some((name) => texts.includes(name)))
          note(`texts ${dictionary[0]}`, `${key} in ${where}`);
      }
      for (const [names, target] of matches(source, FROM_CHUNK)) {
        const component = resolve(path, target);
        if (component)
          check(
            { title: `${basename(target)} in ${where}`, file: component, needs: [...needs, ...quoted(names)] },
            own,
          );
      }
    }
  }

  for (const entry of entries) check(entry);

  // Each part of the kit arrives after the code that does without it.
  const kitOf = (part: string) => matches(read(`${KIT}/${part}Components.ts`), /^ {2}([A-Z]\w+)[,:]/gm).flat();
  const ofStart = reach('src/main.ts');
  const early = [
    { title: 'the start', files: ofStart, missing: [...kitOf('base'), ...kitOf('later')] },
    { title: 'the home page', files: reach(HOME_SECTIONS), missing: kitOf('later') },
  ];
  for (const { title, files, missing } of early) {
    for (const path of files) {
      const used = missing.filter(
        (name) =>
          new RegExp(`<${name}[\\s/>]`).test(read(path)) && !new RegExp(`import ${name} |${name}: `).test(read(path)),
      );
      if (used.length > 0) findings.set(`${title} lacks ${used.join(', ')}`, basename(path));
    }
  }
  return [...findings].map(([finding, use]) => `${finding}: ${use}`);
}

function rowsOf(table: string, rowStart: RegExp): Entry[] {
  const source = read(table);
  return source
    .split(rowStart)
    .slice(1)
    .flatMap((row) => {
      const file = resolve(table, /import\('([^']+)'\)/.exec(row)?.[1] ?? '');
      // Several rows may share a list by its name.
      const list = /needs: (\[[^\]]*\]|\w+)/.exec(row)?.[1] ?? '';
      const shared = list
        .match(/\b[A-Z_]{2,}\b/g)
        ?.map((name) => new RegExp(`const ${name} = (.*?);`, 's').exec(source)?.[1]);
      // These come before any of them.
      return file ? [{ title: basename(file), file, needs: ['Base', 'AfterHome', ...quoted(list + shared)] }] : [];
    });
}

/** The file and all that it imports, but for components that name their chunks themselves. */
function reach(entry: string): string[] {
  const files = new Set([entry]);
  for (const file of files) {
    for (const [path, laterPath] of matches(read(file).replace(FROM_CHUNK, ''), IMPORT)) {
      const target = laterPath && TABLES.includes(file) ? undefined : resolve(file, path ?? laterPath);
      if (target) files.add(target);
    }
  }
  return [...files];
}

function boundIn(files: string[]): string[] {
  return files.flatMap((file) => matches(read(file), BIND).map(([id]) => id));
}

/** For each key, and each beginning of a key up to a dot, the dictionaries that hold it. */
function dictionariesByKey(): Map<string, string[]> {
  const found = new Map<string, string[]>();
  for (const file of readdirSync('src/texts').filter((name) => name.endsWith('.json'))) {
    for (const key of Object.keys(JSON.parse(read(`src/texts/${file}`)) as object)) {
      const beginnings = [...key.matchAll(/\./g)].map(({ index }) => key.slice(0, index + 1));
      for (const part of [key, ...beginnings])
        found.set(part, [...new Set([...(found.get(part) ?? []), basename(file, '.json')])]);
    }
  }
  return found;
}

export function resolve(from: string, path: string): string | undefined {
  if (!/^[.@]\.?\//.test(path)) return undefined;
  const base = path.startsWith('@/') ? join('src', path.slice(2)) : join(dirname(from), path);
  return [base, `${base}.ts`, `${base}/index.ts`].find((file) => /\.(ts|vue)$/.test(file) && existsSync(file));
}

const sources = new Map<string, string>();

/** Without its comments. */
export function read(file: string): string {
  if (!sources.has(file)) sources.set(file, readFileSync(file, 'utf8').replace(/^\s*(\/\/|\/?\*).*$/gm, ''));
  return sources.get(file)!;
}

export const matches = (source: string, pattern: RegExp) =>
  [...source.matchAll(pattern)].map(([, ...groups]) => groups);
const quoted = (source: string) => matches(source, /'([^']+)'/g).map(([name]) => name);

/** A table of identifiers that a file imports under another name goes by its own. */
function withoutAliases(source: string): string {
  return matches(source, /import \{ (\w+) as (\w+) \}/g).reduce(
    (text, [name, alias]) => text.replaceAll(`(${alias}.`, `(${name}.`),
    source,
  );
}
