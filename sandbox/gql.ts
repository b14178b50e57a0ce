import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildSchema, GraphQLError, Kind, parse, validate, valueFromASTUntyped } from 'graphql';
import type { GraphQLSchema, SelectionSetNode } from 'graphql';
import { Malformed } from './shapes';

/** What a query selects, in its order: `{ gallery: { args: { limit: 2 }, fields: {} }, name: { … } }`. */
export type Selection = { [field: string]: { args: Record<string, unknown>; fields: Selection } };

let schema: GraphQLSchema | undefined;

/** The root fields of a query; one that the schema doesn't know is refused with the reason. */
export function readQuery(text: string): Selection {
  schema ??= buildSchema(readFileSync(join(import.meta.dirname, 'schema.graphql'), 'utf8'));
  try {
    const document = parse(text, { noLocation: true });
    const [fault] = validate(schema, document);
    if (fault) throw fault;
    const [query] = document.definitions;
    if (query?.kind !== Kind.OPERATION_DEFINITION || query.variableDefinitions?.length) {
      throw new Malformed('Only a query without variables is read here');
    }
    return selectionOf(query.selectionSet);
  } catch (error) {
    throw error instanceof GraphQLError ? new Malformed(error.message) : error;
  }
}

function selectionOf(set: SelectionSetNode | undefined): Selection {
  const selection: Selection = {};
  for (const node of set?.selections ?? []) {
    // The app's query builder writes neither fragments nor aliases.
    if (node.kind !== Kind.FIELD || node.alias || node.name.value.startsWith('__')) {
      throw new Malformed('Fragments, aliases and questions about the schema are not read here');
    }
    selection[node.name.value] = {
      args: Object.fromEntries(
        (node.arguments ?? []).map(({ name, value }) => [name.value, valueFromASTUntyped(value)]),
      ),
      fields: selectionOf(node.selectionSet),
    };
  }
  return selection;
}

/** The selected members of a record in snake case; a selection without members takes the whole. */
export function pickSelected(record: unknown, selection: Selection): unknown {
  if (Array.isArray(record)) return record.map((entry) => pickSelected(entry, selection));
  if (typeof record !== 'object' || record === null || Object.keys(selection).length === 0) return record;
  const picked: Record<string, unknown> = {};
  for (const [field, { fields }] of Object.entries(selection)) {
    const member = snakeCase(field);
    if (member in record) picked[member] = pickSelected(record[member as keyof typeof record], fields);
    // An attribute has the texts of its values, and beside them the values with what else was selected.
    if (member === 'values' && 'extended_values' in record) {
      picked.extended_values = pickSelected(record.extended_values, fields);
    }
  }
  return picked;
}

export function snakeCase(name: string): string {
  return name.replace(/[A-Z]/g, (capital) => `_${capital.toLowerCase()}`);
}
