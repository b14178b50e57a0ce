import { ApiError, type ApiErrorType, NO_ANSWER, NOT_SENT } from './ApiError';

/** An answer of the platform's client, or of a client for other services. */
type Answer = { isOk: boolean; data: unknown } & ({ status: number } | { statusCode: number });

/** The body of a request's answer; a refusal and a missing answer become an `ApiError`. */
export async function dataOf<T>(request: Promise<Answer>, type: ApiErrorType): Promise<T> {
  const response = await answerTo(request, type);
  if (!response.isOk) throw failureOf(response, type);
  return response.data as T;
}

/** A request's answer, also a refusal; only a missing one becomes an `ApiError`. */
export function answerTo<T>(request: Promise<T>, type: ApiErrorType): Promise<T> {
  const wasOnline = navigator.onLine;
  return request.catch((cause: unknown) => {
    if (cause instanceof ApiError) throw cause;
    const code = wasOnline || navigator.onLine ? NO_ANSWER : NOT_SENT;
    throw new ApiError({ type, code, message: messageOf(cause), cause });
  });
}

/**
 * What the text of an answer says. One that is neither empty nor JSON comes from a server in between, such as a
 * maintenance page: whatever its status, the service itself hasn't answered.
 */
export function readBody(text: string): { data: unknown; isAnswer: boolean } {
  if (!text.trim()) return { data: null, isAnswer: true };
  try {
    return { data: JSON.parse(text) as unknown, isAnswer: true };
  } catch {
    return { data: null, isAnswer: false };
  }
}

/**
 * The error for an answer that isn't ok. What a server says that has failed itself is for the log: the error
 * has no data then, which callers show to customers.
 */
export function failureOf(response: Answer, type: ApiErrorType, message?: string): ApiError {
  const { data } = response;
  const status = 'status' in response ? response.status : response.statusCode;
  return new ApiError({
    type,
    code: status < 300 && !response.isOk ? NO_ANSWER : String(status),
    message: message ?? JSON.stringify(data),
    data: status < 500 && data,
  });
}

/** For `catch`: null in place of an answer with one of these statuses. */
export function nullFor(...statuses: number[]): (error: unknown) => null {
  return (error) => {
    if (error instanceof ApiError && statuses.includes(Number(error.code))) return null;
    throw error;
  };
}

function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
