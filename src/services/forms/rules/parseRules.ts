/**
 * "required|min:2|max:20", or the same as a map, `{ required: true, min: 2 }`, in which false switches
 * a rule off. Patterns and lists that hold "|" or "," need the map.
 */
export type Rules = string | Record<string, unknown>;

type NamedRule = [name: string, parameters: unknown[]];

export function parseRules(rules: Rules): NamedRule[] {
  if (typeof rules === 'string') return rules.split('|').filter(Boolean).map(parseRule);
  return Object.entries(rules)
    .filter(([, parameter]) => parameter !== false && parameter !== undefined)
    .map(([name, parameter]) => [name, parameter === true ? [] : [parameter].flat()]);
}

function parseRule(rule: string): NamedRule {
  const [name, ...parameters] = rule.split(':');
  return [name, parameters.length ? parameters.join(':').split(',') : []];
}
