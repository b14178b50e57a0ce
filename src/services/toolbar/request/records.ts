import type { ValueOf } from '@/framework/config/FrameworkEnums';
import type { HeaderPair } from '../api/records';

/** Who sends the request: the application's server, or the application. */
export const ToolbarRequestLevel = { SSR: 'SSR', FRONT: 'FRONT' } as const;
export type ToolbarRequestLevel = ValueOf<typeof ToolbarRequestLevel>;

export const ToolbarRequestMethod = {
  GET: 'GET',
  POST: 'POST',
  PUT: 'PUT',
  PATCH: 'PATCH',
  DELETE: 'DELETE',
} as const;
export type ToolbarRequestMethod = ValueOf<typeof ToolbarRequestMethod>;

export const ToolbarCacheHit = { HIT: 'HIT', MISS: 'MISS' } as const;
export type ToolbarCacheHit = ValueOf<typeof ToolbarCacheHit>;

/** The clients add these by themselves. */
export const ToolbarHiddenRequestHeaders = [
  'accept',
  'authorization',
  'content-type',
  'content-website',
  'x-api-token',
];

export interface RequestHeader {
  label: string;
  value: string;
}

export interface RequestForm {
  /** Below the platform's address, or a whole one of another service. Of a GraphQL request without the query. */
  uri: string;
  level: ToolbarRequestLevel;
  httpMethod: ToolbarRequestMethod;
  headers: RequestHeader[];
  /** The body, or the GraphQL query. */
  payload: string;
}

export interface ResponseForm {
  status: number | null;
  headers: HeaderPair[];
  /** The body as JSON, or what went wrong. */
  preview: string;
  /** Milliseconds. */
  time: number | null;
  cacheHit: ToolbarCacheHit | null;
}

/** What the application's server answers to a request that it has sent. */
export interface ServerAnswer {
  status: number;
  headers: HeaderPair[];
  data: unknown;
  cacheHit: ToolbarCacheHit | null;
  duration: number;
}
