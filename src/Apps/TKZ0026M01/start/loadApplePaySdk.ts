import { loadScript } from '@/framework/utils/page/loadScript';
import { setting } from './settings';

/** Adds Apple's script for paying in a browser. Only with `isAsync` does the caller learn how that ended. */
export function loadApplePaySdk({ version = 'v1', isAsync = false } = {}): Promise<void> | undefined {
  const loading = loadScript(setting('SHOP_APPLE_PAY_SCRIPT').replace('{version}', encodeURIComponent(version)));
  if (isAsync) return loading.catch((cause) => Promise.reject(new Error('Failed to load Apple Pay script', { cause })));
  loading.catch(() => undefined);
  return undefined;
}
