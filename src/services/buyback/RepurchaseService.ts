/*
 * Runs the questionnaire that values an old device: brand, model, questions, then a price.
 * Choosing a model loads its questions and highest price side by side; the caller stores each
 * answer, and `showNextQuestionByDeviceType` then opens the next question or asks for the quote.
 * Results land in the state inherited from the base class, where saving picks up the quote id. The
 * user can change course while requests run, so the loads of devices, questions and summary prices
 * write their results just while they are the latest of their kind.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Latest } from '@/framework/utils/requests/Latest';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Content } from '@/services/content/identifiers';
import type { ImageService } from '@/services/content/ImageService';
import { CustomerLeftEvent } from '@/services/customer/events';
import { RepurchaseDrawerClosedEvent } from './events';
import {
  RepurchaseAnswer,
  type RepurchaseAnswers,
  type RepurchaseDeviceModel,
  RepurchaseDeviceType,
  type RepurchaseOption,
  type RepurchasePricePayload,
  type RepurchaseQuestion,
  RepurchaseStep,
} from './records';
import { DEVICE_TYPES, type MaybeDeviceType, noOption, RepurchaseValuations } from './RepurchaseValuations';

/**
 * Follows the order in which the steps are declared, and `currentStepIndex` counts on it.
 */
export const REPURCHASE_STEPS = Object.values(RepurchaseStep);

/** What analytics call the steps. */
const STEP_NAMES: Record<RepurchaseStep, string> = {
  [RepurchaseStep.STEP_ONE]: 'Wprowadź jakie urządzenie chcesz wymienić',
  [RepurchaseStep.STEP_TWO]: 'Pytania dodatkowe',
  [RepurchaseStep.STEP_THREE]: 'Podsumowanie',
};

/** Until the answered question has folded up. */
const SCROLL_DELAY = 500;

/** The buyback programme: the questionnaire that values an old device, on top of the saved valuations. */
export class RepurchaseService extends RepurchaseValuations {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Content.ImageService) readonly gImageService!: ImageService;

  private readonly fDeviceLoads = new Latest();
  private readonly fQuestionLoads = new Latest();
  /** The model's highest price, estimates and the quote all go to the summary: the last one asked for stands. */
  private readonly fPriceLoads = new Latest();

  get questionsWithAnswers(): RepurchaseAnswers {
    return this.fState.form.questions;
  }

  set questionsWithAnswers(answers: RepurchaseAnswers) {
    this.fState.form.questions = answers;
  }

  /**
   * The length check matters: with no questions loaded none is open either, and that must not pass
   * for a finished form.
   */
  get isAllQuestionsAnswered(): boolean {
    return Boolean(this.fState.questions?.length) && this.unansweredIn(this.questionsWithAnswers).length === 0;
  }

  get pricePayloadModelId(): number | null {
    return this.fState.pricePayload.modelId;
  }

  set pricePayloadModelId(modelId: number | null) {
    this.fState.pricePayload.modelId = modelId;
  }

  get currentStepIndex(): number {
    return this.fState.currentStep ? REPURCHASE_STEPS.indexOf(this.fState.currentStep) : 0;
  }

  getHighestPrice(groupId: string | null | undefined): number | null {
    return this.fState.highestPrice.find(({ itemGroupId }) => itemGroupId === groupId)?.price ?? null;
  }

  getDeviceStringByDeviceType(type: MaybeDeviceType): string {
    return type ?? '';
  }

  getDeviceImageUrlByDeviceType(type: MaybeDeviceType): string {
    if (!type) return '';
    const path = `/images/foxway/trade-in${type === RepurchaseDeviceType.SMARTPHONE ? '' : '-laptop'}.png`;
    return this.gImageService.transform(path, 'filemanager_original') ?? '';
  }

  isDevicesLoaded(groupId: string | null): boolean {
    return Boolean(this.fState.devices?.length) && this.fState.groupIdForDevices === groupId;
  }

  /**
   * Options hold ids as text and the catalogue holds numbers, hence the `String`. With no brand
   * chosen or no catalogue yet, the list is empty.
   */
  modelsOfBrand(): RepurchaseDeviceModel[] {
    return this.fState.devices?.find(({ id }) => String(id) === this.fState.form.device.brand.value)?.models ?? [];
  }

  selectedModel(): RepurchaseDeviceModel | null {
    return this.modelsOfBrand().find(({ id }) => String(id) === this.fState.form.device.model.value) ?? null;
  }

  async loadDevicesBuyback(groupId: string | null): Promise<void> {
    if (!groupId || this.isDevicesLoaded(groupId)) return;
    const isLatest = this.fDeviceLoads.begin();
    // Also makes `isDevicesLoaded` false for the old group. Asked for again while the new group
    // loads, the old one would otherwise return early, and the new group's list would then replace
    // it.
    this.fState.devices = null;
    await this.attempt('loadDevicesBuyback', 'Cannot get devices.', async () => {
      const devices = await this.gRepurchaseRepository.loadDevicesBuyback(groupId);
      if (isLatest()) Object.assign(this.fState, { devices, groupIdForDevices: groupId });
    });
  }

  /**
   * Keeps a price it has found for later calls. A zero price isn't kept, so it is asked for again,
   * and a failure leaves `isError` as it is.
   */
  async loadHighestPrice(groupId: string): Promise<void> {
    if (this.getHighestPrice(groupId)) return;
    const load = async () => {
      const { highestPrice: price } = await this.gRepurchaseRepository.loadHighestDevicePrice(groupId);
      if (price) this.fState.highestPrice.push({ itemGroupId: groupId, price });
    };
    await this.attempt('loadHighestPrice', 'Cannot get highest price.', load, () => false);
  }

  setCurrentStep(step: RepurchaseStep | null): void {
    this.fState.currentStep = step;
  }

  setDrawerOpen(isOpen: boolean): void {
    this.fState.isDrawerOpen = isOpen;
  }

  setFormReady(isReady: boolean): void {
    this.fState.isFormReady = isReady;
  }

  setQuestionsState({ id, value }: { id: number; value: { isVisible: boolean; isOpened: boolean } }): void {
    this.fState.questionsState[id] = value;
  }

  changeDeviceBrand(brand: RepurchaseOption): void {
    this.fState.form.device = { brand, model: noOption() };
    this.clearQuestions();
    this.setFormReady(false);
  }

  /**
   * The form becomes ready when both loads have ended; a failed one doesn't throw, so it doesn't
   * hold this back. If model 103 replaces 102 meanwhile, the call for 102 finds another value in
   * the form and leaves readiness to the later call.
   */
  async changeDeviceModelByDeviceType(model: RepurchaseOption, type: MaybeDeviceType): Promise<void> {
    const modelId = Number(model.value);
    this.fState.form.device.model = model;
    this.pricePayloadModelId = modelId;
    this.setFormReady(false);
    await Promise.all([this.loadQuestions(modelId), this.loadModelInfoByDeviceType(modelId, type)]);
    if (this.fState.form.device.model.value === model.value) this.setFormReady(true);
  }

  async loadQuestions(modelId: number): Promise<void> {
    // Has to come before `begin`: it cancels the question load in progress, which would otherwise
    // be this one.
    this.clearQuestions();
    const isLatest = this.fQuestionLoads.begin();
    await this.attempt('loadQuestions', 'Cannot get questions.', async () => {
      const questions = await this.gRepurchaseRepository.loadQuestions(modelId);
      // An overtaken load leaves before the check for emptiness, so its empty list raises no
      // error. For the latest load, an empty list counts as a failure and sets `isError`.
      if (!isLatest()) return;
      if (!questions?.length) throw new Error('Questions not found');
      this.fState.questions = questions;
      this.pricePayloadModelId = modelId;
      for (const [index, { id }] of questions.entries()) {
        this.setQuestionsState({ id, value: { isVisible: index === 0, isOpened: index === 0 } });
      }
    });
  }

  /** Until there is a quote, the summary shows the model and the most that it can fetch. */
  async loadModelInfoByDeviceType(modelId: number, type: MaybeDeviceType): Promise<void> {
    if (!type) return;
    // Takes over from a quote or estimate for the earlier model, which then can't land in the
    // summary.
    const isLatest = this.fPriceLoads.begin();
    this.fState.summaries[type] = null;
    this.fState.isPriceMissing = false;
    await this.attempt('loadModelInfoByDeviceType', 'Cannot get model info.', async () => {
      const { imageUrl: pictureUrl, highestPrice: price } = await this.gRepurchaseRepository.loadDeviceInfo(modelId);
      const model = { id: modelId, manufacturerId: 0, itemGroupId: 0, pictureUrl };
      if (isLatest()) this.fState.summaries[type] = { model, price, priceQuoteId: '' };
    });
  }

  /** After an answer; `element` is the question's own on the screen. */
  showNextQuestionByDeviceType(question: RepurchaseQuestion, element: Element | null, type: MaybeDeviceType): void {
    // The caller has stored the answer by now; without it this question would still count as open
    // and could be opened again.
    const answers = this.questionsWithAnswers;
    this.setQuestionsState({ id: question.id, value: { isVisible: true, isOpened: false } });
    const answer = question.answers.find(({ id }) => id === answers[question.id])?.answer ?? '';
    this.track(type, `${question.question} | ${answer}`, RepurchaseStep.STEP_TWO);

    // The first open question of the list, which need not follow the one just answered. Changing
    // an early answer when the rest are filled in leaves none open, and so goes straight to a new
    // quote.
    const [next] = this.unansweredIn(answers);
    if (next) {
      this.setQuestionsState({ id: next.id, value: { isVisible: true, isOpened: true } });
      const scroll = () => element?.nextElementSibling?.scrollIntoView({ behavior: 'smooth', block: 'center' });
      setTimeout(scroll, SCROLL_DELAY);
      return;
    }
    // Not awaited: the form is ready at once, while the price is still on its way.
    void this.loadPriceByDeviceType(answers, type);
    this.setFormReady(true);
  }

  /**
   * The answers go into the shared payload even when no request follows. Without a model or an
   * answer the summary stays as it was.
   */
  async loadPriceByDeviceType(answers: RepurchaseAnswers, type: MaybeDeviceType): Promise<void> {
    const { pricePayload } = this.fState;
    pricePayload.answers = asPayload(answers);
    if (!pricePayload.modelId || pricePayload.answers.length === 0) return;
    await this.loadSummary('loadPriceByDeviceType', pricePayload, type);
  }

  /** The price if every open question were answered with "yes". It can't be saved. */
  async loadPartialEstimationByDeviceType(answers: RepurchaseAnswers, type: MaybeDeviceType): Promise<void> {
    const payload = this.buildAnswersPayloadWithDefaults(answers);
    if (payload) await this.loadSummary('loadPartialEstimationByDeviceType', payload, type, { isEstimate: true });
  }

  /**
   * Leaves the payload in the state alone. With questions 10 and 14 and the answers `{ 14: 1 }`,
   * it gives 14 with [1], then 10 with [0]. With no answers, each question counts as YES.
   */
  buildAnswersPayloadWithDefaults(answers: RepurchaseAnswers): RepurchasePricePayload | null {
    const { modelId } = this.fState.pricePayload;
    if (!modelId) return null;
    const assumed = this.unansweredIn(answers).map(({ id }) => ({ questionId: id, answerIds: [RepurchaseAnswer.YES] }));
    return { modelId, answers: [...asPayload(answers), ...assumed] };
  }

  /**
   * Cancels first, so that questions still on their way can't come back after the clearing.
   */
  clearQuestions(): void {
    this.fQuestionLoads.cancel();
    Object.assign(this.fState, { questions: [], questionsState: {} });
    this.questionsWithAnswers = {};
  }

  clearForm(): void {
    this.fState.form = { device: { brand: noOption(), model: noOption() }, questions: {} };
  }

  /**
   * Cancels the price load, so that a late quote can't change the summary after closing. The
   * summaries stay, and with them a quote that has already come. The event goes out last, when the
   * state has been reset.
   */
  closeRepurchaseModal(): void {
    Object.assign(this.fState, { isDrawerOpen: false, currentStep: null, isFormReady: false });
    this.fPriceLoads.cancel();
    this.clearQuestions();
    this.clearForm();
    this.gEvents.publish(RepurchaseDrawerClosedEvent, { drawerType: 'repurchase_drawer' });
  }

  /** Gives the path of the programme's page, for the caller to open. */
  handleLearnMore(type: MaybeDeviceType, isAppleProducer: boolean): string {
    this.track(type, 'Dowiedz się więcej');
    const suffix = isAppleProducer && type === RepurchaseDeviceType.SMARTPHONE ? '-iphone-apple' : '';
    return `/lp,wymien-${type ?? ''}-zyskaj-srodki-na-nowy${suffix}`;
  }

  /**
   * For a smartphone in step two the action reads "Program odkupu - wymień smartfon | Pytania
   * dodatkowe"; without a step, the bar and what follows it drop out.
   */
  track(type: MaybeDeviceType, eventlabel: string, step?: RepurchaseStep | null): void {
    const eventaction = `Program odkupu - wymień ${type ?? ''}${step ? ` | ${STEP_NAMES[step]}` : ''}`;
    this.gEvents.publish(UAInteractionEvent, { eventaction, eventlabel });
  }

  /**
   * Closing comes before the summaries are emptied, because it cancels a price load that could
   * fill one again. The cart lists are emptied directly: `removePhoneProduct` would also ask the
   * platform to remove the valuation, which here is just forgotten locally.
   */
  @OnEvent(CustomerLeftEvent)
  forgetCustomer(): void {
    if (this.fState.isDrawerOpen) this.closeRepurchaseModal();
    for (const type of DEVICE_TYPES) {
      this.forgetValuation(type);
      this.fState.summaries[type] = null;
    }
    Object.assign(this.fState, { phoneProductsInCart: [], laptopProductsInCart: [] });
  }

  /**
   * A price load begun later makes this one's result and failure count for nothing. The old price
   * stays in the summary while the new one loads; after a failure it is still there, and
   * `isPriceMissing` tells that it doesn't fit the answers.
   */
  private async loadSummary(
    operation: string,
    payload: RepurchasePricePayload,
    type: MaybeDeviceType,
    { isEstimate = false } = {},
  ): Promise<void> {
    if (!type) return;
    const isLatest = this.fPriceLoads.begin();
    Object.assign(this.fState, { isError: false, isPriceMissing: false });
    // The quote from before was for other answers.
    this.setPriceQuoteIdByDeviceType(type, '');
    const load = async () => {
      const summary = await this.gRepurchaseRepository.loadPrice(payload);
      // An estimate rests on assumed answers, so its quote id is blanked, and saving turns it
      // down.
      if (isLatest()) this.fState.summaries[type] = isEstimate ? { ...summary, priceQuoteId: '' } : summary;
    };
    const isDone = await this.attempt(operation, 'Cannot get price.', load, isLatest);
    if (isLatest()) this.fState.isPriceMissing = !isDone;
  }

  /**
   * Compares with `undefined` because YES is 0 and would pass for no answer in a plain truth test.
   * Keeps the order of the list.
   */
  private unansweredIn(answers: RepurchaseAnswers): RepurchaseQuestion[] {
    return this.fState.questions?.filter(({ id }) => answers[id] === undefined) ?? [];
  }
}

/** In ascending question id, as whole numbers stand in any object. */
function asPayload(answers: RepurchaseAnswers): RepurchasePricePayload['answers'] {
  // Object keys are text, so `{ 14: 1 }` becomes question 14 with the answer list [1].
  return Object.entries(answers).map(([id, answerId]) => ({ questionId: Number(id), answerIds: [answerId] }));
}
