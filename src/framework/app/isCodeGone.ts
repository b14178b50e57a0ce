import { BUILD } from './build';

/**
 * True when the server doesn't have the code any more, as after a new version of the application. Browsers name the
 * file that is missing; of one that doesn't, the build's first script is asked for, which goes with the others.
 */
export async function isCodeGone(error: unknown): Promise<boolean> {
  const [file] = /[^\s"'()]+\.(?:js|css)\b/.exec(String(error)) ?? [BUILD];
  if (!file) return false;
  try {
    const { status, headers } = await fetch(new URL(file, location.href), { method: 'HEAD', cache: 'no-store' });
    // Some servers give the host page for whatever they don't have.
    return status === 404 || status === 410 || Boolean(headers.get('content-type')?.startsWith('text/html'));
  } catch {
    return false;
  }
}
