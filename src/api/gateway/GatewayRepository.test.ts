// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { ApiErrorType } from '../ApiError';
import { Api } from '../identifiers';
import { GatewayRepository } from './GatewayRepository';
import { GatewayService } from './GatewayService';

/**
 * Two repositories for different apps, so that a client shared by mistake would show in the
 * addresses and headers of the requests.
 */
class Opinions extends GatewayRepository {
  protected readonly app = 'opinion';
  protected readonly errorType = ApiErrorType.OPINIONS;

  getRating = (id: string) => this.get<{ average: number }>('/opinions/object', { query: { id } });
  vote = (id: number, isUseful: boolean) => this.put(`/votes/${id}`, { isUseful });
}
class Prices extends GatewayRepository {
  protected readonly app = 'omnibus';
  protected readonly errorType = ApiErrorType.OMNIBUS;

  /**
   * Overrides the empty default; `initialize` adds these to the headers that each gateway client
   * sends.
   */
  protected override get baseHeaders() {
    return { Authorization: 'Bearer price-token' };
  }

  getPrices = () => this.get<unknown[]>('/prices');
}

const apps = { opinion: { gatewayPath: '/opinion' }, omnibus: { gatewayPath: '' } };
const send = vi.fn<typeof fetch>();
let container: Container;

beforeEach(() => {
  // The last test empties this path in the shared `apps`, so it is put back each time. It has no
  // leading slash, unlike "/opinion", and both must give a proper address.
  apps.omnibus.gatewayPath = 'omnibus';
  // Makes a new response for each call, because a body can be read only once.
  send.mockReset().mockImplementation(async () => Response.json({ average: 4.5 }));
  vi.stubGlobal('fetch', send);
  // `answerTo` reads `navigator.onLine`, which Node doesn't provide.
  vi.stubGlobal('navigator', { onLine: true });
  container = new Container();
  container.bindMock(Korvo.AppService, {
    getConfig: () => ({ gateway: { baseUrl: 'https://shop.example/_app/', apps } }) as never,
  });
  container.bindMock(Korvo.Events, { trigger: vi.fn().mockResolvedValue(0), publish: vi.fn() });
  container.bindMock(Korvo.Logger, { debug: vi.fn() });
  container.bindMock(Korvo.PerformanceLog, { open: () => ({ save: vi.fn() }) as never });
  // Must be transient: `initialize` ignores further calls once a client has an address, so with a
  // shared client the app used first would also get the requests of the other.
  container.bindTransient(Api.GatewayService, GatewayService);
  container.bind(Opinions);
  container.bind(Prices);
});

it('binds the client of each repository to its own app', async () => {
  expect(await container.get(Opinions).getRating('a&b')).toEqual({ average: 4.5 });
  await container.get(Prices).getPrices();
  // Goes back to the first repository after the second was used, to see that its client still
  // points to its own app.
  await container.get(Opinions).vote(7, true);

  // `Headers` lists names in lower case, hence "authorization" below. No `accept` appears since
  // the client's base headers replace the defaults, and only the PUT has a content type.
  const requests = send.mock.calls.map(([url, init]) => [url, Object.fromEntries(init?.headers as Headers)]);
  expect(requests).toEqual([
    ['https://shop.example/_app/opinion/opinions/object?id=a%26b', { '31337': '1' }],
    ['https://shop.example/_app/omnibus/prices', { '31337': '1', authorization: 'Bearer price-token' }],
    ['https://shop.example/_app/opinion/votes/7', { '31337': '1', 'content-type': 'application/json; charset=utf-8' }],
  ]);
});

it('turns a refusal and a missing address into errors of its own kind', async () => {
  // A single response object is enough, as the second request fails before it reaches `fetch`.
  send.mockResolvedValue(Response.json({ message: 'no' }, { status: 422 }));
  await expect(container.get(Opinions).vote(7, true)).rejects.toMatchObject({ type: 'OPINIONS', code: '422' });
  apps.omnibus.gatewayPath = '';
  await expect(container.get(Prices).getPrices()).rejects.toMatchObject({
    type: 'OMNIBUS',
    code: '404',
    message: 'Base url missing',
  });
});
