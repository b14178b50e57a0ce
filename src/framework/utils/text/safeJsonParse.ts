/** The parsed text, or the fallback for a text that is no JSON. */
export function safeJsonParse<T>(text: string, fallback: T): T;
export function safeJsonParse<T = unknown>(text: string): T | null;
export function safeJsonParse(text: string, fallback: unknown = null): unknown {
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return fallback;
  }
}
