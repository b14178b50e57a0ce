/** Facebook gives an iPhone whose owner doesn't allow tracking no token that the platform could use. */
export class TrackingRefusedError extends Error {}
