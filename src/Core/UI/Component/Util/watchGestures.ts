import { UISide } from '@/services/ui/enums';

interface Point {
  clientX: number;
  clientY: number;
}

interface GestureHandlers {
  onDoubleTap: (point: Point) => void;
  onSwipe: (side: UISide) => void;
}

const TAP_TIME = 250;
const TAP_MOVEMENT = 10;
const TAP_PAUSE = 300;
const TAP_DISTANCE = 40;
const SWIPE_DISTANCE = 30;
/** Pixels in a millisecond */
const SWIPE_SPEED = 0.3;

/** Double taps and quick sideways swipes of one finger. Returns what ends the watch. */
export function watchGestures(element: HTMLElement, { onDoubleTap, onSwipe }: GestureHandlers): () => void {
  let start: (Point & { time: number }) | null = null;
  let lastTap: (Point & { time: number }) | null = null;

  const handleStart = ({ touches, timeStamp }: TouchEvent) => {
    start = touches.length === 1 ? { ...pointOf(touches[0]), time: timeStamp } : null;
  };

  const handleEnd = ({ changedTouches: [touch], timeStamp }: TouchEvent) => {
    if (!start) return;
    const end = { ...pointOf(touch), time: timeStamp };
    const duration = end.time - start.time;
    const [x, y] = [end.clientX - start.clientX, end.clientY - start.clientY];

    if (Math.hypot(x, y) < TAP_MOVEMENT && duration < TAP_TIME) {
      const isSecond = lastTap && end.time - lastTap.time < TAP_PAUSE && distance(end, lastTap) < TAP_DISTANCE;
      lastTap = isSecond ? null : end;
      if (isSecond) onDoubleTap(end);
    } else if (Math.abs(x) > SWIPE_DISTANCE && Math.abs(x) > Math.abs(y) && Math.abs(x) / duration > SWIPE_SPEED) {
      onSwipe(x < 0 ? UISide.LEFT : UISide.RIGHT);
    }
    start = null;
  };

  element.addEventListener('touchstart', handleStart, { passive: true });
  element.addEventListener('touchend', handleEnd, { passive: true });
  return () => {
    element.removeEventListener('touchstart', handleStart);
    element.removeEventListener('touchend', handleEnd);
  };
}

const pointOf = ({ clientX, clientY }: Point): Point => ({ clientX, clientY });

const distance = (one: Point, other: Point) => Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY);
