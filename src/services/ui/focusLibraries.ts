// Loaded together, when the first overlay opens.
export { createFocusTrap } from 'focus-trap';
export { isFocusable, tabbable } from 'tabbable';
