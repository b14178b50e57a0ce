// Finds the methods and getters of services that nobody calls, and holds them against the list in scripts/unreached.ts.
// The compiler tells who calls whom, in templates too, so a namesake or a line of the log is no call. `npm test` runs it
// beside the types, since it takes as long.
import { createRequire } from 'node:module';
import { join, relative } from 'node:path';
import ts from 'typescript';
import { runnerImport } from 'vite';

const require = createRequire(import.meta.url);
const { proxyCreateProgram } = require('@volar/typescript');
const { createParsedCommandLine, createVueLanguagePlugin } = require('@vue/language-core');

const ROOT = join(import.meta.dirname, '..');
const SOURCES = join(ROOT, 'src/');
const isOwn = (path) => path.startsWith(SOURCES) && !/\.test\.ts$|\.demo\.vue$|\/testing\//.test(path);

const { FILES, MEMBERS } = (await runnerImport(join(import.meta.dirname, 'unreached.ts'))).module;
const program = createProgram();
const checker = program.getTypeChecker();
const sources = program.getSourceFiles().filter(({ fileName }) => isOwn(fileName));
/** Declarations of whatever is called, read or destructured somewhere. */
const called = new Set();
for (const source of sources) visit(source, noteCall);
const shapes = shapesOfCalls();

// Of a file that nothing imports no method is called.
const listedFiles = new Set(Object.values(FILES).flat());
const uncalled = sources
  .filter(({ fileName }) => fileName.startsWith(`${SOURCES}services/`))
  .filter(({ fileName }) => !listedFiles.has(relative(SOURCES, fileName)))
  .flatMap(uncalledOf);
const listed = Object.values(MEMBERS).flatMap((classes) =>
  Object.entries(classes).flatMap(([name, members]) => members.match(/\w+/g).map((member) => `${name}.${member}`)),
);

const lost = uncalled.filter((name) => !listed.includes(name));
const found = listed.filter((name) => !uncalled.includes(name));
if (lost.length > 0)
  console.log(`Without a caller, so it goes or gets its place in scripts/unreached.ts:\n${lost.join('\n')}`);
if (found.length > 0) console.log(`Called again or gone, so it leaves scripts/unreached.ts:\n${found.join('\n')}`);
process.exitCode = lost.length + found.length > 0 ? 1 : 0;

function createProgram() {
  const configFile = join(ROOT, 'tsconfig.json');
  const { vueOptions } = createParsedCommandLine(ts, ts.sys, configFile);
  const vueFiles = { extension: 'vue', isMixedContent: true, scriptKind: ts.ScriptKind.Deferred };
  const config = ts.getParsedCommandLineOfConfigFile(configFile, {}, ts.sys, undefined, undefined, [vueFiles]);
  const options = { ...config.options, allowNonTsExtensions: true };
  const create = proxyCreateProgram(ts, ts.createProgram, () => ({
    languagePlugins: [createVueLanguagePlugin(ts, options, vueOptions, (id) => id)],
  }));
  return create({ rootNames: config.fileNames.filter(isOwn), options, host: ts.createCompilerHost(options) });
}

function visit(node, act) {
  act(node);
  ts.forEachChild(node, (child) => visit(child, act));
}

function noteCall(node) {
  if (ts.isPropertyAccessExpression(node)) note(checker.getSymbolAtLocation(node.name), node);
  if (ts.isBindingElement(node) && ts.isObjectBindingPattern(node.parent)) {
    const name = node.propertyName ?? node.name;
    if (ts.isIdentifier(name)) note(checker.getTypeAtLocation(node.parent).getProperty(name.text), node);
  }
  if (ts.isElementAccessExpression(node)) {
    const key = checker.getTypeAtLocation(node.argumentExpression);
    for (const { value } of key.isUnion() ? key.types : [key]) {
      if (typeof value === 'string') note(checker.getTypeAtLocation(node.expression).getProperty(value), node);
    }
  }
}

/** A method that only calls itself has no caller. */
function note(symbol, place) {
  for (const declaration of symbol?.declarations ?? []) {
    if (!ts.findAncestor(place, (ancestor) => ancestor === declaration)) called.add(declaration);
  }
}

/** Interfaces through which something is called, by the member's name: any class that fits may stand behind one. */
function shapesOfCalls() {
  const found = new Map();
  for (const { parent, name } of called) {
    if (!parent || !name || !(ts.isInterfaceDeclaration(parent) || ts.isTypeLiteralNode(parent))) continue;
    if (!isOwn(parent.getSourceFile().fileName)) continue;
    if (!found.has(name.text)) found.set(name.text, new Set());
    found.get(name.text).add(checker.getTypeAtLocation(parent));
  }
  return found;
}

function uncalledOf(source) {
  const names = new Set();
  visit(source, (node) => {
    if (!ts.isClassDeclaration(node) || !node.name) return;
    const type = checker.getDeclaredTypeOfSymbol(checker.getSymbolAtLocation(node.name));
    for (const member of node.members) {
      if (!ts.isMethodDeclaration(member) && !ts.isAccessor(member)) continue;
      // An annotation has it called.
      if (!ts.isIdentifier(member.name) || ts.getDecorators(member)?.length) continue;
      const name = member.name.text;
      const fits = () => [...(shapes.get(name) ?? [])].some((shape) => checker.isTypeAssignableTo(type, shape));
      if (!isCalled(node, name) && !fits()) names.add(`${node.name.text}.${name}`);
    }
  });
  return [...names];
}

/** Whoever calls a method of the base class calls what overrides it too. */
function isCalled(classNode, name) {
  const own = classNode.members.filter(
    (member) => member.name && ts.isIdentifier(member.name) && member.name.text === name,
  );
  if (own.some((member) => called.has(member))) return true;
  return (classNode.heritageClauses ?? [])
    .flatMap(({ types }) => types)
    .flatMap((base) => checker.getTypeAtLocation(base).getProperty(name)?.declarations ?? [])
    .some(
      (declaration) =>
        called.has(declaration) ||
        !isOwn(declaration.getSourceFile().fileName) ||
        (ts.isClassLike(declaration.parent) && isCalled(declaration.parent, name)),
    );
}
