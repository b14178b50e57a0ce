/** The rows of bars, where nothing is read or tapped that the next step needs */
const TAB_BAR = '.tab-bar';
const HEADERS = '.drawer.is-open :is(.drawer-drop, .drawer-header), .dialog-header, ion-header';
const CONTROLS = 'button, a, input, ion-button';
/** Pixels around a message in a header, and the least that one can be read in */
const GAP = 4;
const LEAST_WIDTH = 200;

/** Where a message lies. */
export interface MessagePlace {
  /** The dialog that it is told in; without one, the page */
  dialog: Element | null;
  isInHeader: boolean;
  /** Of the row, in pixels */
  height: number;
  /** It is held at one end of the screen, and grows from there. */
  style: { left: string; width: string; top?: string; bottom: string };
}

/**
 * A message takes the row of the tab bar. Where an overlay covers that, it takes the title's place in the header. One
 * that is too high for the tab bar, or that controls leave no room for, lies right below the header.
 */
export function findMessagePlace(message: HTMLElement, isHigh: boolean): MessagePlace {
  // The page is what messages are held at. It may end above the keyboard by itself.
  const pageHeight = document.body.clientHeight;
  const screenHeight = Math.min(pageHeight, window.visualViewport?.height ?? pageHeight);
  const row = (selector: string) =>
    [...document.querySelectorAll(selector)].filter((bar) => isInFront(bar, message)).at(-1);

  const tabs = row(TAB_BAR)?.getBoundingClientRect();
  // On a phone that lies on its side the tabs stand beside the page, and behind a keyboard nothing can be read.
  const hasTabs = tabs && tabs.width > tabs.height && tabs.bottom <= screenHeight;
  const header = hasTabs && !isHigh ? undefined : row(HEADERS);
  if (!header) {
    const { left, width, height } = hasTabs ? tabs : { left: 0, width: window.innerWidth, height: 0 };
    const bottom = pageHeight - (hasTabs ? tabs.bottom : screenHeight);
    return { dialog: null, isInHeader: false, height, style: { left: px(left), width: px(width), bottom: px(bottom) } };
  }

  const dialog = header.closest('[role="dialog"]');
  const sheet = header.closest('.drawer-content');
  const { top: headerTop, bottom } = header.getBoundingClientRect();
  const clockBottom = heightOfClock();
  const top = Math.max(headerTop, clockBottom);
  const { left, right } = widestGap(sheet ?? header, { top, bottom });
  const isRoomy = !hasTabs && right - left >= LEAST_WIDTH;
  const across = isRoomy
    ? { left: px(left + GAP), width: px(right - left - 2 * GAP) }
    : { left: px(GAP), width: px(window.innerWidth - 2 * GAP) };
  // What a sheet's header has no room for grows out of the sheet, off its fields, as far as the screen goes.
  const style =
    sheet && message.offsetHeight + GAP < bottom - clockBottom
      ? { ...across, bottom: px(pageHeight - bottom + GAP) }
      : { ...across, top: px((sheet ? clockBottom : isRoomy ? top : bottom) + GAP), bottom: 'auto' };
  return { dialog, isInHeader: true, height: isRoomy ? bottom - top - 2 * GAP : 0, style };
}

/** Of the strip behind the phone's clock, which `Root` draws and headers reach into */
function heightOfClock(): number {
  const root = document.querySelector('.root');
  return (root && parseFloat(getComputedStyle(root, '::before').height)) || 0;
}

const px = (length: number) => `${Math.round(length)}px`;

/** What lies under an overlay is covered already. */
function isInFront(bar: Element, message: Element) {
  const { left, top, width, height } = bar.getBoundingClientRect();
  if (!width || !height) return false;
  const hit = document
    .elementsFromPoint(left + width / 2, top + height / 2)
    .find((candidate) => !message.contains(candidate));
  return hit !== undefined && (bar.contains(hit) || hit.contains(bar));
}

/** Between the controls of a header */
function widestGap(bar: Element, row: { top: number; bottom: number }) {
  const own = bar.getBoundingClientRect();
  const controls = Array.from(bar.querySelectorAll(CONTROLS), (control) => control.getBoundingClientRect())
    .filter(({ width, top, bottom }) => width > 0 && top < row.bottom && bottom > row.top)
    .sort((a, b) => a.left - b.left);
  let widest = { left: own.left, right: own.left };
  let left = own.left;
  for (const control of [...controls, { left: own.right, right: own.right }]) {
    if (control.left - left > widest.right - widest.left) widest = { left, right: control.left };
    left = Math.max(left, control.right);
  }
  return widest;
}
