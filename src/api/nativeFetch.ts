import { Capacitor, CapacitorHttp } from '@capacitor/core';

export interface NativeFetchInit {
  method: string;
  headers: Headers;
  body?: BodyInit;
  credentials?: RequestCredentials;
  signal?: AbortSignal;
}

interface NativeAnswer {
  status: number;
  headers: Record<string, string>;
  data: unknown;
}

/** A connection that has gone silent ends after this, so that no request waits for ever. */
const TIMEOUT = 60_000;
/** Nobody tells how far an upload is, so it gets the time that it takes on the poorest network. */
const SLOWEST_BYTES_A_MS = 4;

/** Answers with these may have no body. */
const STATUS_WITHOUT_BODY = [204, 205, 304];

/** `fetch` through the phone's own HTTP stack, which knows no cross-origin rules; in a browser `fetch` itself. */
export async function nativeFetch(url: string, { signal, ...init }: NativeFetchInit): Promise<Response> {
  const end = endOf(signal, TIMEOUT + (typeof init.body === 'string' ? init.body.length : 0) / SLOWEST_BYTES_A_MS);
  if (!Capacitor.isNativePlatform()) return fetch(url, { ...init, signal: end });

  const request = CapacitorHttp.request({
    url: escapeUrl(url),
    method: init.method,
    headers: Object.fromEntries(init.headers),
    data: init.body,
    connectTimeout: TIMEOUT,
    readTimeout: TIMEOUT,
  });
  const ended = new Promise<never>((_, reject) => {
    end.addEventListener('abort', () => reject(end.reason as Error));
  });
  const { status, headers, data } = (await Promise.race([request, ended])) as NativeAnswer;
  const body = STATUS_WITHOUT_BODY.includes(status) ? null : textOf(data, new Headers(headers));
  return new Response(body, { status, headers });
}

/** What the platform has sent, which arrives parsed where the phone knows its type. */
function textOf(data: unknown, headers: Headers): string {
  if (typeof data !== 'string') return JSON.stringify(data ?? null);
  if (!data || !headers.get('content-type')?.includes('application/json')) return data;
  // A text has lost its quotes on the way. Android leaves its escapes, and hands on as it is what isn't JSON.
  if (Capacitor.getPlatform() === 'android') return `"${data}"`;
  // An iPhone puts a sentence of its own in the place of an empty answer, whose length may not be told.
  return Number(headers.get('content-length')) ? JSON.stringify(data) : '';
}

/** When the caller gives the request up or its time is over, which counts until the whole body is there. */
function endOf(signal: AbortSignal | undefined, limit: number): AbortSignal {
  if (signal?.aborted) throw signal.reason;
  const controller = new AbortController();
  signal?.addEventListener('abort', () => controller.abort(signal.reason));
  setTimeout(() => controller.abort(new Error('The request took too long.')), limit);
  return controller.signal;
}

/** iPhones refuse an address with a character that needs escaping, unless nothing in it is escaped yet. */
function escapeUrl(url: string): string {
  return url.replace(/[^\w\-.~!$&'()*+,;=:@/?#%[\]]/gu, encodeURIComponent);
}
