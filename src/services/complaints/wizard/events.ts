/** The customer wants to leave a step after which answers are lost: its page asks first. */
export class OpenStepBackModalEvent {}

/** Brings a point of the step into view. */
export class CommonStepScrollEvent {
  /** From the top of the screen. */
  top!: number;
}
