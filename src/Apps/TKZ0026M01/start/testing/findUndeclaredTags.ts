import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { matches, read, resolve } from './findUndeclared';

const KIT = ['firstComponents', 'baseComponents', 'laterComponents'].map(
  (name) => `src/Apps/TKZ0026M01/Component/UI/${name}.ts`,
);
const OF_THE_FRAMEWORK = ['KeepAlive', 'RouterView', 'Suspense', 'Teleport', 'Transition', 'TransitionGroup'];

/** A name that stands as a key of a record. */
const KEY = /[{,]\s*([A-Z]\w+)(?=\s*[,:}])/g;
const DECLARATION = /^@Components\(([^]*?)\)\n(?=@|export |(?:abstract )?class )/gm;

/** Lists the components that templates use without having them. Vue would draw each as an unknown element. */
export function findUndeclaredTags(): string[] {
  const ofKit = KIT.flatMap((file) => matches(read(file), /^ {2}([A-Z]\w+)[,:]/gm).flat());
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((path) => path.endsWith('.vue'));

  return files.flatMap((path) => {
    const file = join('src', path);
    const template = /^<template>[^]*^<\/template>|^<template>.*/m.exec(read(file))?.[0] ?? '';
    const used = new Set(matches(template, /<([A-Z]\w+)[\s/>]/g).flat());
    const known = [...OF_THE_FRAMEWORK, ...ofKit, basename(file, '.vue'), ...declaredIn(file)];
    return [...used].filter((tag) => !known.includes(tag)).map((tag) => `${file} lacks ${tag}`);
  });
}

/** By the file's class, with the tables that it hands over, and by its base classes. */
function declaredIn(file: string): string[] {
  const source = read(file);
  if (source.includes('<script setup')) return matches(source, /^import (\w+)/gm).flat();
  const fileOf = (name: string) => {
    const path = new RegExp(String.raw`^import [^;]*?\b${name}\b[^;]*? from '([^']+)'`, 'm').exec(source)?.[1];
    return (path && resolve(file, path)) ?? [];
  };
  const declarations = matches(source, DECLARATION).flat();
  const tables = declarations.flatMap((text) => matches(text, /(?:^|\.\.\.)(\w+)/g).flat());
  const bases = matches(source, /\bclass \w+(?:<.*>)? extends (\w+)/g).flat();
  return [
    ...[...declarations, ...tables.map((name) => read([fileOf(name), file].flat()[0]))].flatMap((text) =>
      matches(text, KEY).flat(),
    ),
    ...bases.flatMap(fileOf).flatMap(declaredIn),
  ];
}
