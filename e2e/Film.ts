import type { CDPSession, Page } from '@playwright/test';

interface Frame {
  picture: string;
  /** In seconds. */
  time: number;
}

/** A shorter moment isn't seen. */
const SHORTEST = 0.1;

/** Films a page as it is drawn, and finds where its content was gone or in the dark. */
export class Film {
  private readonly fFrames: Frame[] = [];

  private constructor(
    private readonly fPage: Page,
    private readonly fSession: CDPSession,
  ) {}

  static async start(page: Page): Promise<Film> {
    const session = await page.context().newCDPSession(page);
    const film = new Film(page, session);
    session.on('Page.screencastFrame', ({ data, metadata, sessionId }) => {
      film.fFrames.push({ picture: data, time: metadata.timestamp ?? Date.now() / 1000 });
      void session.send('Page.screencastFrameAck', { sessionId }).catch(() => undefined);
    });
    await session.send('Page.startScreencast', { format: 'jpeg', quality: 60, maxWidth: 195, maxHeight: 422 });
    return film;
  }

  /** Where the screen was blank or dark: "blank for 0.4 s, 2.1 s after the start". */
  async end(): Promise<string[]> {
    await this.fSession.send('Page.stopScreencast');
    const looks = await this.fPage.evaluate(
      judge,
      this.fFrames.map(({ picture }) => picture),
    );
    const flaws: string[] = [];
    const timeOf = (index: number) => this.fFrames[index]!.time;
    for (let first = 0; first < looks.length;) {
      let next = first + 1;
      while (next < looks.length && looks[next] === looks[first]) next += 1;
      const length = timeOf(Math.min(next, looks.length - 1)) - timeOf(first);
      if (looks[first] && length >= SHORTEST) {
        flaws.push(
          `${looks[first]} for ${length.toFixed(1)} s, ${(timeOf(first) - timeOf(0)).toFixed(1)} s after the start`,
        );
      }
      first = next;
    }
    return flaws;
  }
}

/** Runs in the page, which can read pictures. */
async function judge(pictures: string[]): Promise<('blank' | 'dark' | '')[]> {
  const canvas = document.createElement('canvas');
  const context = canvas.getContext('2d', { willReadFrequently: true })!;
  const looks: ('blank' | 'dark' | '')[] = [];
  for (const picture of pictures) {
    const image = new Image();
    image.src = `data:image/jpeg;base64,${picture}`;
    await image.decode();
    Object.assign(canvas, { width: image.width, height: image.height });
    context.drawImage(image, 0, 0);
    // Between the header and the bars below. An outline is faint, and yet no empty page.
    const { data } = context.getImageData(0, image.height * 0.1, image.width, image.height * 0.72);
    const shades = Array.from({ length: data.length / 4 }, (_, index) => data[index * 4 + 1]!);
    const ground = [...shades].sort((one, other) => one - other)[shades.length >> 1]!;
    const drawn = shades.filter((shade) => Math.abs(shade - ground) > 8).length / shades.length;
    looks.push(ground < 150 ? 'dark' : drawn < 0.01 ? 'blank' : '');
  }
  return looks;
}
