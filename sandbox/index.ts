import { setCartShares } from './cartShares';
import { Clock, TEST_NOW, wallTime } from './clock';
import { actFaults } from './faults';
import type { Fault } from './faults';
import { createRouter } from './http';
import { BlikChannel, handleBlikJobs } from './model/payment/blik';
import { acceptOpinion } from './model/catalogue/opinions';
import { handleCancellations } from './model/orders/customerOrders';
import { handleOrderJobs } from './model/orders/orders';
import { givePast } from './model/orders/past';
import { addPastComplaints } from './model/complaints/pastComplaints';
import { handleComplaintJobs } from './model/complaints/complaints';
import { handleReturnJobs } from './model/returns/returns';
import { account } from './resources/customers/account';
import { billingDocuments } from './resources/orders/billingDocuments';
import { buyAgain } from './resources/orders/buyAgain';
import { buyback } from './resources/services/buyback';
import { cartPromotions } from './resources/cart/cartPromotions';
import { carts } from './resources/cart/carts';
import { debug } from './resources/cart/debug';
import { cartAddresses } from './resources/cart/cartAddresses';
import { cartPayments } from './resources/cart/cartPayments';
import { cartServices } from './resources/cart/cartServices';
import { addressBook } from './resources/customers/addressBook';
import { coupons } from './resources/customers/coupons';
import { devices } from './resources/customers/devices';
import { consents } from './resources/customers/consents';
import { faq } from './resources/shop/faq';
import { inbox } from './resources/customers/inbox';
import { loyalty } from './resources/customers/loyalty';
import { passwords } from './resources/customers/passwords';
import { categories } from './resources/catalogue/categories';
import { content } from './resources/shop/content';
import { contactForms } from './resources/shop/contactForms';
import { control } from './resources/shop/control';
import { documents } from './resources/shop/documents';
import { editor } from './resources/shop/editor';
import { forms } from './resources/shop/forms';
import { giftCards } from './resources/payment/giftCards';
import { gateway } from './resources/shop/gateway';
import { harvester } from './resources/shop/harvester';
import { graphql } from './resources/catalogue/graphql';
import { marketing } from './resources/shop/marketing';
import { operators } from './resources/payment/operators';
import { placedOrders } from './resources/orders/placedOrders';
import { orderPayments } from './resources/payment/orderPayments';
import { customerOrders } from './resources/orders/customerOrders';
import { orders } from './resources/orders/orders';
import { panel } from './resources/shop/panel';
import { pictures } from './resources/shop/pictures';
import { toolbar } from './resources/shop/toolbar';
import { points, postcodes } from './resources/delivery/points';
import { productPage } from './resources/catalogue/productPage';
import { accessories, products } from './resources/catalogue/products';
import { reviews } from './resources/customers/reviews';
import { remembered } from './resources/customers/remembered';
import { listings } from './resources/catalogue/listings';
import { complaintDrafts } from './resources/complaints/complaintDrafts';
import { complaints } from './resources/complaints/complaints';
import { returns } from './resources/returns/returns';
import { savedComparisons } from './resources/customers/savedComparisons';
import { search } from './resources/catalogue/search';
import { sellers } from './resources/catalogue/sellers';
import { session } from './resources/customers/session';
import { sharedCarts } from './resources/cart/sharedCarts';
import { tracking } from './resources/orders/tracking';
import { transports } from './resources/delivery/transports';
import { wishListApp } from './resources/customers/wishListApp';
import { wishLists } from './resources/customers/wishLists';
import { seedWorld } from './seed';
import { markPreStage } from './seed/preStage';
import { Updates } from './updates';
import { addressShare } from './views/cartAddress';
import { paymentShare } from './views/payment';
import { servicesShare } from './views/service';
import { transportShare } from './views/transport';
import { WORLD_VERSION } from './world';
import type { Customer, Moment, World } from './world';

const FAMILIES = [
  session,
  control,
  faq,
  content,
  categories,
  graphql,
  search,
  listings,
  products,
  accessories,
  productPage,
  remembered,
  savedComparisons,
  wishLists,
  wishListApp,
  carts,
  cartPromotions,
  cartServices,
  buyAgain,
  buyback,
  sharedCarts,
  gateway,
  harvester,
  forms,
  contactForms,
  transports,
  points,
  postcodes,
  cartPayments,
  cartAddresses,
  account,
  addressBook,
  devices,
  consents,
  loyalty,
  coupons,
  giftCards,
  inbox,
  passwords,
  reviews,
  sellers,
  orders,
  customerOrders,
  billingDocuments,
  tracking,
  returns,
  complaintDrafts,
  complaints,
  orderPayments,
  placedOrders,
  operators,
  marketing,
  pictures,
  documents,
  debug,
  editor,
  toolbar,
  panel,
];

// In the order of the checkout, so that the earliest step that lacks something is the one named.
setCartShares([servicesShare, transportShare, paymentShare, addressShare]);

export interface SandboxOptions {
  /** Worlds of the same seed are equal. */
  seed?: number;
  /** Where the clock stands until it is advanced; "live" lets it run with the wall clock. */
  now?: Moment | 'live';
  /** How many products to make up. */
  products?: number;
  /** The stage on which developers try what comes next. Every sandbox has one below "/_pre". */
  isPreStage?: boolean;
  /** Goes on with the world and the time of this one, unless the world's records have changed since. */
  former?: Sandbox;
}

export interface Sandbox {
  readonly world: World;
  readonly clock: Clock;
  readonly updates: Updates;
  readonly blik: BlikChannel;
  readonly faults: Fault[];
  /** What was asked for and isn't built yet, "GET /api/carts", with how often. */
  readonly unknown: Map<string, number>;
  noteUnknown(request: string): void;
  /** Like the global `fetch`; a path is enough. */
  fetch(input: string | URL | Request, init?: RequestInit): Promise<Response>;
  fault(fault: Fault): void;
  /** Makes the orders of a customer who has bought here for long. */
  tellPast(customer: Customer): void;
  /** Back to the seed, without faults. */
  reset(): void;
}

export function createSandbox({ former, ...options }: SandboxOptions = {}): Sandbox {
  const { world, clock } = former?.world.version === WORLD_VERSION ? former : openShop(options);
  let preStage: Sandbox | undefined;
  const sandbox: Sandbox = {
    world,
    clock,
    updates: new Updates(),
    blik: new BlikChannel(),
    faults: [],
    unknown: new Map(),
    noteUnknown: (request) => void sandbox.unknown.set(request, (sandbox.unknown.get(request) ?? 0) + 1),
    async fetch(input, init) {
      const isAddress = typeof input === 'string' || input instanceof URL;
      const request = isAddress ? new Request(new URL(input, 'http://localhost'), init) : input;
      if (PRE_STAGE.test(request.url)) {
        preStage ??= createSandbox({ ...options, seed: (options.seed ?? 1) + 1, isPreStage: true });
        return preStage.fetch(new Request(request.url.replace(PRE_STAGE, '$1/'), request));
      }
      sandbox.clock.runDue();
      const handle = async () => router.fetch(request);
      return (await actFaults(sandbox.faults, request, sandbox.world, handle)) ?? handle();
    },
    fault: (fault) => void sandbox.faults.push(fault),
    tellPast(customer) {
      givePast(sandbox, customer);
      if (!customer.company) addPastComplaints(sandbox, customer);
    },
    reset() {
      Object.assign(sandbox, openShop(options));
      preStage = undefined;
      handleJobs(sandbox);
      sandbox.faults.length = 0;
      sandbox.unknown.clear();
    },
  };
  handleJobs(sandbox);
  const router = createRouter(FAMILIES, sandbox);
  return sandbox;
}

/** A path below "/_pre", after its host. */
const PRE_STAGE = /^([^:]+:\/\/[^/]+)\/_pre\//;

/** Of a live clock's time; a world is as good this much later. */
const WORLD_AGE = 10 * 60_000;

/** The last world as it was seeded, since tests ask for the same one again and again. */
let seeded: { key: string; world: World } | undefined;

function openShop({ seed = 1, now = TEST_NOW, products = 600, isPreStage = false }: SandboxOptions) {
  const isLive = now === 'live';
  const options = { seed, now: isLive ? Math.floor(wallTime() / WORLD_AGE) * WORLD_AGE : now, products };
  const key = JSON.stringify([options, isPreStage]);
  if (seeded?.key !== key) {
    seeded = { key, world: seedWorld(options) };
    if (isPreStage) markPreStage(seeded.world);
  }
  const world = structuredClone(seeded.world);
  return { world, clock: new Clock({ now: isLive ? undefined : now, jobs: world.jobs }) };
}

/** What happens by itself when its time has come. */
function handleJobs(sandbox: Sandbox): void {
  const { world, clock } = sandbox;
  handleOrderJobs(sandbox);
  handleCancellations(sandbox);
  handleBlikJobs(sandbox);
  handleReturnJobs(sandbox);
  handleComplaintJobs(sandbox);
  clock.on('accept-opinion', (id) => acceptOpinion(world, Number(id)));
}
