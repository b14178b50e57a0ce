import type { Page } from '@playwright/test';
import { PhoneAccounts } from './PhoneAccounts';
import { PhoneCamera } from './PhoneCamera';
import { PhoneFiles } from './PhoneFiles';
import { installHttp } from './phoneHttp';
import { PhoneKeyboard } from './PhoneKeyboard';
import { PhoneNetwork } from './PhoneNetwork';

type Emit = (plugin: string, event: string, data?: unknown) => Promise<unknown>;

type Answers = Record<string, Record<string, unknown>>;

export type PhoneParts = Awaited<ReturnType<typeof addParts>>;

/** Puts what these parts answer into `answers`. Each is written from the source of the plugin that it plays. */
export async function addParts(page: Page, platform: 'android' | 'ios', emit: Emit, answers: Answers) {
  const accounts = new PhoneAccounts(
    platform,
    () => (answers.AppTrackingTransparency.getStatus as { status: string }).status === 'authorized',
  );
  const camera = new PhoneCamera(page, platform);
  const files = new PhoneFiles(platform);
  const network = new PhoneNetwork(page, platform);
  const keyboard = new PhoneKeyboard(
    page,
    (event, data) => emit('Keyboard', event, data),
    () => (answers.Device.getInfo as { androidSDKVersion?: number }).androidSDKVersion,
  );
  Object.assign(answers, {
    Camera: camera.calls,
    // Answered in the page.
    CapacitorHttp: { request: null },
    FileOpener: files.opener,
    Filesystem: files.filesystem,
    FirebaseAuthentication: accounts.calls,
    Keyboard: keyboard.calls,
    Network: network.calls,
  });
  await page.addInitScript(installHttp, platform);
  await network.watch();
  return { accounts, camera, files, keyboard, network };
}
