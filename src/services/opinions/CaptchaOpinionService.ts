/*
 * Holds the captcha picture of a form as an object URL, together with the id that is sent along
 * with the customer's answer. Each call of generateCaptchaImage gives up the old picture, asks the
 * repository for a new one and puts id and picture into the reactive state in one step.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { preloadImage } from '@/services/captcha/CaptchaImageService';
import type { CaptchaOpinionRepository } from './CaptchaOpinionRepository';
import { Opinions } from './identifiers';

/** The picture whose letters go with a new opinion, where a form shows it. */
export class CaptchaOpinionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Opinions.CaptchaOpinionRepository) readonly gCaptchaOpinionRepository!: CaptchaOpinionRepository;

  @Reactive() readonly state = { id: '', image: '', isLoading: false };
  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.state.isLoading = isLoading));

  /** Never fails; without a picture the customer asks for another. */
  generateCaptchaImage(): Promise<void> {
    // An object URL keeps its blob in memory until it is revoked. The state is cleared right
    // after, so that no form goes on showing a revoked address.
    URL.revokeObjectURL(this.state.image);
    this.state.image = '';
    return this.fRequests.load(
      'generateCaptchaImage',
      async () => {
        const { id, blob } = await this.gCaptchaOpinionRepository.getCaptchaImage();
        const image = URL.createObjectURL(blob);
        // Awaited before the pair is returned, so the state doesn't get an address whose picture
        // is still loading.
        await preloadImage(image);
        return { id, image };
      },
      (picture) => Object.assign(this.state, picture),
      { tag: 'CaptchaService', message: 'Cannot load captcha image' },
    );
  }
}
