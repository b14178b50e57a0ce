import { ApiError, type ApiErrorType, NO_ANSWER } from './ApiError';

/** An answer of the platform's client, or of a client for other services. */
type Answer = { isOk: boolean; data: unknown } & ({ status: number } | { statusCode: number });

/** The body of a request's answer; a refusal and a missing answer become an `ApiError`. */
export async function dataOf<T>(request: Promise<Answer>, type: ApiErrorType): Promise<T> {
  const response = await request.catch((cause: unknown) => {
    if (cause instanceof ApiError) throw cause;
    throw new ApiError({ type, code: NO_ANSWER, message: messageOf(cause), cause });
  });
  if (!response.isOk) throw failureOf(response, type);
  return response.data as T;
}

/**
 * The error for an answer that is a refusal. What a server says that has failed itself is for the log: the error
 * has no data then, which callers show to customers.
 */
export function failureOf(response: Answer, type: ApiErrorType, message?: string): ApiError {
  const { data } = response;
  const status = 'status' in response ? response.status : response.statusCode;
  return new ApiError({
    type,
    code: String(status),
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
