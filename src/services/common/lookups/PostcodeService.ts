import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { Common } from '../identifiers';
import type { Postcode, PostCodeRepository } from './PostCodeRepository';

/** Finds the postcode of where the customer is. */
export class PostcodeService {
  @inject(Common.PostCodeRepository) readonly gPostCodeRepository!: PostCodeRepository;

  /** The nearest first. */
  @Reactive() postcodeByGeolocationCoords: Postcode[] = [];

  /** A failure reaches the caller, and leaves no postcodes of an earlier position behind. */
  async fetchPostcodeByGeolocationCoords(position: { latitude: number; longitude: number }): Promise<void> {
    this.postcodeByGeolocationCoords = [];
    this.postcodeByGeolocationCoords = await this.gPostCodeRepository.getPostcodeByGeolocationCoords(
      position.latitude,
      position.longitude,
    );
  }
}
