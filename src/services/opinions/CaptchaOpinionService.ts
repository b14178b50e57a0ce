import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { preloadImage } from '@/services/captcha/CaptchaImageService';
import type { CaptchaOpinionRepository } from './CaptchaOpinionRepository';
import { Opinions } from './identifiers';

/** The picture whose letters go with a new opinion, where a form shows it. */
export class CaptchaOpinionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Opinions.CaptchaOpinionRepository) readonly gCaptchaOpinionRepository!: CaptchaOpinionRepository;

  @Reactive() readonly state = { id: '', image: '', isLoading: false };

  /** Never fails; without a picture the customer asks for another. */
  async generateCaptchaImage(): Promise<void> {
    URL.revokeObjectURL(this.state.image);
    Object.assign(this.state, { isLoading: true, image: '' });
    try {
      const { id, blob } = await this.gCaptchaOpinionRepository.getCaptchaImage();
      Object.assign(this.state, { id, image: URL.createObjectURL(blob) });
      await preloadImage(this.state.image);
    } catch (error) {
      this.gLogger.warn('CaptchaService', 'Cannot load captcha image', error);
    } finally {
      this.state.isLoading = false;
    }
  }
}
