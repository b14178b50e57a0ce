import { xxh32 } from '@/framework/utils/text/xxh32';

/** The caches in front of the platform keep an answer under a key in its address. */
export class OndrelCacheService {
  /** Equal texts, equal answers. */
  buildHashKey(text: string): string {
    return String(xxh32(text));
  }
}
