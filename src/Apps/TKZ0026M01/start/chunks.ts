import type { ChunkMap } from '@/framework/app/AsyncContainerLoader';
import appContainerLoader from './appContainerLoader';

/** Groups of services by the names under which features ask for them. */
export const chunks: ChunkMap = {
  // Nothing starts without these, so they come with the start-up's own code.
  Global: async () => ({ default: appContainerLoader }),
};
