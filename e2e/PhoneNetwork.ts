import type { Page } from '@playwright/test';

/** What the phone says of its network, which is that of the journey's browser. */
export class PhoneNetwork {
  /** As with some VPNs: Android has never been let through to try whether the network works. */
  isUntried = false;

  constructor(
    private readonly fPage: Page,
    private readonly fPlatform: 'android' | 'ios',
  ) {}

  readonly calls = {
    getStatus: async () => {
      if (!(await this.fPage.evaluate(() => navigator.onLine))) return { connected: false, connectionType: 'none' };
      if (this.isUntried && this.fPlatform === 'android') return { connected: false, connectionType: 'unknown' };
      return { connected: true, connectionType: 'wifi' };
    },
  };

  /** Before the page opens. */
  async watch(): Promise<void> {
    await this.fPage.addInitScript(() => {
      const tell = async () => {
        const status = await window.phoneCall('Network', 'getStatus', {});
        window.phone.emit('Network', 'networkStatusChange', status);
      };
      if (window === window.top) for (const event of ['online', 'offline']) window.addEventListener(event, tell);
    });
  }
}
