import type { CapacitorConfig } from '@capacitor/cli';
import { loadEnv } from 'vite';
import { version } from './package.json';

const settings = loadEnv('production', process.cwd(), 'SHOP_');

const config: CapacitorConfig = {
  appId: settings.SHOP_ANDROID_APP_ID || 'pl.quendrix.mobile',
  appName: 'Quendrix',
  webDir: 'dist',
  // By this the shop's pages know that the application shows them, and leave out what it has itself.
  appendUserAgent: `TKZ-Mobile/${version} Internal`,
  plugins: {
    // A phone signs in with no provider that isn't named here.
    FirebaseAuthentication: { providers: ['apple.com', 'facebook.com', 'google.com'] },
  },
};
export default config;
