import type { Page } from '@playwright/test';
import { withNotes } from './photos';
import { refusal, silence } from './refusal';

interface Wanted {
  quality?: number;
  width?: number;
  height?: number;
  allowEditing?: boolean;
}

interface Permissions {
  permissions?: ('camera' | 'photos')[];
}

const refuse = (message: string) => refusal(undefined, message);

/** The phone's photos, and how it hands them over. */
export class PhoneCamera {
  /** The photo that the customer picks next; without one they close the picker. */
  next: Buffer | null = null;
  /** What an iPhone's owner answers when they are asked for their photos. */
  answer: 'granted' | 'denied' = 'granted';

  private fAccess: 'prompt' | 'granted' | 'denied' = 'prompt';

  constructor(
    private readonly fPage: Page,
    private readonly fPlatform: 'android' | 'ios',
  ) {}

  readonly calls = {
    checkPermissions: () => ({ camera: 'prompt', photos: this.fPlatform === 'ios' ? this.fAccess : 'granted' }),
    requestPermissions: ({ permissions = ['camera', 'photos'] }: Permissions = {}) => {
      // Nothing stands behind photos there that could be asked for, and the call is forgotten.
      if (this.fPlatform === 'android' && permissions.join() === 'photos') return silence();
      if (permissions.includes('photos')) this.ask();
      return this.calls.checkPermissions();
    },
    getPhoto: async ({ quality = 100, width = 0, height = 0, allowEditing }: Wanted) => {
      const isIPhone = this.fPlatform === 'ios';
      if (isIPhone) this.ask();
      if (isIPhone && this.fAccess === 'denied') return refuse('User denied access to photos');
      if (!this.next) return refuse('User cancelled photos app');
      // This phone has no application that edits photos.
      if (!isIPhone && allowEditing) return refuse('Unable to edit image');
      const photo = `data:image/jpeg;base64,${this.next.toString('base64')}`;
      const drawn = Buffer.from(await this.fPage.evaluate(draw, { photo, quality, width, height }), 'base64');
      // An iPhone notes in the new picture what the old one said, such as where it was taken.
      const data = (isIPhone ? withNotes(drawn, 1) : drawn).toString('base64');
      return { format: 'jpeg', dataUrl: `data:image/jpeg;base64,${data}`, exif: {}, ...(isIPhone && { saved: false }) };
    },
  };

  private ask() {
    if (this.fAccess === 'prompt') this.fAccess = this.answer;
  }
}

/** Upright and within the size, if there is one. */
async function draw({ photo, quality, width, height }: { photo: string } & Required<Omit<Wanted, 'allowEditing'>>) {
  const image = new Image();
  image.src = photo;
  await image.decode();
  const { naturalWidth, naturalHeight } = image;
  const scale = Math.min(1, (width || naturalWidth) / naturalWidth, (height || naturalHeight) / naturalHeight);
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [naturalWidth * scale, naturalHeight * scale];
  canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', quality / 100).split(',')[1];
}
