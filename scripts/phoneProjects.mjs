// Changes that phones.yaml can't make, in the phone projects' own files and in those of the packages that they are built
// with. Each can be made any number of times.

/** Android's sign-in ends the application at its start if a provider is named whose library isn't there. */
export function nameProviders(variablesGradle, { hasFacebook }) {
  const providers = { rgcfaIncludeGoogle: true, rgcfaIncludeFacebook: hasFacebook };
  const others = variablesGradle.replace(/^ *rgcfaInclude.*\n/gm, '');
  const lines = Object.entries(providers).map(([name, isIncluded]) => `    ${name} = ${isIncluded}\n`);
  return others.replace(/^}/m, `${lines.join('')}}`);
}

/** A library of others sets these attributes too, which stops the merger of Android's manifests. */
export function outrankLibraries(manifest) {
  if (manifest.includes('tools:replace')) return manifest;
  return manifest
    .replace('<manifest ', '<manifest xmlns:tools="http://schemas.android.com/tools" ')
    .replace('<application', '<application tools:replace="android:allowBackup,android:dataExtractionRules"');
}

/** Google's store demands native code for memory pages of 16 KB. The version that Firebase brings isn't made for them. */
export function supportLargePages(buildGradle) {
  if (buildGradle.includes('androidx.datastore')) return buildGradle;
  const library = "    implementation 'androidx.datastore:datastore-preferences:1.2.1'\n";
  return buildGradle.replace(/^dependencies {\n/m, (line) => line + library);
}

const PUSH_CALLBACKS = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
}
`;

/** An iPhone hands the application's address for notifications to its delegate alone. */
export function hearOfNotifications(appDelegate) {
  if (appDelegate.includes('capacitorDidRegisterForRemoteNotifications')) return appDelegate;
  return appDelegate.replace(/\n}\s*$/, `\n${PUSH_CALLBACKS}`);
}

/** Why the application reads times of files and its own settings, as Apple's store asks of each. */
export const PRIVACY_MANIFEST = `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
<dict>
	<key>NSPrivacyAccessedAPITypes</key>
	<array>
		<dict>
			<key>NSPrivacyAccessedAPIType</key>
			<string>NSPrivacyAccessedAPICategoryFileTimestamp</string>
			<key>NSPrivacyAccessedAPITypeReasons</key>
			<array><string>C617.1</string></array>
		</dict>
		<dict>
			<key>NSPrivacyAccessedAPIType</key>
			<string>NSPrivacyAccessedAPICategoryUserDefaults</string>
			<key>NSPrivacyAccessedAPITypeReasons</key>
			<array><string>CA92.1</string></array>
		</dict>
	</array>
</dict>
</plist>
`;

/** The manifest is a resource like the pictures: it stands beside them wherever Xcode's project names them. */
export function addPrivacyManifest(project) {
  if (project.includes('PrivacyInfo.xcprivacy')) return project;
  return project.replace(
    /^.*Assets\.xcassets.*\n/gm,
    (line) =>
      line +
      line
        .replaceAll('Assets.xcassets', 'PrivacyInfo.xcprivacy')
        .replace('folder.assetcatalog', 'text.xml')
        .replaceAll('504EC30F1FED79650016851F', '504EC3F01FED79650016851F')
        .replaceAll('504EC30E1FED79650016851F', '504EC3F11FED79650016851F'),
  );
}

/** phones.yaml adds the shop's host to links and entitlements, and leaves a former one there. */
export const forgetHost = (file, host) =>
  file
    .replace(/(android:scheme="https" android:host=")[^"]*/g, `$1${host}`)
    .replace(/(<string>applinks:)[^<]*/g, `$1${host}`);

/** What each system's in-app browser answers a page that asks where the customer is, and what it should. */
const ANSWERS_ABOUT_LOCATION = [
  ['callback.invoke(origin, true, false)', 'callback.invoke(origin, false, false)'],
  ['decisionHandler(.grant)', 'decisionHandler(.deny)'],
];

/** Left alone, it tells any page, without a question, once the shop may know it. */
export function keepLocation(browser) {
  const answer = ANSWERS_ABOUT_LOCATION.find((forms) => forms.some((form) => browser.includes(form)));
  if (!answer) throw new Error('The in-app browser decides about locations elsewhere: look for "geolocation" there.');
  return browser.replace(...answer);
}

/** Where Capacitor writes the body of a request or finds none, and what tells Android its length. */
const LENGTHS = [
  [
    'void writeRequestBody(String body) throws IOException {',
    '\n        connection.setFixedLengthStreamingMode(body.getBytes(StandardCharsets.UTF_8).length);',
  ],
  [
    'connection.setRequestBody(call, data, dataType);\n            }',
    ' else connection.getHttpConnection().setFixedLengthStreamingMode(0);',
  ],
];

/** A write whose length Android doesn't know is sent once more when its connection breaks, an order too. */
export function announceLengths(httpPlugin) {
  const [place, length] = LENGTHS.find(([code]) => httpPlugin.includes(code)) ?? [];
  if (!place) throw new Error("Capacitor's HTTP plugin sends bodies in another way now.");
  return httpPlugin.includes(place + length) ? httpPlugin : httpPlugin.replace(place, place + length);
}

/** Left alone, Android logs whoever comes next in at Google as the customer before them, without a question. */
export function forgetGoogleAccount(signIn) {
  const place = 'public void signOut() {\n';
  if (!signIn.includes(place)) throw new Error('The plugin for logins signs out of Google in another way now.');
  const call = '        mGoogleSignInClient.signOut();\n';
  return signIn.includes(call) ? signIn : signIn.replace(place, place + call);
}
