// The values that components of the kit take and compare against.

export enum ESize {
  SMALLER = 'smaller',
  TINY = 'tiny',
  SMALL = 'small',
  NORMAL = 'normal',
  BIG = 'big',
}

export enum EButtonSize {
  SMALL = 'small',
  NORMAL = 'normal',
  MEDIUM = 'medium',
  LARGE = 'large',
  BIG = 'big',
}

export enum UIButtonVariant {
  PRIMARY = 'primary',
  SECONDARY = 'secondary',
  LINK = 'link',
  TERTIARY = 'tertiary',
  PLAIN = 'plain',
  QUATERNARY = 'quaternary',
  UNSTYLED = 'unstyled',
  SHORT = 'short',
}

export enum UIAlertType {
  INFO = 'info',
  INFO_BLUE = 'blue_info',
  INFO_WHITE = 'white_info',
  INFO_MODAL = 'info_modal',
  SUCCESS = 'success',
  WARNING = 'warning',
  ERROR = 'error',
  SPECIAL = 'special',
}

export enum UIAlertIcon {
  DEFAULT = 'default',
  CHECK = 'check',
}

export enum UIAlertButton {
  DEFAULT = 'default',
  PRIMARY = 'primary',
  SECONDARY = 'secondary',
}

export enum UIAlertWidth {
  NARROW = 'narrow',
  SHORT = 'short',
  LONG = 'long',
}

export enum UISize {
  SMALL = 'small',
  MEDIUM = 'medium',
  LARGE = 'large',
  FULL = 'full',
}

/** How an image finds out that it must load. */
export enum LazyLoadDetection {
  DETECT_INTERSECTION = 'DETECT_INTERSECTION',
  DETECT_VISIBLE = 'DETECT_VISIBLE',
  DETECT_MANUAL = 'DETECT_MANUAL',
}

export enum UISide {
  LEFT = 'left',
  RIGHT = 'right',
}

/** How zoomed content is held within its frame. */
export enum UIPlacement {
  UNSET = 'unset',
  INSIDE = 'inside',
  OUTSIDE = 'outside',
}

export enum UIInputType {
  TEXT = 'text',
  TEXTAREA = 'textarea',
  EMAIL = 'email',
  PASSWORD = 'password',
  PHONE = 'phone',
  NUMBER = 'number',
  SEARCH = 'search',
}

export enum KeyboardKey {
  ARROW_UP = 'ArrowUp',
  ARROW_DOWN = 'ArrowDown',
  ARROW_LEFT = 'ArrowLeft',
  ARROW_RIGHT = 'ArrowRight',
  ENTER = 'Enter',
  ESCAPE = 'Escape',
  SPACE = ' ',
  TAB = 'Tab',
  ALT = 'Alt',
  SHIFT = 'Shift',
  CONTROL = 'Control',
  CAPS_LOCK = 'CapsLock',
  META = 'Meta',
  HOME = 'Home',
  END = 'End',
}

export enum NavigationMethod {
  KEYBOARD = 'keyboard',
  MOUSE = 'mouse',
  TOUCH = 'touch',
  PEN = 'pen',
}

export enum UITheme {
  LIGHT = 'light',
  DARK = 'dark',
}

export enum EVariant {
  HORIZONTAL = 'horizontal',
  VERTICAL = 'vertical',
}

export enum ESpaceBetween {
  NORMAL = 'normal',
  LONG = 'long',
  EXTRA_LONG = 'extra-long',
}

/** Whether a radio item's label holds the input or stands beside it. */
export enum ELabelMode {
  WRAPPER = 'wrapper',
  SIBLING = 'sibling',
}

/** The badge on an order's item. */
export enum EType {
  DEFAULT = 'default',
  DANGER = 'danger',
  SET = 'set',
  OUTLET = 'outlet',
  SUCCESS = 'success',
}

export enum TooltipPosition {
  TOP = 'top',
  DOWN = 'down',
}

export enum TooltipPointerPosition {
  LEFT = 'left',
  RIGHT = 'right',
  MIDDLE = 'middle',
}

export enum TooltipVariant {
  STANDARD = 'standard',
  WIDE = 'wide',
}

export enum PasswordToggleType {
  TEXT = 'text',
  ICON = 'icon',
}

export enum UploadFileType {
  IMAGE = 'image',
  ANY = 'upload',
}

export enum SizeScale {
  SMALL = 'small',
  MEDIUM = 'medium',
  BIG = 'big',
}

export enum CartProductsSize {
  SMALL = 'small',
  LARGE = 'large',
}

export enum EmblemPlace {
  PRODUCT = 'product',
  LISTING = 'listing',
  CART = 'cart',
}

export enum EmblemSize {
  BIG = 'big',
  MEDIUM = 'medium',
  SMALL = 'small',
}

export enum EmblemZone {
  DEFAULT = 'above_name',
  SEARCH = 'above_name_search',
}

export enum EmblemKind {
  BASIC = 'basic',
  DISCOUNT = 'discount',
  QX_PLUS = 'qx-plus',
  TOTAL = 'total',
}

/** The label of the lowest price of the last 30 days. */
export enum OmnibusLabelVersion {
  LONG = 'long',
  SHORT = 'short',
}
