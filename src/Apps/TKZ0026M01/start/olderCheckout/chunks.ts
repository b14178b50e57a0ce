import type { ChunkMap } from '@/framework/app/AsyncContainerLoader';
import { dictionaries } from '@/texts';
import { chunks as chunksOfToday } from '../chunks';

// Listed here, since the build of today's shop holds all that the common list names.
dictionaries.OlderCheckout = async () => (await import('@/texts/OlderCheckout.json')).default;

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
