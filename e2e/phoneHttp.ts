interface HttpRequest {
  url: string;
  method?: string;
  headers?: Record<string, string>;
  data?: unknown;
  connectTimeout?: number;
  readTimeout?: number;
}

/**
 * The phone's own HTTP stack, through which the application asks the platform. It runs in the page, whose network
 * it shares. What becomes of bodies on the way out and back is that of Capacitor's HttpRequestHandler.
 */
export function installHttp(platform: string): void {
  if (window !== window.top) return;
  const isAndroid = platform === 'android';

  /** Android tries in this order: a text keeps its escapes, and what can't be read stays as it came. */
  const parseOnAndroid = (text: string): unknown => {
    const trimmed = text.trim();
    if (!trimmed) return '';
    if (/^".*"$/.test(trimmed)) return trimmed.slice(1, -1);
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

  async function ask(request: HttpRequest): Promise<object> {
    const { url, method = 'GET', headers, data, connectTimeout, readTimeout = 600_000 } = request;
    const sent = new Headers(headers);
    // Without a type there is no body, and Android sends none with a question.
    const hasBody = sent.has('content-type') && (!isAndroid || /^(DELETE|PATCH|POST|PUT)$/.test(method));
    const text = typeof data === 'string' || data === undefined ? data : JSON.stringify(data);
    const signal = AbortSignal.timeout(isAndroid ? readTimeout : (connectTimeout ?? readTimeout));
    const answer = await fetch(url, { method, headers: sent, body: hasBody ? text : undefined, signal });
    const body = await answer.text();
    const type = answer.headers.get('content-type') ?? '';
    const isJson = type.includes('application/json');
    return {
      status: answer.status,
      headers: Object.fromEntries(answer.headers),
      url: answer.url,
      data: isJson ? (isAndroid ? parseOnAndroid : parseOnIPhone)(body) : body,
      ...(isAndroid && answer.status >= 400 && { error: true }),
    };
  }

  const fail = (error: Error) => {
    const isLate = error.name === 'TimeoutError';
    const [code, message] = isAndroid
      ? [isLate ? 'SocketTimeoutException' : 'ConnectException', isLate ? 'timeout' : 'Failed to connect']
      : ['NSURLErrorDomain', isLate ? 'The request timed out.' : 'Could not connect to the server.'];
    return { refusedWith: { code, message } };
  };

  const { phoneCall } = window;
  window.phoneCall = (plugin, method, options) =>
    plugin === 'CapacitorHttp' ? ask(options as HttpRequest).catch(fail) : phoneCall(plugin, method, options);
}
