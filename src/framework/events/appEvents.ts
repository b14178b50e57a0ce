import type { App } from 'vue';

// The steps of the start-up, in their order.

/** The services exist and their annotations are live. */
export class FrontStartupEvent {
  static readonly isLasting = true;
}

/** The texts are there; the component tree is about to be built. */
export class AppBeforeCreateEvent {}

export class AppCreatedEvent {
  app!: App;
}

export class FrontBeforeRenderEvent {
  static readonly isLasting = true;
}

/** The component tree is on the page. What needs the finished application starts here. */
export class FrontReadyEvent {
  static readonly isLasting = true;
}

export class AppRunFinishedEvent {}

/** The end of a render on a server, so never published on a phone. */
export class SSRAfterRenderEvent {}

/** The application came to the foreground or left it. */
export class AppStateChangeEvent {
  isActive!: boolean;
}

/** The application is back in the foreground. What may have grown old meanwhile loads again. */
export class ResumeApplicationEvent {}

/**
 * Back after so long that the prices and days on the screens may be those of the past, see `OnLongAbsence`. The cart
 * tells it too, when it has another price than the screen or can't have what that offers.
 */
export class LongAbsenceEvent {}
