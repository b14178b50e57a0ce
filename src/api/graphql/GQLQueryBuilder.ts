import { formatValueList, type GQLArguments } from './GQLUtils';
import { type GQLField, type GQLSelection, withArguments } from './selection';

/**
 * Writes a query:
 *
 *     new GQLQueryBuilder().name('Offers').key('byId', { identifierName: 'id' }).values({ id: {}, name: {} })
 */
export class GQLQueryBuilder {
  private fName?: string;
  private fKey?: { keyName: string; params: GQLArguments };
  private fValues?: GQLSelection;

  name(name: string): this {
    this.fName = name;
    return this;
  }

  /** The root field, which then holds the selection. */
  key(keyName: string, params: GQLArguments): this {
    this.fKey = { keyName, params };
    return this;
  }

  values(selection: GQLSelection): this {
    this.fValues = selection;
    return this;
  }

  /** Has no white space where none is needed: the text travels in an address. */
  toString(): string {
    if (!this.fName || !this.fValues) throw new Error('Cannot convert request to string due to missing values.');
    const selection = this.fKey ? { [this.fKey.keyName]: [this.fKey.params, this.fValues] as const } : this.fValues;
    return `query ${this.fName}${formatMembers(selection)}`;
  }
}

function formatMembers(selection: GQLSelection): string {
  const fields = Object.entries(selection).map(([name, field]) => name + formatField(field));
  return fields.length > 0 ? `{${fields.join(',')}}` : '';
}

function formatField(field: GQLField): string {
  const [args, members] = withArguments(field);
  const values = formatValueList(args);
  return (values && `(${values})`) + formatMembers(members);
}
