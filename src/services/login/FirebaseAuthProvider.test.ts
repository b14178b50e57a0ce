import { Capacitor } from '@capacitor/core';
import { beforeEach, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { Login } from './identifiers';

const { initializeApp, plugin } = vi.hoisted(() => ({
  initializeApp: vi.fn(),
  plugin: {
    setPersistence: vi.fn(),
    signInWithGoogle: vi.fn(async () => ({ credential: { accessToken: 'anna@example.test' } })),
    signOut: vi.fn(),
  },
}));
vi.mock('firebase/app', () => ({ initializeApp }));
vi.mock('@capacitor-firebase/authentication', () => ({
  FirebaseAuthentication: plugin,
  Persistence: { InMemory: 'IN_MEMORY' },
}));
beforeEach(() => void vi.clearAllMocks());

async function openBrowser(apiKey: string) {
  const { container } = await startShop({ chunks: ['Login'] });
  container.get(Korvo.AppService).getConfig().analytics.firebase.apiKey = apiKey;
  return { container, provider: container.get(Login.MobileAuthProvider), login: container.get(Login.LoginService) };
}

it('signs a browser in and out through Firebase, which is set up once and only for that', async () => {
  const { container, provider, login } = await openBrowser('key');
  await provider.handleSignOut();
  expect(initializeApp).not.toHaveBeenCalled();

  await Promise.all([provider.initialize(), login.googleLogin()]);
  await login.postLogin();
  expect(initializeApp).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ apiKey: 'key' }));
  expect(plugin.setPersistence).toHaveBeenCalledWith({ persistence: 'IN_MEMORY' });
  expect(container.get(Customer.CustomerService).state.profile?.first_name).toBe('Anna');

  await login.customerLogout();
  await vi.waitFor(() => expect(plugin.signOut).toHaveBeenCalledOnce());
});

it("lets an Android phone ask which Google account it is each time, also after the shop's refusal", async () => {
  const { login, provider } = await openBrowser('key');
  await provider.initialize();
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
  plugin.signInWithGoogle.mockResolvedValueOnce({ credential: { accessToken: 'nobody' } });
  await expect(login.googleLogin()).rejects.toThrow('UNAUTHORIZED');
  expect(plugin.signOut).toHaveBeenCalledOnce();
  vi.restoreAllMocks();
});

it('tries again at the tap when Firebase could not be set up before', async () => {
  const { provider } = await openBrowser('key');
  plugin.setPersistence.mockRejectedValueOnce(new Error('No network'));
  await provider.initialize();
  expect(await provider.signInWithGoogle({ scopes: [] })).toBe('anna@example.test');
});

it('opens the stand-in where Firebase has no settings', async () => {
  const { provider } = await openBrowser('');
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  await expect(provider.signInWithGoogle({ scopes: [] })).rejects.toThrow('opens no window');
  expect(String(open.mock.calls[0][0])).toMatch(/\/_sandbox\/sign-in\?provider=google$/);
  expect(initializeApp).not.toHaveBeenCalled();
});
