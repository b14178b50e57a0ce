/*
 * Follows a selection from its text to the request that carries it. `select` reads the text, the
 * generator merges blocks of it, and the builder writes the query, which is compared as a string
 * or read back by the GraphQL parser. The service tests replace the platform's client and the
 * logger with mocks but keep the real hash service, so the expected address holds a real key.
 */
import { parse, valueFromASTUntyped, type FieldNode, type OperationDefinitionNode } from 'graphql';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container, InjectMethod } from '@/framework/ioc';
import { Ondrel } from '../identifiers';
import { GQLCollectionGenerator } from './GQLCollectionGenerator';
import { GQLQueryBuilder } from './GQLQueryBuilder';
import type { GQLArguments } from './GQLUtils';
import { OndrelApiGQLService } from './OndrelApiGQLService';
import { OndrelCacheService } from './OndrelCacheService';
import { select } from './selection';

describe('GQLQueryBuilder', () => {
  it('writes a query without needless white space', () => {
    // The `()` after `gallery` receives `{ limit: 2 }`, while `posId` is dropped because its value
    // is undefined.
    const query = new GQLQueryBuilder()
      .name('QuerySimpleProductOfferByProduct')
      .key('byId', { identifierName: 'id', identifierValues: ['1', '2'], posId: undefined })
      .values(select('id price { priceGross discount { value } } gallery() name', { limit: 2 }));
    expect(String(query)).toBe(
      'query QuerySimpleProductOfferByProduct{byId(identifierName:"id",identifierValues:["1","2"])' +
        '{id,price{priceGross,discount{value}},gallery(limit:2),name}}',
    );
    // A name alone is not enough: `toString` throws without values. A missing key is allowed, and
    // the selection then stands at the root.
    expect(() => String(new GQLQueryBuilder().name('Nothing'))).toThrow('missing values');
  });

  it('hands every value over as it is, whatever a customer types', () => {
    // Quotes, backslashes, braces, `#`, a line break and U+2028 could each end or bend a badly
    // escaped text. 1e21 is written in exponent form, which GraphQL reads as a float.
    const args: GQLArguments = {
      phrase: '27" monitor\\") { secret } #',
      filter: {
        parameters: [{ id: 'kolor', values: ["D'Artagnan  i\n\tspółka", '\u2028'] }],
        price: { min: 0.5, max: 1e21 },
      },
      outlet: null,
      isActive: true,
    };
    const query = parse(String(new GQLQueryBuilder().name('Search').key('search', args).values({ id: {} })));
    const [field] = (query.definitions[0] as OperationDefinitionNode).selectionSet.selections as FieldNode[];
    const read = field.arguments?.map(({ name, value }) => [name.value, valueFromASTUntyped(value)] as const);
    // The JSON round trip turns what the parser built into plain objects before the comparison.
    expect(JSON.parse(JSON.stringify(Object.fromEntries(read ?? [])))).toEqual(args);
  });
});

it('merges the blocks of a collection in their order, without changing them', () => {
  // One object is handed out on every call of `PRICE`, so a merge that wrote into its input would
  // show in the last expectation.
  const price = select('price { priceGross }');
  class Generator extends GQLCollectionGenerator<'ID' | 'PRICE' | 'OMNIBUS' | 'ATTRIBUTES', { VARIANT: string }> {
    protected readonly blockMap = {
      ID: () => select('id'),
      PRICE: () => price,
      OMNIBUS: () => select('price { omnibusPrice }'),
      ATTRIBUTES: ({ VARIANT = '' }, args: GQLArguments) => select(`attributes() { ${VARIANT} }`, args),
    };
  }
  // `OMNIBUS` joins the `price` that came first, so `price` stays ahead of `id`. The two `code`
  // lists become a, b: joined in order, with the second a dropped.
  const selection = new Generator().collection(
    ['PRICE', 'ID', 'OMNIBUS', ['ATTRIBUTES', { code: ['a'] }], ['ATTRIBUTES', { code: ['b', 'a'] }]],
    {
      VARIANT: 'name',
    },
  );
  expect(String(new GQLQueryBuilder().name('Q').values(selection))).toBe(
    'query Q{price{priceGross,omnibusPrice},id,attributes(code:["a","b"]){name}}',
  );
  expect(price).toEqual(select('price { priceGross }'));
});

describe('OndrelApiGQLService', () => {
  const get = vi.fn();
  const warn = vi.fn();
  let service: OndrelApiGQLService;

  beforeEach(() => {
    get.mockReset().mockResolvedValue({ status: 200, data: { data: {} } });
    warn.mockReset();
    const container = new Container();
    container.bindMock(Ondrel.OndrelApiService, { get });
    container.bindMock(Korvo.Logger, { warn });
    container.bind(Ondrel.OndrelHashService, OndrelCacheService);
    service = container.resolve(OndrelApiGQLService, InjectMethod.STATIC);
  });

  const uri = '/graphql/product-offer/query//';
  const query = () => service.query().name('Q').values(select('id'));

  it('addresses equal parameters alike, as the caches expect it', async () => {
    const context = { legacyOffersMode: true };
    const cacheParams = { categoryId: 12, phrase: 'zażółć gęślą jaźń', page: 1 };
    // With `cacheParams` the trailing slashes of `uri` give way to a single one before the key.
    // The key is made from the JSON text, so the order of the members counts too.
    await service.request({ uri, request: query(), context, cacheParams, omitCacheString: 'g', posId: 7 });
    expect(get).toHaveBeenLastCalledWith(
      '/graphql/product-offer/query/958710584?posId=7&query=query+Q%7Bid%7D&s=g',
      context,
    );
    // An empty string and a zero both count as absent, and without `cacheParams` the address gets
    // no key.
    await service.request({ uri: '/q', request: query(), omitCacheString: '', posId: 0 });
    expect(get).toHaveBeenLastCalledWith('/q?query=query+Q%7Bid%7D', undefined);
  });

  it('logs the errors of an answer and hands it back', async () => {
    const answer = { status: 200, data: { errors: [{ message: 'Querystring' }, { message: 'censored' }] } };
    get.mockResolvedValue(answer);
    // Status 200 does not mean success here: the same answer object comes back, and its messages
    // are logged joined by a space.
    expect(await service.request({ uri, request: query() })).toBe(answer);
    expect(warn).toHaveBeenCalledWith(
      'OndrelApiGQLService',
      'Type: GRAPHQL',
      'Code: 200',
      'Message: GraphQL - Querystring censored',
    );
  });
});
