import { beforeEach, expect, it } from 'vitest';
import { createServiceIdentifier } from '@/framework/ioc';
import { failureOf, nullFor } from './answers';
import { ApiError, ApiErrorType } from './ApiError';
import { HttpStatusCode } from './HttpStatusCode';
import { Repository } from './Repository';
import { startApi } from './testApi';

class OrderRepository extends Repository {
  protected override readonly errorType = ApiErrorType.ORDER;

  getOrder(id: number) {
    // Only a 404 becomes null; `nullFor` throws the other errors on, so the 409 below still
    // rejects.
    return this.get<{ id: number }>(`/orders/${id}`).catch(nullFor(HttpStatusCode.NOT_FOUND));
  }

  pay(id: number) {
    // The fourth argument replaces `errorType` for this request alone; the two empty objects are
    // the body and the context that stand before it.
    return this.post(`/orders/${id}/payment`, {}, {}, ApiErrorType.ORDER_PAYMENT);
  }
}
const Orders = createServiceIdentifier<OrderRepository>('Test:OrderRepository');

let answer: () => Response;

function start() {
  // The arrow function looks up `answer` at each request, so a test may assign it after `start`
  // and change it between requests.
  const { container, storage } = startApi(
    () => answer(),
    (target) => target.bind(Orders, OrderRepository),
  );
  storage.setAuthCredentials('token');
  return container.get(Orders);
}

beforeEach(() => localStorage.clear());

it('gives the body, null for what may be absent, and an error of its kind for a refusal', async () => {
  const orders = start();
  answer = () => Response.json({ id: 1 });
  expect(await orders.getOrder(1)).toEqual({ id: 1 });
  answer = () => Response.json({}, { status: 404 });
  expect(await orders.getOrder(1)).toBeNull();
  answer = () => Response.json({ message: 'Nie' }, { status: 409 });
  // `failureOf` gets no message of its own here, so the message is the JSON text of the data, and
  // the code is the status as a string.
  const refusal = { code: '409', message: '{"message":"Nie"}', data: { message: 'Nie' } };
  await expect(orders.getOrder(1)).rejects.toMatchObject({ ...refusal, type: 'ORDER' });
  await expect(orders.pay(1)).rejects.toMatchObject({ ...refusal, type: 'ORDER_PAYMENT' });
});

it('takes an answer for a refusal that only its reader can tell as one', () => {
  // The code stays "200" because `failureOf` puts NO_ANSWER only where the status is below 300 and
  // `isOk` is false.
  const response = { isOk: true, status: 200, data: { error_code: 'POSTCODE_NOT_EXIST' } };
  expect(failureOf(response, ApiErrorType.POST_CODE)).toMatchObject({ code: '200', isNotDone: true });
});

it('gives an error of its kind, with its cause, when there is no answer', async () => {
  const cause = new TypeError('Failed to fetch');
  answer = () => {
    throw cause;
  };
  await expect(start().getOrder(1)).rejects.toMatchObject({ type: 'ORDER', code: 'NO_ANSWER', cause });
});

// The last column is the expected `isNotDone`. The maintenance page comes with status 200, so its
// status alone would pass for success, yet whether the payment was made remains unknown.
it.each([
  ['a refusal', () => Response.json({ message: 'Nie' }, { status: 422 }), true],
  ['a refusal in words', () => new Response('<html>', { status: 404 }), true],
  ['a failure of the platform', () => Response.json({}, { status: 500 }), false],
  ['a maintenance page', () => new Response('<html>Przerwa</html>'), false],
  ['a lost answer', () => Promise.reject(new TypeError('Failed to fetch')), false],
])('knows after %s whether nothing was done', async (_, response, isNotDone) => {
  const orders = start();
  // The last row gives a promise instead of a response, which the type of `answer` doesn't admit.
  answer = response as () => Response;
  const failure = (await orders.pay(1).catch((error: unknown) => error)) as ApiError;
  // An error wrapped around another has a code that tells nothing about the outcome, so the
  // knowledge has to come from its cause.
  const named = new ApiError({ type: failure.type, code: 'UNKNOWN_ERROR', message: '', cause: failure });
  expect([failure.isNotDone, named.isNotDone]).toEqual([isNotDone, isNotDone]);
  // An empty body is a valid answer and is read as null, also right after a failure of the same
  // repository.
  answer = () => new Response('');
  await expect(orders.pay(1)).resolves.toBeNull();
});
