import { watch } from 'vue';
import type { AppService } from '@/framework/app/AppService';
import { OnEvent } from '@/framework/events/OnEvent';
import { OnInit } from '@/framework/events/OnInit';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { until } from '@/framework/utils/time/until';
import { Analytics } from '@/services/analytics/identifiers';
import type { VisitorService } from '@/services/analytics/VisitorService';
import { CustomerAfterLoadUserProfileEvent } from '@/services/customer/events';
import { getMainCategory } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import type { CaptchaOpinionService } from './CaptchaOpinionService';
import { OpinionConstants } from './constants';
import { Opinions } from './identifiers';
import { objectIdsOf, ownObjectIds, productMetadataOf } from './offerOpinions';
import { isWritten, type OpinionDrafts } from './OpinionDrafts';
import { OpinionService } from './OpinionService';
import type { OpinionPayload, OpinionsParams } from './records';

/** The opinions of an offer. Each product page has a service of its own; `OpinionDrafts` has what is written in them. */
export class AppOpinionService extends OpinionService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Opinions.CaptchaOpinionService) readonly gCaptchaOpinionService!: CaptchaOpinionService;
  @inject(Opinions.OpinionDrafts) readonly gOpinionDrafts!: OpinionDrafts;
  @inject(Analytics.VisitorService) readonly gVisitorService!: VisitorService;

  @Reactive() private fIsOpenAddModal = false;

  get isOpenAddModal(): boolean {
    return this.fIsOpenAddModal;
  }

  setAddModalOpenState(isOpen: boolean): void {
    this.fIsOpenAddModal = isOpen;
  }

  @OnInit()
  keepDraft(): void {
    watch(
      () => this.fState.form,
      (form) => this.fState.lastProductId && this.gOpinionDrafts.keep(this.fState.lastProductId, form),
      { deep: true },
    );
  }

  /** After a restart the customer is known only now, and after a lost session again. */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  takeUpDraft(): void {
    const draft = this.fState.lastProductId && this.gOpinionDrafts.find(this.fState.lastProductId);
    if (draft && !isWritten(this.fState.form)) this.fState.form = draft;
  }

  /**
   * Prepares the form with what was written before, unless that was done for this product, and sees to it that the first page is here:
   * without it nothing can be rated, so whoever comes after a failure asks again.
   */
  async startFor(offer: Offer): Promise<void> {
    if (this.fState.lastProductId !== offer.product_id) {
      this.setLastProductId(offer.product_id);
      Object.assign(this.fState, { data: null, loadedOpinions: [], wholeData: null });
      this.resetForm();
      this.takeUpDraft();
    } else if (this.fState.data) return;
    else if (this.fState.isLoading) return until(() => !this.fState.isLoading);
    await this.loadFirstPage(offer, { flag: '' });
  }

  toggleConfirmedByPurchase(offer: Offer): Promise<void> {
    const flag = this.isConfirmedByPurchaseFlag ? '' : OpinionConstants.FlagType.CONFIRMED_BY_PURCHASE;
    return this.loadFirstPage(offer, { flag });
  }

  loadFirstPage(offer: Offer, params: Partial<OpinionsParams> = {}): Promise<void> {
    this.setParams({ ...params, page: 1 });
    return this.loadObjectsDataForOffer(offer);
  }

  /** One at a time; a page that failed is asked for again. */
  async loadNextPage(offer: Offer): Promise<void> {
    if (this.fState.isLoading || this.currentPage >= this.totalPages) return;
    this.setParams({ page: this.currentPage + 1 });
    await this.loadObjectsDataForOffer(offer, true);
  }

  loadObjectsDataForOffer(offer: Offer, append = false): Promise<void> {
    const externalId = String(getMainCategory(offer)?.id ?? 0);
    return this.loadObjectsData(objectIdsOf(offer), { ...this.fState.params, externalId }, append);
  }

  /** True only when the opinion app has taken the opinion. */
  async addOpinionForOffer(offer: Offer): Promise<boolean> {
    const category = getMainCategory(offer);
    if (!category) return this.refuse('Cannot add opinion. Product main category not found.');
    if (!this.validateRatings()) return this.refuse('Ratings values are not valid.');

    const { form, captcha } = this.fState;
    const { websiteId, baseUrl } = this.gAppService.getConfig();
    const payload: OpinionPayload = {
      ...form,
      ratings: Object.fromEntries(this.features.map(({ id }) => [id, form.ratings[id]])),
      accepted_consents: Object.keys(form.accepted_consents).map(Number).filter(Number.isFinite),
      author_id: this.authorId,
      object_id: ownObjectIds(offer)[0] ?? '',
      object_type: 'product',
      website_id: String(websiteId),
      source: OpinionConstants.Source.MOBILE,
      template: { type: OpinionConstants.TemplateType.EXTERNAL_ID, id: String(category.id) },
      metadata: { product: productMetadataOf(offer, baseUrl), ...this.getAdditionalMetadata() },
    };
    const isTaken = await this.addOpinion(payload, {
      captchaId: this.gCaptchaOpinionService.state.id,
      captchaPhrase: captcha,
    });
    if (isTaken) this.gOpinionDrafts.drop(offer.product_id);
    return isTaken;
  }

  getAdditionalMetadata() {
    return {
      // Marketing's identifier of the visitor, of which this application has none.
      analytics: {
        customer_identifier: this.gVisitorService.uuid || 'none',
        opinion_added_on_url: location.href,
      },
      jbk: { agent: navigator.userAgent, agent_type: 'webdesktop' },
    };
  }

  private refuse(reason: string): false {
    this.gLogger.warn('ExtOpinionService:addOpinionForOffer', reason);
    Object.assign(this.fState, { error: new Error(reason), isOutcomeUnknown: false });
    return false;
  }
}
