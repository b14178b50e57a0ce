import { execFileSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import {
  addPrivacyManifest,
  announceLengths,
  forgetGoogleAccount,
  forgetHost,
  hearOfNotifications,
  keepLocation,
  nameProviders,
  outrankLibraries,
  supportLargePages,
} from './phoneProjects.mjs';

/** As Capacitor makes it. */
const template = (platform: 'android' | 'ios-spm', path: string) =>
  execFileSync('tar', ['xzOf', `node_modules/@capacitor/cli/assets/${platform}-template.tar.gz`, path], {
    encoding: 'utf8',
  });

/** Each may be made again, and changes nothing then. */
function twice(edit: (file: string) => string, file: string): string {
  const edited = edit(file);
  expect(edited).not.toBe(file);
  expect(edit(edited)).toBe(edited);
  return edited;
}

it("names the libraries of Android's providers, and follows the settings", () => {
  const file = template('android', 'variables.gradle');
  const withFacebook = twice((text) => nameProviders(text, { hasFacebook: true }), file);
  expect(withFacebook).toMatch(/^ext \{.*rgcfaIncludeGoogle = true\n.*rgcfaIncludeFacebook = true\n}\s*$/s);
  expect(nameProviders(withFacebook, { hasFacebook: false })).toContain('rgcfaIncludeFacebook = false\n}');
});

it("lets the application's attributes win over those of libraries", () => {
  const manifest = twice(outrankLibraries, template('android', 'app/src/main/AndroidManifest.xml'));
  expect(manifest).toMatch(/<manifest xmlns:tools="[^"]+".*<application tools:replace="android:allowBackup,/s);
});

it("brings the library that Google's store accepts", () => {
  const file = twice(supportLargePages, template('android', 'app/build.gradle'));
  expect(file).toMatch(/^dependencies {\n {4}implementation 'androidx\.datastore:[^']+'\n/m);
});

it("hears an iPhone's address for notifications", () => {
  const delegate = twice(hearOfNotifications, template('ios-spm', 'App/App/AppDelegate.swift'));
  expect(delegate.match(/capacitorDid/g)).toHaveLength(2);
  expect(delegate.match(/{/g)!.length).toBe(delegate.match(/}/g)!.length);
});

it('makes the privacy manifest a resource, as the pictures are', () => {
  const project = twice(addPrivacyManifest, template('ios-spm', 'App/App.xcodeproj/project.pbxproj'));
  const ids = [...project.matchAll(/^\s*(\w{24}) \/\* PrivacyInfo.*\*\/( =|,)/gm)].map(([, id, end]) => id + end);
  expect(ids).toHaveLength(4);
  expect(new Set(ids).size).toBe(4);
});

it('forgets the former host of the shop', () => {
  const link = '<data android:scheme="https" android:host="old.test" /><data android:scheme="zuntqx" />';
  expect(forgetHost(link, 'new.test')).toBe(link.replace('old', 'new'));
  expect(forgetHost('<string>applinks:old.test</string>', 'new.test')).toBe('<string>applinks:new.test</string>');
});

it.each([
  'android/src/main/java/ee/forgr/capacitor_inappbrowser/WebViewDialog.java',
  'ios/Sources/InAppBrowserPlugin/WKWebViewController.swift',
])('keeps from the pages in %s where the customer is', (file) => {
  const browser = readFileSync(`node_modules/@capgo/inappbrowser/${file}`, 'utf8');
  expect(keepLocation(browser)).not.toMatch(/invoke\(origin, true|decisionHandler\(\.grant/);
});

it.each(['HttpRequestHandler', 'CapacitorHttpUrlConnection'])('sends what an Android phone writes once: %s', (file) => {
  const folder = 'node_modules/@capacitor/android/capacitor/src/main/java/com/getcapacitor/plugin/util';
  // `npm run phones` may have edited it already.
  const edited = announceLengths(readFileSync(`${folder}/${file}.java`, 'utf8'));
  expect(announceLengths(edited)).toBe(edited);
  expect(edited.match(/setFixedLengthStreamingMode/g)).toHaveLength(1);
});

it('leaves Google with the customer on Android', () => {
  const folder = 'node_modules/@capacitor-firebase/authentication/android/src/main/java/io/capawesome';
  const file = `${folder}/capacitorjs/plugins/firebase/authentication/handlers/GoogleAuthProviderHandler.java`;
  const edited = forgetGoogleAccount(readFileSync(file, 'utf8'));
  expect(forgetGoogleAccount(edited)).toBe(edited);
  expect(edited).toMatch(/void signOut\(\) \{\s+mGoogleSignInClient\.signOut\(\);/);
});
