/*
 * Keeps the list of a product's opinions and the form for a new one in a single state object. A
 * load fills `data`, and the getters derive the paging, the features to rate and the consents from
 * it, so the form depends on a loaded page. Loads, votes and sending are tracked apart, but share
 * `error`, which each of them clears when it starts. Failures end up in that state instead of
 * being thrown. Subclasses supply the product: they choose the ids and build the payload.
 */
import { ApiError } from '@/api/ApiError';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { deepMerge } from '@/framework/utils/objects/deepMerge';
import { Latest } from '@/framework/utils/requests/Latest';
import { Outcome, repeatIfLost } from '@/framework/utils/requests/Outcome';
import { Requests } from '@/framework/utils/requests/Requests';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OPINION_SORTS, OpinionConstants } from './constants';
import { Opinions } from './identifiers';
import { fieldMessages, OPINION_LIMITS, OPINION_RULES, refusalMessages } from './opinionFields';
import type { OpinionRepository } from './OpinionRepository';
import type {
  Opinion,
  OpinionCaptchaAnswer,
  OpinionConsent,
  OpinionFeature,
  OpinionForm,
  OpinionPayload,
  OpinionsData,
  OpinionsParams,
  OpinionVote,
} from './records';

const { CONFIRMED_BY_PURCHASE } = OpinionConstants.FlagType;
/**
 * Used for the stars as long as no feature is loaded that names a scale.
 */
const DEFAULT_SCALE = 5;

const emptyForm = (): OpinionForm => ({
  ratings: {},
  author_nick: '',
  author_email: null,
  title: '',
  content: '',
  accepted_consents: {},
});

/** The opinions of one product, and the one that the customer writes about it. No operation fails. */
export class OpinionService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Opinions.OpinionRepository) readonly gOpinionRepository!: OpinionRepository;

  readonly rulesValues = OPINION_LIMITS;
  readonly rules = OPINION_RULES;
  readonly sortOptions = OPINION_SORTS;

  @Serializable('Opinion:OpinionService.state')
  protected readonly fState = {
    isLoading: false,
    /** The page that `params` name could not be had. */
    isLoadFailed: false,
    isSending: false,
    isVoting: false,
    data: null as OpinionsData | null,
    /** Of the last load, vote or sending. */
    error: null as unknown,
    /** Nobody knows whether the opinion that was sent last has been taken. */
    isOutcomeUnknown: false,
    /** All pages so far. */
    loadedOpinions: [] as Opinion[],
    /** The last that was loaded without a filter. */
    wholeData: null as OpinionsData | null,
    params: { perPage: 10, page: 1, sort: OPINION_SORTS.mostUseful, flag: '' } as OpinionsParams,
    form: emptyForm(),
    captcha: '',
    isRatingsValid: true,
    isDefaultRatingsGenerated: false,
    isFormVisible: false,
    /** Whose form was prepared last. */
    lastProductId: null as number | null,
  };

  /**
   * Loads may overlap, and the newest wins; votes and sending each have their own busy flag, so a
   * vote doesn't make the form look as if it were being sent.
   */
  private readonly fLoads = new Latest();
  private readonly fVotes = new Requests(this, ({ isLoading }) => (this.fState.isVoting = isLoading));
  private readonly fSending = new Requests(this, ({ isLoading }) => (this.fState.isSending = isLoading));

  /**
   * Readonly in its type only: it is the same object, and changes are meant to go through the
   * methods.
   */
  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  // The list

  get isConfirmedByPurchaseFlag(): boolean {
    return this.fState.params.flag === CONFIRMED_BY_PURCHASE;
  }

  get currentPage(): number {
    return this.fState.data?.opinions.paginator.page ?? 1;
  }

  /**
   * 0 before the first load, while currentPage is then 1, so a check for `currentPage >=
   * totalPages` finds no next page.
   */
  get totalPages(): number {
    return this.fState.data?.opinions.paginator.pages ?? 0;
  }

  get count(): number {
    return this.fState.data?.opinions.paginator.total ?? 0;
  }

  /** What the averages are told by: the opinions that the filter leaves, or all when it leaves none. */
  get ratedData(): OpinionsData | null {
    // With 40 opinions of which the filter leaves none, `count` is 0 and the averages come from
    // `wholeData`.
    return this.count > 0 ? this.fState.data : this.fState.wholeData;
  }

  get confirmedByPurchaseCount(): number {
    return this.fState.data?.flag_counts?.[CONFIRMED_BY_PURCHASE] ?? 0;
  }

  /** Whatever the filter leaves of them. */
  get hasOpinions(): boolean {
    return (this.fState.wholeData?.opinions.paginator.total ?? 0) > 0;
  }

  checkIsConfirmedByPurchase({ flags }: Opinion): boolean {
    return flags?.some(({ name }) => name === CONFIRMED_BY_PURCHASE) ?? false;
  }

  getSelectSortOptions(prefix: string): { label: string; value: string }[] {
    // With the prefix `sort`, the first option gets the text of `sort.dateDescending` and the
    // value `-created_at`.
    return Object.entries(OPINION_SORTS).map(([key, value]) => ({ label: this.translate(`${prefix}.${key}`), value }));
  }

  getCurrentSelectSortOption<T extends { value: string }>(options: T[]): T {
    const optionOf = (sort: string) => options.find(({ value }) => value === sort);
    // Falls back to the most useful when the current sort isn't among the options, then to
    // whichever comes first; `options` must therefore not be empty.
    return optionOf(this.fState.params.sort) ?? optionOf(OPINION_SORTS.mostUseful) ?? options[0];
  }

  setParams(params: Partial<OpinionsParams>): void {
    Object.assign(this.fState.params, params);
  }

  async loadObjectsData(ids: string[], params: OpinionsParams & { externalId: string }, append = false): Promise<void> {
    // Every later load makes this one outdated; its answer is then dropped, and `isLoading` is
    // left to the newer one.
    const isLatest = this.fLoads.begin();
    Object.assign(this.fState, { error: null, isLoading: true, isLoadFailed: false });
    try {
      // Vue makes no proxy of a frozen object, so the answer is kept as it came.
      const data = Object.freeze(await this.gOpinionRepository.getObjectsData(ids, params));
      if (!isLatest()) return;
      const { page, perPage } = data.opinions.paginator;
      // Page 1 starts the list anew even when appending is asked for.
      const before = append && page !== 1 ? this.fState.loadedOpinions : [];
      // An opinion published meanwhile moves the last of a page on to the next.
      const added = data.opinions.elements.filter(({ id }) => !before.some((known) => known.id === id));
      // If ids 1 to 10 are known and the next page brings 10 to 19, the second 10 is left out and
      // the list has 19. `before` keeps its order, with the new ones behind it.
      Object.assign(this.fState, { data, loadedOpinions: [...before, ...added], isLoading: false });
      // Page and page size are taken from the answer, so `params` agrees with what is shown.
      this.setParams({ page, perPage });
      // Looks at the flag this request was sent with; the one in the state may have changed since.
      if (!params.flag) this.fState.wholeData = data;
    } catch (error) {
      this.gLogger.warn('OpinionService', 'Cannot load objects opinions', error);
      // The failure of an outdated load is logged, but must not mark the newer one as failed.
      if (isLatest()) Object.assign(this.fState, { error, isLoading: false, isLoadFailed: true });
    }
  }

  /** Null when the vote didn't arrive. */
  async vote(opinionId: number, vote: OpinionVote): Promise<{ id?: number } | null> {
    // Filled by `take` alone, so it is still null when the write fails.
    let answer: { id?: number } | null = null;
    this.fState.error = null;
    const send = () => repeatIfLost(() => this.gOpinionRepository.vote(opinionId, vote));
    await this.fVotes.write('vote', send, {
      tag: 'OpinionService',
      take: (taken) => (answer = taken),
      message: 'Cannot vote for an opinion.',
      onError: (error) => (this.fState.error = error),
    });
    return answer;
  }

  // The form

  /** Null for a guest. */
  get authorId(): string | null {
    return this.gCustomerService.isLoggedIn ? String(this.gCustomerService.userId) : null;
  }

  get features(): OpinionFeature[] {
    return this.fState.data?.required_data.features ?? [];
  }

  get scale(): number {
    // The first feature speaks for all of them.
    return this.features[0]?.scale ?? DEFAULT_SCALE;
  }

  get notSelectedFeatures(): OpinionFeature[] {
    // A rating of 0 counts as missing, like none at all: with features 7 and 8 and ratings `{ 7:
    // 4, 8: 0 }`, only 8 is returned.
    return this.features.filter(({ id }) => !this.fState.form.ratings[id]);
  }

  get consents(): OpinionConsent[] {
    return this.fState.data?.required_data.consents ?? [];
  }

  /** Shown as text, with nothing to tick. */
  get staticConsents(): OpinionConsent[] {
    return this.consents.filter(({ required, default_checked }) => !required && default_checked);
  }

  /**
   * The exact opposite of the static ones, so each consent is in one of the two lists. A required
   * consent is here even when it is ticked by default.
   */
  get dynamicConsents(): OpinionConsent[] {
    return this.consents.filter(({ required, default_checked }) => required || !default_checked);
  }

  get formattedStaticConsents(): Record<string, true> {
    return Object.fromEntries(this.staticConsents.map(({ id }) => [id, true]));
  }

  /** Of the last refusal, by field. */
  get errorMessages(): Record<string, string[]> {
    // Only an ApiError carries an answer with messages by field; for another error undefined is
    // handed on.
    return refusalMessages(this.fState.error instanceof ApiError ? this.fState.error.data : undefined, this.translate);
  }

  messagesOf(field: keyof typeof OPINION_RULES): Record<string, string> {
    return fieldMessages(field, this.translate);
  }

  toggleFormVisible(): void {
    this.fState.isFormVisible = !this.fState.isFormVisible;
  }

  setLastProductId(productId: number): void {
    this.fState.lastProductId = productId;
  }

  updateFormValues(values: Partial<OpinionForm>): void {
    // Puts the merged result in place of the form, so a reference to the earlier form shouldn't be
    // kept.
    this.fState.form = deepMerge(this.fState.form, values);
  }

  /** A draft belongs to the customer who wrote it. */
  @OnEvent(CustomerLeftEvent)
  resetForm(): void {
    // The empty form comes first, since the two calls below write into it.
    Object.assign(this.fState, { form: emptyForm(), captcha: '' });
    this.fillCustomerData();
    this.generateDefaultRatings();
  }

  /**
   * Also called by resetForm. Without a profile, as for a guest, the form stays as it is.
   */
  @OnEvent(CustomerAfterLoadUserProfileEvent)
  fillCustomerData(): void {
    const { profile } = this.gCustomerService.state;
    if (profile) this.setCustomerData(profile.email, profile.first_name ?? '');
  }

  setCaptcha(phrase: string): void {
    this.fState.captcha = phrase;
  }

  setCustomerData(email: string, nick: string): void {
    Object.assign(this.fState.form, { author_email: email, author_nick: nick });
  }

  generateDefaultRatings(): void {
    // Sets the ratings back to 0, which still counts as not selected. Before a load there are no
    // features, and the ratings stay empty.
    for (const { id } of this.features) this.fState.form.ratings[id] = 0;
    this.fState.isDefaultRatingsGenerated = true;
  }

  validateRatings(): boolean {
    // Without data the list of missing features would be empty too, and the form would pass with
    // nothing rated; hence the check for null.
    return (this.fState.isRatingsValid = this.fState.data !== null && this.notSelectedFeatures.length === 0);
  }

  clearRatingsValid(): void {
    this.fState.isRatingsValid = true;
  }

  toggleConsent({ id }: Pick<OpinionConsent, 'id'>): void {
    this.answerConsents({ [id]: !this.fState.form.accepted_consents[id] });
  }

  /** With those that have nothing to tick; consents that aren't named stay as they are. */
  setAcceptedConsents(answers: Record<string, boolean>): void {
    // The given answers are spread last, so they win over the static consents with the same id.
    this.answerConsents({ ...this.formattedStaticConsents, ...answers });
  }

  /**
   * True when the opinion app has taken it; else `state.error` says why not. After a lost answer nobody can say: an
   * opinion is shown once the staff has read it.
   */
  async addOpinion(payload: OpinionPayload, captcha: OpinionCaptchaAnswer): Promise<boolean> {
    Object.assign(this.fState, { error: null, isOutcomeUnknown: false });
    const add = () => this.gOpinionRepository.addOpinion(payload, captcha);
    // Not wrapped in repeatIfLost as a vote is: a lost answer ends as UNKNOWN, and whether to send
    // again is left to the customer.
    const outcome = await this.fSending.settle('addOpinion', add, {
      tag: 'OpinionService',
      message: 'Cannot add opinion:',
      onError: (error) => (this.fState.error = error),
    });
    this.fState.isOutcomeUnknown = outcome === Outcome.UNKNOWN;
    return outcome === Outcome.DONE;
  }

  private answerConsents(answers: Record<string, boolean>): void {
    const { accepted_consents: accepted } = this.fState.form;
    for (const [id, isAccepted] of Object.entries(answers)) {
      // A refused consent is removed, not set to false, because AppOpinionService sends the keys
      // as the accepted ids, whatever their values.
      if (isAccepted) accepted[id] = true;
      else delete accepted[id];
    }
  }

  /**
   * An arrow function in a field, because it is handed on as a bare function to refusalMessages
   * and fieldMessages and needs its `this` there.
   */
  private readonly translate = (key: string, params?: Record<string, number | undefined>): string =>
    this.gTranslationService.translate(key, params);
}
