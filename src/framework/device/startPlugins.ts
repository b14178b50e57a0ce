// The plugins that the first frame and the first request ask. All others are in plugins.ts.
export { App } from '@capacitor/app';
export { Device } from '@capacitor/device';
export { KeychainAccess, SecureStorage as Keychain } from '@aparajita/capacitor-secure-storage';
