import type { ChunkMap } from '@/framework/app/AsyncContainerLoader';
import { chunks as chunksOfToday } from '../chunks';

/** Those that only the older checkout loads. */
const olderChunks: ChunkMap = {
  OlderCheckout: {
    services: async () => (await import('@/services/olderCheckout/loader')).olderCheckoutLoader,
    texts: ['OlderCheckout'],
    needs: [
      'Base',
      'Address',
      'Cart',
      'Delivery',
      'Order',
      'Payment',
      'Points',
      'Precart',
      'ProductServices',
      'Warranties',
    ],
  },
};

export const chunks: ChunkMap = { ...chunksOfToday, ...olderChunks };
