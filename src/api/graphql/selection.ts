import type { GQLArguments, GQLValue } from './GQLUtils';

/** The fields to fetch, in the order of the query. */
export interface GQLSelection {
  readonly [field: string]: GQLField;
}

/** The members of a field (none: `{}`), or its arguments and its members. */
export type GQLField = GQLSelection | GQLFieldWithArguments;
export type GQLFieldWithArguments = readonly [args: GQLArguments, members: GQLSelection];

/**
 * Reads a selection from its text, in which `()` stands for the arguments:
 *
 *     select('id categories { name attributes() { code } }', { code: ['class'] })
 */
export function select(text: string, args: GQLArguments = {}): GQLSelection {
  const root: Record<string, GQLField> = {};
  const open = [root];
  for (const [, name, takesArguments, hasMembers] of text.matchAll(/(\w+)(\(\))?(\s*\{)?|\}/g)) {
    if (!name) {
      open.pop();
      continue;
    }
    const members = {};
    open[open.length - 1][name] = takesArguments ? [args, members] : members;
    if (hasMembers) open.push(members);
  }
  return root;
}

/**
 * A field that both select gets the members of both, in the order of their first appearance, and asks
 * for what either asks: lists among the arguments are joined.
 */
export function mergeSelections(first: GQLSelection, second: GQLSelection): GQLSelection {
  const merged: Record<string, GQLField> = { ...first };
  for (const [name, field] of Object.entries(second)) {
    merged[name] = name in merged ? mergeFields(merged[name], field) : field;
  }
  return merged;
}

function mergeFields(first: GQLField, second: GQLField): GQLField {
  const [args, members] = withArguments(first);
  const [moreArgs, moreMembers] = withArguments(second);
  return [mergeArguments(args, moreArgs), mergeSelections(members, moreMembers)];
}

function mergeArguments(first: GQLArguments, second: GQLArguments): GQLArguments {
  const merged: Record<string, GQLValue | undefined> = { ...first };
  for (const [name, value] of Object.entries(second)) {
    const held = merged[name];
    merged[name] = Array.isArray(held) && Array.isArray(value) ? [...new Set([...held, ...value])] : value;
  }
  return merged;
}

export function withArguments(field: GQLField): GQLFieldWithArguments {
  return Array.isArray(field) ? (field as unknown as GQLFieldWithArguments) : [{}, field as GQLSelection];
}
