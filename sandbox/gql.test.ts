import { describe, expect, it } from 'vitest';
import { OFFER_FIELDS } from '@/services/product/queries/offerFields';
import { pickSelected, readQuery } from './gql';

describe('readQuery', () => {
  it('reads fields with their arguments in the order of the query', () => {
    const query = readQuery(
      'query Q{byId(identifierName:"id",identifierValues:["1","2"]){name,gallery(limit:2),availability{name}}}',
    );
    expect(query.byId!.args).toEqual({ identifierName: 'id', identifierValues: ['1', '2'] });
    expect(query.byId!.fields).toEqual({
      name: { args: {}, fields: {} },
      gallery: { args: { limit: 2 }, fields: {} },
      availability: { args: {}, fields: { name: { args: {}, fields: {} } } },
    });
  });

  it('knows everything that the app asks of an offer', () => {
    const { RELATION_ATTRIBUTES: ofRelations, ...blocks } = OFFER_FIELDS;
    const fields = [...Object.values(blocks), `relation { attributes { ${ofRelations} } }`]
      .join(' ')
      .replaceAll('()', '');
    expect(() => readQuery(`{byId(identifierName:"id",identifierValues:["1"]){${fields}}}`)).not.toThrow();
  });

  it.each([
    ['a misspelt field', 'query Q{byId(identifierName:"id",identifierValues:["1"]){nmae}}', /"nmae" on type "Offer"/],
    ['a missing argument', 'query Q{byId(identifierName:"id"){name}}', /identifierValues/],
    ['a text that ends early', 'query Q{search(phrase:"4"" tv"){strategy}}', /Syntax Error/],
    ['a variable', 'query Q($phrase:String!){search(phrase:$phrase){strategy}}', /variables/],
    ['an alias', 'query Q{found:search(phrase:"tv"){strategy}}', /aliases/],
  ])('refuses %s with the reason', (_, text, reason) => {
    expect(() => readQuery(text)).toThrow(reason);
  });
});

it('picks only the selected members, in snake case, also inside lists', () => {
  const { search } = readQuery('query Q{search(phrase:"tv"){filters{edges{filters{id,filterValue{productCount}}}}}}');
  const answer = {
    edges: { filters: [{ id: 1, name: 'Ekran', filter_value: [{ id: '7', product_count: 3 }] }], price_range: {} },
  };
  expect(pickSelected(answer, search!.fields.filters!.fields)).toEqual({
    edges: { filters: [{ id: 1, filter_value: [{ product_count: 3 }] }] },
  });
});
