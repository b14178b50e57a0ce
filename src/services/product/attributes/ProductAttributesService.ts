import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Requests } from '@/framework/utils/requests/Requests';
import { Links } from '@/services/links/identifiers';
import type { RouterLinks } from '@/services/links/RouterLinks';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { Product } from '../identifiers';
import type { ProductAttributesRepository } from './ProductAttributesRepository';
import type { Offer, OfferAttribute, OfferAttributeValue, PimAttribute } from '../records';

/** The explanation of an attribute or of its value, one at a time. No operation fails. */
export class ProductAttributesService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Links.RouterLinks) readonly gRouterLinks!: RouterLinks;
  @inject(Product.ProductAttributesRepository) readonly gProductAttributesRepository!: ProductAttributesRepository;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  @Serializable('Product:ProductAttributesService.state')
  private fState = {
    isLoading: false,
    isVisible: false,
    attribute: null as PimAttribute | null,
    /** Whose value is explained. */
    offer: null as Offer | null,
  };

  private readonly fRequests = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  getAttributeById(attributeId: number): Promise<void> {
    const load = () => this.gProductAttributesRepository.loadAttributeById(attributeId);
    return this.show(load, null, 'getAttributeById', 'Cannot load attribute');
  }

  getAttributeByValueId(
    attributeId: number,
    valueId: number,
    extra?: { filterLink?: string | null; offer?: Offer | null },
  ): Promise<void> {
    const load = async () => ({
      ...(await this.gProductAttributesRepository.loadAttributeByValueId(attributeId, valueId)),
      ...(extra && { filter_link: extra.filterLink ?? null }),
    });
    return this.show(load, extra?.offer ?? null, 'getAttributeByValueId', 'Cannot load attribute value');
  }

  async handleAttributeValueClick(attribute: OfferAttribute, value: OfferAttributeValue, offer: Offer): Promise<void> {
    if (value.hint) await this.openHintModal(value, attribute, offer);
    else await this.redirectToFilterLink(value.filter_link);
  }

  openHintModal(value: OfferAttributeValue, attribute: OfferAttribute, offer: Offer): Promise<void> {
    return this.getAttributeByValueId(attribute.id!, value.id, { filterLink: value.filter_link, offer });
  }

  async redirectToFilterLink(link: string | null | undefined): Promise<void> {
    if (!link) return;
    try {
      await this.gRouterLinks.redirectToLink(link);
      this.close();
    } catch (error) {
      this.gLogger.warn('ExtProductAttributesService:redirectToFilterLink', error);
    }
  }

  close(): void {
    this.fRequests.cancel();
    Object.assign(this.fState, { isVisible: false, attribute: null });
  }

  private show(load: () => Promise<PimAttribute>, offer: Offer | null, operation: string, message: string) {
    Object.assign(this.fState, { isVisible: true, attribute: null, offer });
    return this.fRequests.load('show', load, (attribute) => (this.fState.attribute = attribute), {
      tag: `ProductAttributesService.${operation}`,
      message,
      onError: () => {
        this.close();
        this.gSnackbarService.error({
          message: this.gTranslationService.translate('Product.productAttributesModal.failed'),
        });
      },
    });
  }
}
