/*
 * Builds the chainable object through which a script writes into one zone record. Plain setters
 * change a field and tell nobody; calls that bring content also use the notices, with before()
 * ahead of the change and after() once the zone holds it. Where content comes from a callback or a
 * load that may fail, abandon() takes the place of after(). Most operations are generated from the
 * two tables, and the rest are written out by hand.
 */
import { sleep } from '@/framework/utils/time/sleep';
import type { ProductsMatrixItem, Zone } from '../records';
import { DynamicZoneType } from './zoneIds';

/** What a builder needs of the registry. */
export interface ZoneNotices {
  /**
   * Says that content is on its way. The builder follows it with after() when the content is in
   * the zone, or with abandon() when getting it has failed.
   */
  before(): void;
  after(): void;
  /** The content that was announced isn't coming. */
  abandon(): void;
  loadMatrix(items: ProductsMatrixItem[]): Promise<unknown[]>;
}

const { COMPARISION, DATA_OBJECT, EXIT_POPUP, INSTALLMENT, PRODUCT_MATRIX, RAW_HTML, SOCIAL_PROOF } = DynamicZoneType;

/** The operations that only store their argument, with the field that takes it. */
const SETTERS = {
  addTitle: 'title',
  addMoreButton: 'moreButton',
  addSubtitle: 'subtitle',
  addDescription: 'description',
  setIndex: 'index',
  setAnalytics: 'analytics',
  setRedirectUrl: 'redirectUrl',
  addLink: 'link',
  carouselOptions: 'carouselOptions',
  showUnavailableProducts: 'showUnavailableProducts',
  showAddToCartCheckboxButton: 'showAddToCartCheckboxButton',
  onReady: 'onReady',
} as const;

/** The calls whose argument is the zone's content, with its kind. */
const FILLERS = {
  addProducts: DATA_OBJECT,
  addCategoryWithProducts: DATA_OBJECT,
  addSectionsWithProducts: DATA_OBJECT,
  addAccesories: DATA_OBJECT,
  addLandingPageRecommendations: DATA_OBJECT,
  addListingPromotionsWithBadge: DATA_OBJECT,
  addOfferOfTheDay: DATA_OBJECT,
  addMegaOccasions: DATA_OBJECT,
  addComparision: COMPARISION,
  addInstallmentForProduct: INSTALLMENT,
} as const;

/** A social proof is drawn hidden first, so that it can slide in. */
const PROOF_DELAY = 300;

/**
 * Ties the argument of each setter to the type of the zone field it writes, so a new row in
 * SETTERS is typed without further work.
 */
type Setters = { [Name in keyof typeof SETTERS]: (value: Zone[(typeof SETTERS)[Name]]) => ZoneBuilder };
type Fillers = Record<keyof typeof FILLERS, (data: unknown) => Promise<ZoneBuilder>>;

export interface ZoneBuilder extends Setters, Fillers {
  addCategories(categories: unknown[]): ZoneBuilder;
  addImage(image: { src: string }): ZoneBuilder;
  addImageLink(imageLink: Zone['imageLink']): ZoneBuilder;
  addHTML(html: string): ZoneBuilder;
  addExitPopup(imageUrl: string, url?: string, html?: string): ZoneBuilder;
  addVouchers(vouchers: unknown): ZoneBuilder;
  addDrawer(callback: () => unknown): ZoneBuilder;
  /** Joins those that the zone has. */
  addAlertSectionForProduct(items: unknown[]): Promise<ZoneBuilder>;
  addSocialProof(proof: { hideAfter?: number }): Promise<ZoneBuilder>;
  addProductsMatrix(items: ProductsMatrixItem[]): Promise<ZoneBuilder>;
}

/** What `Korvo.zone(name)` gives a page script: operations on one zone that can be chained. */
export function createZoneBuilder(zone: Zone, notices: ZoneNotices): ZoneBuilder {
  // Changes the given zone in place and returns the builder for chaining. The builder is declared
  // further down, which works because these functions run only after it has been assigned.
  const set = (fields: Partial<Zone>) => (Object.assign(zone, fields), builder);
  const announce = (fields: Partial<Zone>) => (set(fields), notices.after(), builder);
  // The order matters: before() has to be heard while the zone still holds its old content.
  const fill = (context: DynamicZoneType, data: unknown) => (notices.before(), announce({ context, data }));

  const setters = Object.entries(SETTERS).map(([name, field]) => [name, (value: never) => set({ [field]: value })]);
  // An async function without an await runs to its end during the call, so the zone is already
  // filled when the caller gets the promise.
  const fillers = Object.entries(FILLERS).map(([name, kind]) => [name, async (data: unknown) => fill(kind, data)]);

  const builder: ZoneBuilder = {
    ...(Object.fromEntries([...setters, ...fillers]) as Setters & Fillers),
    // Announced without a before(), as are the two image calls below.
    addCategories: (categories) => announce({ context: DATA_OBJECT, categories }),
    addImage: ({ src }) => announce({ image: src }),
    addImageLink: (imageLink) => announce({ imageLink }),
    addHTML: (html) => fill(RAW_HTML, html),
    addExitPopup: (imageUrl, url, html) => fill(EXIT_POPUP, { imageUrl, url: url ?? '', html: html ?? '' }),
    addVouchers: (vouchers) => fill(DATA_OBJECT, vouchers),
    // The joined list is built before fill starts, from what the zone holds at that moment: [a]
    // joined with [b, c] gives [a, b, c], and a zone without data counts as empty.
    addAlertSectionForProduct: async (items) => fill(DATA_OBJECT, [...((zone.data ?? []) as unknown[]), ...items]),

    addDrawer(callback) {
      notices.before();
      try {
        // The callback is stored beside its result. The result goes in as returned, without
        // waiting if it is a promise.
        return announce({ context: DATA_OBJECT, data: callback(), callback });
      } catch (error) {
        notices.abandon();
        // Thrown on after the notice, so the script that passed the callback still learns of its
        // failure.
        throw error;
      }
    },

    async addSocialProof(proof) {
      notices.before();
      set({ context: SOCIAL_PROOF, data: { ...proof, isActive: false } });
      // Read back from the zone and held on to: if other content replaces the data during the
      // wait, the later switches touch the old proof and not the new content.
      const shown = zone.data as { isActive: boolean };
      await sleep(PROOF_DELAY);
      shown.isActive = true;
      // Counted in milliseconds from the moment the proof becomes active, not from the call.
      // Without hideAfter, or with 0, it stays active.
      if (proof.hideAfter) setTimeout(() => (shown.isActive = false), proof.hideAfter);
      // Changes no field; it only sends the after() that was held back during the delay.
      return announce({});
    },

    async addProductsMatrix(items) {
      notices.before();
      try {
        // The await stands inside the try, so a failed load is caught here. The zone keeps its
        // former context and data until the matrix has arrived.
        return announce({ context: PRODUCT_MATRIX, data: await notices.loadMatrix(items) });
      } catch (error) {
        notices.abandon();
        throw error;
      }
    },
  };
  return builder;
}
