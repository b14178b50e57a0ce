interface HttpRequest {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  data?: unknown;
  connectTimeout?: number;
  readTimeout?: number;
}

declare global {
  interface Window {
    phoneHttp(request: HttpRequest): Promise<object>;
  }
}

/**
 * The phone's own HTTP stack, through which the application asks the platform. It runs in the page, whose network
 * it shares. What becomes of bodies on the way out and back is that of Capacitor's HttpRequestHandler.
 */
export function installHttp(platform: string): void {
  const isAndroid = platform === 'android';

  /** Android reads JSON in this order: a text keeps its escapes, and what can't be read stays as it came. */
  const parseOnAndroid = (text: string): unknown => {
    const trimmed = text.trim();
    if (!trimmed) return '';
    if (/^".*"$/.test(trimmed)) return trimmed.slice(1, -1);
    if (/^-?\d+$/.test(trimmed) && Math.abs(Number(trimmed)) > 2 ** 31 - 1)
      throw Object.assign(new Error(`For input string: "${trimmed}"`), { code: 'NumberFormatException' });
    try {
      return JSON.parse(trimmed);
    } catch {
      return text;
    }
  };
  const parseOnIPhone = (text: string): unknown => {
    try {
      return JSON.parse(text);
    } catch {
      return 'The data couldn’t be read because it isn’t in the correct format.';
    }
  };

  window.phoneHttp = async ({ url, method = 'GET', headers = {}, data, connectTimeout, readTimeout }) => {
    const sent = new Headers(headers);
    // Without a type there is no body, and Android sends none with a question.
    const hasBody = sent.has('content-type') && (!isAndroid || /^(DELETE|PATCH|POST|PUT)$/.test(method));
    const text = typeof data === 'string' || data === undefined ? data : JSON.stringify(data);
    const end = AbortSignal.timeout((isAndroid ? readTimeout : (connectTimeout ?? readTimeout)) ?? 600_000);
    let answer: Response;
    let body: string;
    try {
      answer = await fetch(url, { method, headers: sent, body: hasBody ? text : undefined, signal: end });
      body = await answer.text();
    } catch {
      const [code, message] = end.aborted
        ? [isAndroid ? 'SocketTimeoutException' : 'NSURLErrorDomain', isAndroid ? 'timeout' : 'The request timed out.']
        : [isAndroid ? 'ConnectException' : 'NSURLErrorDomain', 'Could not connect to the server.'];
      throw Object.assign(new Error(message), { code });
    }
    const type = answer.headers.get('content-type') ?? '';
    const isRefused = answer.status >= 400;
    const isJson =
      type.includes('application/json') || (isAndroid && isRefused && type.includes('application/vnd.api+json'));
    const parse = isAndroid ? parseOnAndroid : parseOnIPhone;
    // Android reads by lines, and drops the end of the last.
    const read = isAndroid ? body.replace(/\r\n?/g, '\n').replace(/\n$/, '') : body;
    return {
      status: answer.status,
      // An iPhone writes their names small, Android as they came.
      headers: Object.fromEntries(answer.headers),
      url: answer.url,
      data: isJson ? parse(read) : read,
      ...(isAndroid && isRefused && { error: true }),
    };
  };
}
