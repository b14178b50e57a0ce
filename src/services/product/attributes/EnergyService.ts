import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Content } from '@/services/content/identifiers';
import type { ImageService } from '@/services/content/ImageService';
import { getOfferAttribute } from '../offer/OfferHelpers';
import { getEnergyClassImagePath } from '../offer/OfferViewHelpers';
import type { Offer } from '../records';

/** What product data holds in place of a class. */
const NO_CLASS = ['brak', 'nie dotyczy', 'nie podano', 'n/d', '-'];

/** An offer's energy class, its label and its information sheet. */
export class EnergyService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Content.ImageService) readonly gImageService!: ImageService;

  commodityCard(offer: Offer | null): string | null {
    return getOfferAttribute(offer, 'karta towarowa');
  }

  /** Empty without a sheet. */
  commodityCardLink(offer: Offer | null): string {
    const card = this.commodityCard(offer);
    return card ? `${this.gAppService.getConfig().baseUrl.replace(/\/$/, '')}/products/${card}` : '';
  }

  energyClassFromAttr(offer: Offer, attributeName: string): string | null {
    const value = getOfferAttribute(offer, attributeName);
    return value && !NO_CLASS.includes(value.toLowerCase()) ? value : null;
  }

  /** On the scale from A to G. */
  energyClass(offer: Offer): string | null {
    return this.energyClassFromAttr(offer, 'energy_label_new');
  }

  /** On the earlier scale, which has pluses. */
  oldEnergyClassName(offer: Offer): string | null {
    return this.energyClassFromAttr(offer, 'Klasa_energetyczna_global');
  }

  hasClass(offer: Offer): boolean {
    return Boolean(this.energyClass(offer) ?? this.oldEnergyClassName(offer));
  }

  energyClassImg(offer: Offer): string | null {
    const energyClass = this.energyClass(offer);
    return energyClass && getEnergyClassImagePath(energyClass, true).toLowerCase();
  }

  energyLabelPhoto(offer: Offer): string | null {
    return this.gImageService.transform(getOfferAttribute(offer, 'energy_label_photo'), 'gallery');
  }
}
