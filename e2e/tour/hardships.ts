import { GIFT_CARD_PIN, GiftCardNumber } from '../../sandbox/seed/giftCards';
import { KNOWN_PASSWORD } from '../../sandbox/seed/customers';
import { Eavesdropper } from '../hostile/Eavesdropper';
import { Guard } from '../hostile/Guard';
import type { Shop } from '../Shop';
import { enlargeLetters, enlargeText, findCrowding, findCutText, findFlaws, findOverlaps } from './inspect';

/** What the stops are visited under, in place of the usual look at them. */
export interface Hardship {
  /** In place of the usual phone's. */
  screen?: { width: number; height: number };
  /** Before the application starts. */
  prepare(shop: Shop): Promise<void>;
  /** What is wrong with the screen in front. */
  look(shop: Shop, stop: string): Promise<string[]>;
}

const findTightText = (shop: Shop) =>
  shop.findLasting(async () => [
    ...(await shop.page.evaluate(findFlaws)),
    ...(await shop.page.evaluate(findCutText)),
    ...(await shop.page.evaluate(findOverlaps)),
    ...(await shop.page.evaluate(findCrowding)),
  ]);

/** For customers who have set their text twice as large. */
const largeText: Hardship = {
  async prepare({ page }) {
    await page.addInitScript(enlargeText, 200);
  },
  async look(shop) {
    const found = await findTightText(shop);
    // A word that is wider than the screen has to break.
    return found.filter((flaw) => !flaw.startsWith('word'));
  },
};

/** The phone that most customers hold: narrow, and with its text set to large. */
const ordinaryPhone: Hardship = {
  screen: { width: 360, height: 740 },
  async prepare({ page }) {
    await page.setViewportSize(ordinaryPhone.screen!);
    await page.addInitScript(enlargeLetters, 130);
  },
  look: findTightText,
};

/** A phone on its side: the bars leave most of the screen to what is between them. */
const sideways: Hardship = {
  screen: { width: 844, height: 390 },
  prepare: ({ page }) => page.setViewportSize(sideways.screen!),
  async look({ page }) {
    return page.evaluate(() =>
      [...document.querySelectorAll('.page-frame ion-content')]
        .filter((content) => content.checkVisibility({ visibilityProperty: true }))
        .flatMap(({ clientHeight: height }) => (height < innerHeight / 2 ? `only ${height} px between the bars` : [])),
    );
  },
};

const SECRETS = [KNOWN_PASSWORD, GiftCardNumber.LOOSE_200, GIFT_CARD_PIN];

const CUSTOMERS = ['anna@example.test', 'stala@example.test', 'firma@example.test'];

/** The shop in which every name is an attack, see `sandbox/model/hostileText.ts`. */
function hostileNames(): Hardship {
  let [guard, eavesdropper]: [Guard?, Eavesdropper?] = [];
  return {
    async prepare(shop) {
      [guard, eavesdropper] = [new Guard(shop), new Eavesdropper(shop.page)];
      await shop.page.request.post('/_sandbox/hostile-text');
      await guard.watch();
      await eavesdropper.listen();
    },
    async look(shop, stop) {
      await guard!.look(stop.replace('/', '-'));
      await eavesdropper!.readStorage();
      // The session stands in the storage, since a browser has no keychain.
      const leaks = eavesdropper!.findLeaks(SECRETS).filter((leak) => !/^\S.* storage:/.test(leak));
      const isAgreed = (await shop.page.context().cookies()).some(({ value }) => /QX00[34]/.test(value));
      const harms = [...guard!.harms, ...leaks, ...(isAgreed ? [] : eavesdropper!.findTold(CUSTOMERS))];
      guard!.harms.clear();
      return harms;
    },
  };
}

/** By the name that `npm run tour -- --under=…` takes. */
export const hardships: Record<string, () => Hardship> = {
  'large-text': () => largeText,
  'ordinary-phone': () => ordinaryPhone,
  'hostile-names': hostileNames,
  sideways: () => sideways,
};
