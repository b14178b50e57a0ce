import type { ValueOf } from '@/framework/config/FrameworkEnums';

export const RequestOrigin = { SERVER: 'SERVER', FRONT: 'FRONT' } as const;
export type RequestOrigin = ValueOf<typeof RequestOrigin>;

export interface HeaderPair {
  name: string;
  value: string;
}

/** One request. What only its answer tells is -1, null or empty until then. */
export interface ApiMonitorEntry {
  id: string;
  method: string;
  /** Of the service that was asked. */
  baseUrl: string;
  /** Absolute. */
  url: string;
  /** The cache in front of the platform has answered. */
  isCacheHit: boolean;
  origin: RequestOrigin;
  /** Of the high-resolution clock, like `time`. */
  start: number;
  /** How long it took. */
  time: number;
  /** "16.03.26 10:00:00" */
  date: string;
  /** Characters of the answer. */
  size: number;
  statusCode: number;
  requestPayload?: string;
  description?: string;
  responseBody: unknown;
  status: 'PENDING' | 'DONE' | 'INTERRUPTED';
  requestHeaders: HeaderPair[];
  responseHeaders: HeaderPair[];
  /** Where in the code the request was made. */
  debugCallstack: string | null;
  fromInternalCache: boolean;
}

/** Stands for a body that is too large to be kept. */
export const TRUNCATED = '__KORVO_TRUNCATED__';
