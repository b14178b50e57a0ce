import type { ClientState } from './ClientService';
import type { UIAlertType } from './enums';

/** The window was measured: the state after it. */
export class ClientResizeEvent implements ClientState {
  width!: number;
  height!: number;
  device!: ClientState['device'];
  touchEventsAvailable!: boolean;
  isDarkTheme!: boolean;
  pixelRatio!: number;
}

/** The user pulled a view down and it has loaded again. */
export class PullToRefreshEvent {}

/** An overlay is about to take the focus. Who may cover it lets it wait. */
export class FocusTrapActivateEvent {}

/** What covered the screen is gone; overlays may take the focus. */
export class FocusTrapUnpauseEvent {}

/** The button of the alert dialog was pressed. */
export class NotificationButtonClickEvent {}

/** An alert for the screen on top. */
export class ShowAlertEvent {
  id!: string;
  message!: string;
  type!: UIAlertType;
  headline!: string | null;
  extended_message!: string | null;
}

export class CloseAlertEvent {}

/** A sheet of the toolkit is about to come or go. */
export class ToolkitModalToggleEvent {}

/** Every zoomable picture goes to a level at a point of the window. */
export class ZoomToClickEvent {
  newVal!: number;
  oldVal!: number;
  x!: number;
  y!: number;
}

/** A dialog modal has opened. Offers in it count as the modal's list until it closes. */
export class ModalOpenedEvent {}

export class ModalClosedEvent {}
