export enum MouseButton {
  UNKNOWN = -1,
  LEFT = 1,
  MIDDLE = 2,
  RIGHT = 3,
}

const BUTTONS = [MouseButton.LEFT, MouseButton.MIDDLE, MouseButton.RIGHT];

export function getMouseButton(event?: { button?: number } | null): MouseButton {
  return BUTTONS[event?.button ?? -1] ?? MouseButton.UNKNOWN;
}
