import { initializeAnalytics, setConsent, setUserId } from 'firebase/analytics';
import { expect, it, vi } from 'vitest';
import { loadWebFirebase } from './webFirebase';

vi.mock('firebase/app', () => ({ initializeApp: vi.fn() }));
vi.mock('firebase/analytics', () => ({ initializeAnalytics: vi.fn(), setConsent: vi.fn(), setUserId: vi.fn() }));

it('starts nothing in a browser before the customer has answered, and then with the whole answer', async () => {
  const sdk = await loadWebFirebase({} as never);
  const known = sdk.setUserId({ userId: '4711' });
  await Promise.resolve();
  expect(initializeAnalytics).not.toHaveBeenCalled();

  const flags = ['ANALYTICS_STORAGE', 'AD_STORAGE', 'AD_USER_DATA'].map((type) => ({ type, status: 'DENIED' }));
  await Promise.all(flags.map((flag) => sdk.setConsent(flag as never)));
  await known;
  const denied = { analytics_storage: 'denied', ad_storage: 'denied', ad_user_data: 'denied' };
  expect(setConsent).toHaveBeenLastCalledWith(denied);
  expect(vi.mocked(setConsent).mock.invocationCallOrder.at(-1)).toBeLessThan(
    vi.mocked(initializeAnalytics).mock.invocationCallOrder[0],
  );
  expect(setUserId).toHaveBeenCalledOnce();
});
