import { effectScope, markRaw, watch } from 'vue';
import { Korvo } from '@/framework/identifiers';
import { Container, inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { ProductGQL } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import type { Offer } from '@/services/product/records';
import { AppOpinionService } from '../AppOpinionService';
import { Opinions } from '../identifiers';
import { isWritten } from '../OpinionDrafts';
import type { CustomerReviewsService } from './CustomerReviewsService';

const ATTRIBUTES = ['erp_id', 'pre_index', 'primary_index', 'producer', 'ean', 'product_set_ean'];

/** Fields that all products of the form share. */
const COMMON_FIELDS = ['author_nick', 'author_email'];

export interface RatedProduct {
  offer: Offer;
  isSelected: boolean;
}

/** Several products that are rated in one form: each has an opinion of its own, and one author signs them all. */
export class MassOpinionsService {
  @inject(Container) readonly gContainer!: Container;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Opinions.CustomerReviewsService) readonly gCustomerReviewsService!: CustomerReviewsService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  @OfCustomer() @Reactive() private fState = {
    /** They are being sent. */
    isLoading: false,
    isLoadingData: false,
    /** Some weren't taken, and no field says why. */
    isError: false,
    isLoadingError: false,
    isAllOpinionsAdded: false,
    /** Other purchases still wait for a review. */
    isRemainingOpinionsToAdd: false,
    loadedProducts: [] as RatedProduct[],
    /** By the offer's id, also of earlier forms: what was written and not sent waits there. */
    opinionServices: {} as Record<number, AppOpinionService>,
    /** Of the last sending. */
    succeededProductIds: [] as number[],
    failedProductIds: [] as number[],
    /** Rated since the application was started. */
    productIdsWithOpinions: [] as number[],
    errorMessages: {} as Record<string, string[]>,
    commonFields: { author_nick: '', author_email: '' },
  };

  private readonly fLoads = new Requests(this, ({ isLoading, isError }) =>
    Object.assign(this.fState, { isLoadingData: isLoading, isLoadingError: isError }),
  );
  private readonly fSending = new Requests(this, ({ isLoading }) => (this.fState.isLoading = isLoading));
  /** What writes down the drafts of the customer who is here now. */
  private fKeeping = effectScope(true);

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get selectedProducts(): RatedProduct[] {
    return this.fState.loadedProducts.filter(({ isSelected }) => isSelected);
  }

  get isProductSelectionValid(): boolean {
    return this.selectedProducts.length > 0;
  }

  get opinionsAddedPartially(): boolean {
    return this.fState.succeededProductIds.length > 0 && this.fState.failedProductIds.length > 0;
  }

  /** Of one that is left nobody knows whether it has arrived. */
  get isOutcomeUnknown(): boolean {
    return this.fState.loadedProducts.some(({ offer }) => this.getServiceById(offer.id).state.isOutcomeUnknown);
  }

  get gqlBlocks(): OfferBlocks {
    return ['BASE', 'CATEGORIES', 'FLAGS', 'OPINIONS', 'GALLERY', ['ATTRIBUTES_SYSTEM', { originalName: ATTRIBUTES }]];
  }

  /** Each product begins with what the customer has written about it and not sent. */
  loadObjectsDataForOffers({
    productIds,
    checkAddedOpinions = false,
  }: {
    productIds: number[];
    checkAddedOpinions?: boolean;
  }): Promise<void> {
    this.clearErrors();
    this.resetProductsData();
    const { productIdsWithOpinions: rated } = this.fState;
    const ids = checkAddedOpinions ? productIds.filter((id) => !rated.includes(id)) : productIds;
    return this.fLoads.load(
      'loadObjectsDataForOffers',
      async () => {
        const offers = await this.getProductOffers(ids);
        const services = offers.map(({ id }) => this.getServiceById(id) ?? this.resolveContainer());
        await Promise.all(services.map((service, index) => service.startFor(offers[index])));
        return { offers, services };
      },
      ({ offers, services }) => {
        this.fState.isAllOpinionsAdded = ids.length === 0;
        Object.assign(this.fState.opinionServices, Object.fromEntries(offers.map(({ id }, i) => [id, services[i]])));
        this.fState.loadedProducts = offers.map((offer) => ({ offer, isSelected: true }));
        const draft = services.map(({ state }) => state.form).find(isWritten);
        if (draft?.author_nick) this.fState.commonFields.author_nick = draft.author_nick;
        if (draft?.author_email) this.fState.commonFields.author_email = draft.author_email;
      },
      { tag: 'MassOpinionsService:loadObjectsDataForOffers', message: 'Cannot load products to rate', level: 'error' },
    );
  }

  getProductOffers(productIds: number[]): Promise<Offer[]> {
    const { PRODUCT_ID } = ProductIdentifierType;
    return this.gProductGQLRepository.getProductOffersByProduct(PRODUCT_ID, productIds, this.gqlBlocks);
  }

  /** An opinion that nobody else sees. */
  resolveContainer(): AppOpinionService {
    const service = markRaw(this.gContainer.resolve(AppOpinionService));
    this.fKeeping.run(() => service.keepDraft());
    return service;
  }

  /** A late change would be kept as a draft of the next one. */
  @OnEvent(CustomerLeftEvent)
  stopKeeping(): void {
    this.fKeeping.stop();
    this.fKeeping = effectScope(true);
  }

  getServiceById(offerId: number): AppOpinionService {
    return this.fState.opinionServices[offerId];
  }

  clearErrors(): void {
    Object.assign(this.fState, { isError: false, isLoadingError: false, errorMessages: {} });
  }

  resetProductsData(): void {
    Object.assign(this.fState, {
      loadedProducts: [],
      succeededProductIds: [],
      failedProductIds: [],
      isAllOpinionsAdded: false,
    });
  }

  /** The form asks once, so all opinions go with the same answers: also what was withdrawn is withdrawn for all. */
  equalizeStateOfConsents(accepted: Record<string, true>): void {
    for (const { offer } of this.fState.loadedProducts) {
      this.getServiceById(offer.id).state.form.accepted_consents = { ...accepted };
    }
  }

  /** Each draft is kept with its signature. */
  @OnInit()
  keepSignature(): void {
    watch(
      () => this.fState.commonFields,
      () => this.setCommonFieldsForAllProducts(),
      { deep: true },
    );
  }

  setCommonFieldsForAllProducts(): void {
    const { author_email, author_nick } = this.fState.commonFields;
    for (const { offer } of this.fState.loadedProducts) {
      this.getServiceById(offer.id).setCustomerData(author_email, author_nick);
    }
  }

  @OnEvent(CustomerAfterLoadUserProfileEvent)
  setCommonFieldsByProfile(): void {
    const { profile } = this.gCustomerService.state;
    this.fState.commonFields = { author_nick: profile?.first_name ?? '', author_email: profile?.email ?? '' };
  }

  /** Shows where stars are missing. */
  validateRatings(): boolean {
    const results = this.selectedProducts.map(({ offer }) => this.getServiceById(offer.id).validateRatings());
    return results.every(Boolean);
  }

  /** What was taken leaves the form; the rest stays as it was written. */
  async submit(): Promise<void> {
    Object.assign(this.fState, { succeededProductIds: [], failedProductIds: [], isAllOpinionsAdded: false });
    this.clearErrors();
    if (!this.validateRatings() || !this.isProductSelectionValid) return;
    const [first] = this.fState.loadedProducts;
    this.equalizeStateOfConsents(this.getServiceById(first.offer.id).state.form.accepted_consents);
    this.setCommonFieldsForAllProducts();
    await this.fSending.write('MassOpinionsService:submit', () => this.send(this.selectedProducts), {
      take: ({ taken, refused, remaining }) => this.finish(taken, refused, remaining),
    });
  }

  private async send(products: RatedProduct[]) {
    const areTaken = await Promise.all(
      products.map(({ offer }) => this.getServiceById(offer.id).addOpinionForOffer(offer)),
    );
    const taken = products.filter((_, index) => areTaken[index]);
    const refused = products.filter((_, index) => !areTaken[index]);
    const remaining = refused.length > 0 ? 0 : await this.gCustomerReviewsService.getTotalReviewsToAddV2();
    return { taken, refused, remaining };
  }

  private finish(taken: RatedProduct[], refused: RatedProduct[], remaining: number): void {
    const idsOf = (products: RatedProduct[]) => products.map(({ offer }) => offer.product_id);
    const ids = idsOf(taken);
    this.fState.succeededProductIds = ids;
    this.fState.failedProductIds = idsOf(refused);
    this.fState.productIdsWithOpinions.push(...ids);
    for (const { offer } of taken) delete this.fState.opinionServices[offer.id];
    if (refused.length === 0) {
      Object.assign(this.fState, {
        isAllOpinionsAdded: true,
        isRemainingOpinionsToAdd: remaining > 0,
        loadedProducts: [],
      });
      return;
    }
    this.prepareValidationErrors(refused);
    this.fState.loadedProducts = this.fState.loadedProducts.filter(({ offer }) => !ids.includes(offer.product_id));
    this.fState.isError = taken.length > 0 || Object.keys(this.fState.errorMessages).length === 0;
    if (!this.fState.isError) return;
    const reason =
      taken.length > 0
        ? 'Some opinions were added successfully, but some failed.'
        : 'Something went wrong (no validation errors were provided).';
    this.gLogger.error('MassOpinionsService:submit', reason);
  }

  private prepareValidationErrors(refused: RatedProduct[]): void {
    const messages = refused.map(({ offer }) =>
      this.scopeMessagesToProductId(this.getServiceById(offer.id).errorMessages, offer.product_id),
    );
    this.fState.errorMessages = Object.assign({}, ...messages);
  }

  /** By the names of the form's fields, of which the author's stand there once. */
  private scopeMessagesToProductId(messages: Record<string, string[]>, productId: number): Record<string, string[]> {
    return Object.fromEntries(
      Object.entries(messages).map(([field, texts]) => [
        COMMON_FIELDS.includes(field) ? field : `${field}_${productId}`,
        texts,
      ]),
    );
  }
}
