import { Capacitor, CapacitorHttp } from '@capacitor/core';

export interface NativeFetchInit {
  method: string;
  headers: Headers;
  body?: string;
  signal?: AbortSignal;
}

interface NativeAnswer {
  status: number;
  headers: Record<string, string>;
  data: unknown;
}

/** A connection that has gone silent ends after this, so that no request waits for ever. */
const TIMEOUT = 60_000;

/** Answers with these may have no body. */
const STATUS_WITHOUT_BODY = [204, 205, 304];

/** `fetch` through the phone's own HTTP stack, which knows no cross-origin rules; in a browser `fetch` itself. */
export async function nativeFetch(url: string, { signal, ...init }: NativeFetchInit): Promise<Response> {
  const end = endOf(signal);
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
  // JSON arrives parsed or as text, depending on the phone and the content type.
  const body = typeof data === 'string' ? data : JSON.stringify(data ?? null);
  return new Response(STATUS_WITHOUT_BODY.includes(status) ? null : body, { status, headers });
}

/** When the caller gives the request up or its time is over, which counts until the whole body is there. */
function endOf(signal?: AbortSignal): AbortSignal {
  if (signal?.aborted) throw signal.reason;
  const controller = new AbortController();
  signal?.addEventListener('abort', () => controller.abort(signal.reason));
  setTimeout(() => controller.abort(new Error('The request took too long.')), TIMEOUT);
  return controller.signal;
}

/** iPhones refuse an address with a character that needs escaping, unless nothing in it is escaped yet. */
function escapeUrl(url: string): string {
  return url.replace(/[^\w\-.~!$&'()*+,;=:@/?#%[\]]/gu, encodeURIComponent);
}
