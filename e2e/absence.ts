import type { Page } from '@playwright/test';
import { type Span, spanToMs } from '../sandbox/clock';

/** The customer looks at other things for so long. Time goes by for the platform and for the page. */
export async function comeBackAfter(
  span: Span,
  { page, sandbox }: { page: Page; sandbox: { advance(span: Span): Promise<void> } },
): Promise<void> {
  const changeVisibility = (isHidden: boolean) =>
    page.evaluate((hidden) => {
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
      if (!('phone' in window)) return;
      window.phone.emit('App', hidden ? 'pause' : 'resume');
      window.phone.emit('App', 'appStateChange', { isActive: !hidden });
    }, isHidden);
  await changeVisibility(true);
  await sandbox.advance(span);
  await page.evaluate((away) => {
    const PageDate = Date;
    const now = () => PageDate.now() + away;
    window.Date = new Proxy(PageDate, {
      construct: (target, values, kind) => Reflect.construct(target, values.length > 0 ? values : [now()], kind),
      get: (target, key) => (key === 'now' ? now : Reflect.get(target, key)),
    });
  }, spanToMs(span));
  await changeVisibility(false);
}
