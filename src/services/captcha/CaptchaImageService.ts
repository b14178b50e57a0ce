import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CaptchaRepository } from './CaptchaRepository';
import { CaptchaImageLoadedEvent } from './events';
import { Captcha } from './identifiers';

/** The picture whose letters a customer types into a form. */
export class CaptchaImageService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Captcha.CaptchaRepository) readonly gCaptchaRepository!: CaptchaRepository;

  /** The address of the picture, empty while there is none. */
  @Reactive() readonly state = { image: '', isLoading: false };
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.state.isLoading = isLoading));

  generateCaptchaImage(): Promise<void> {
    URL.revokeObjectURL(this.state.image);
    this.state.image = '';
    return this.fRequests.load(
      'CaptchaService:LoadCaptchaImage',
      async () => {
        const image = URL.createObjectURL(await this.gCaptchaRepository.getCaptchaImage());
        await preloadImage(image);
        return image;
      },
      (image) => {
        this.state.image = image;
        this.gEvents.publish(CaptchaImageLoadedEvent);
      },
      { message: 'Cannot load captcha image' },
    );
  }
}

export function preloadImage(source: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve();
    image.onerror = () => reject(new Error('Cannot load image for given source'));
    image.src = source;
  });
}
