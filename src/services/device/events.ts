export class ScreenReaderStateChangedEvent {
  isEnabled!: boolean;
}
