import type { CapacitorConfig } from '@capacitor/cli';
import { loadEnv } from 'vite';

const settings = loadEnv('production', process.cwd(), 'SHOP_');

const config: CapacitorConfig = {
  appId: settings.SHOP_ANDROID_APP_ID || 'pl.quendrix.mobile',
  appName: 'Quendrix',
  webDir: 'dist',
  // By this the shop's pages know that the application shows them, and leave out what it has itself.
  appendUserAgent: `TKZ-Mobile/${settings.SHOP_BUILD_NUMBER} Internal`,
  plugins: {
    // The page itself keeps clear of Android's bars: `edge-to-edge` in toolkit.css.
    SystemBars: { insetsHandling: 'disable' },
    // Up to Android 14 a page isn't told how high the status bar over it is. `npm run phones` syncs each phone by itself.
    StatusBar: { overlaysWebView: !process.argv.includes('android') },
    // A phone signs in with no provider that isn't named here, and needs the library of each.
    FirebaseAuthentication: {
      providers: ['apple.com', 'google.com', ...(settings.SHOP_FACEBOOK_APP_ID ? ['facebook.com'] : [])],
    },
    // An iPhone's web view keeps none at the application's own address, so the cookie banner would forget its answer.
    CapacitorCookies: { enabled: true },
  },
  experimental: {
    ios: {
      spm: {
        // Xcode knows a package by its folder's name, and Firebase has packages of the same names.
        packageOptions: {
          '@capacitor-firebase/analytics': { symlink: true },
          '@capacitor-firebase/authentication': { symlink: true },
        },
      },
    },
  },
};
export default config;
