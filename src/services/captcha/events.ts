/** The provider's script is there. */
export class CaptchaLoadedEvent {}

/** A new picture of letters is there. */
export class CaptchaImageLoadedEvent {}
