const SECONDS_A_DAY = 24 * 60 * 60;

export class CookieStorage {
  /** The cookie's text; null when there is no such cookie. */
  get(name: string): string | null {
    const prefix = `${encodeURIComponent(name)}=`;
    const cookie = document.cookie.split('; ').find((text) => text.startsWith(prefix));
    return cookie === undefined ? null : decode(cookie.slice(prefix.length));
  }

  /** Without a number of days the cookie lasts as long as the browser's session; -1 removes it. */
  set(name: string, value: string | number, days?: number): void {
    const lifetime = days === undefined ? '' : `; Max-Age=${days * SECONDS_A_DAY}`;
    const secure = location.protocol === 'https:' ? '; Secure' : '';
    document.cookie = `${encodeURIComponent(name)}=${encodeURIComponent(value)}; Path=/; SameSite=Lax${lifetime}${secure}`;
  }
}

/** Other scripts write cookies too, and not all of them encode. */
function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
