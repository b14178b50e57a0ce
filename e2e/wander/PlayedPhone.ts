import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox';
import { flickAndStop } from '../finger';
import type { Phone as Plugins } from '../phone';
import { Phone } from './Phone';
import type { Control, Screen } from './screen';

/** The application as it runs on a phone. */
export class PlayedPhone extends Phone {
  private fPictures = 0;

  constructor(
    page: Page,
    sandbox: Sandbox,
    private readonly fPlugins: Plugins,
  ) {
    super(page, sandbox);
    // An iPhone's swipe does nothing where Android's button leaves the application.
    fPlugins.answers.App.minimizeApp = null;
  }

  override async start(url: string, isWatched: boolean): Promise<void> {
    await this.page.addInitScript(waitForPhone);
    await super.start(url, isWatched);
  }

  override async restart(): Promise<void> {
    await this.fPlugins.browser.end();
    await super.restart();
  }

  override async open(link: string): Promise<void> {
    this.touched.push(link);
    await this.fPlugins.leave();
    await this.fPlugins.comeBack(link);
  }

  override wait(seconds: number): Promise<Screen> {
    this.fPlugins.files.closeReader();
    return super.wait(seconds);
  }

  override async tap(control: Control, options?: { twice?: boolean }): Promise<boolean> {
    if (/zdjęci|plik/i.test(control.name)) this.fPlugins.camera.next = await this.takePicture();
    return super.tap(control, options);
  }

  override async type(field: Control, text: string): Promise<void> {
    await this.fPlugins.keyboard.open();
    await super.type(field, text);
    await this.fPlugins.keyboard.close();
  }

  /** Of what the web view takes for a stop the application must make no tap. */
  async flickAndStop(): Promise<void> {
    const clicks = await this.page.evaluateHandle(() => {
      const seen: { isTrusted: boolean }[] = [];
      window.addEventListener('click', ({ isTrusted }) => seen.push({ isTrusted }), true);
      return seen;
    });
    await flickAndStop(this.page, { x: 195, y: 600 }, { x: 195, y: 300 });
    await this.wait(1);
    const seen = await clicks.jsonValue();
    if (seen.length > 0 && !seen.some(({ isTrusted }) => isTrusted))
      throw new Error('The finger that stopped a list tapped');
  }

  /** Each has a width of its own, since the platform refuses the same picture twice. */
  private async takePicture(): Promise<Buffer> {
    this.fPictures += 1;
    const picture = await this.page.evaluate((width) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height: 40 });
      canvas.getContext('2d')!.fillRect(0, 0, 20, 20);
      return canvas.toDataURL('image/jpeg').split(',')[1];
    }, 40 + this.fPictures);
    return Buffer.from(picture, 'base64');
  }
}

/** Runs inside the page, by itself: its time stands until the phone has answered. */
function waitForPhone(): void {
  if (window !== window.top) return;
  /** The network is slow by the page's clock, and the others answer when the customer is done, or never. */
  const SLOW = ['CapacitorHttp', 'Camera', 'FileOpener'];
  const { phoneCall } = window;
  window.phoneCall = (plugin, method, options) => {
    const answer = phoneCall(plugin, method, options);
    return SLOW.includes(plugin) ? answer : window.pageClock.during(answer);
  };
}
