/** Code that the customer was waiting for couldn't be fetched. Asking again tries again. */
export class ChunkFailedEvent {
  /** The server has another version of the application by now, and the code of this one never comes. */
  isGone!: boolean;
}
