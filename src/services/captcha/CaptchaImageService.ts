import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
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

  async generateCaptchaImage(): Promise<void> {
    const { state } = this;
    state.isLoading = true;
    URL.revokeObjectURL(state.image);
    state.image = '';
    try {
      const image = URL.createObjectURL(await this.gCaptchaRepository.getCaptchaImage());
      await preloadImage(image);
      state.image = image;
      await this.gEvents.trigger(CaptchaImageLoadedEvent);
    } catch (error) {
      this.gLogger.warn('CaptchaService:LoadCaptchaImage', 'Cannot load captcha image', error);
    } finally {
      state.isLoading = false;
    }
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
