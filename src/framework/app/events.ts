/** Code that the customer was waiting for couldn't be fetched. Asking again tries again. */
export class ChunkFailedEvent {}
