import { availableParallelism, totalmem } from 'node:os';

/** The gigabytes of this machine, or of the container, which often has all processors and only a part of the memory. */
export const MEMORY = Math.min(totalmem(), process.constrainedMemory() || Infinity) / 2 ** 30;

/** How many journeys run side by side. Each takes a gigabyte. */
export const WORKERS = Math.max(1, Math.min(availableParallelism(), Math.floor(MEMORY / 1.25)));
