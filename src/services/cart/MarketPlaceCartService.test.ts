/*
 * Runs the cart against a sandbox server that can be told to fail, and checks what loading a step
 * leaves behind in the state, the view and the request counts. Each test builds its own cart with
 * `startCart`, takes services from its container, provokes a situation through a fault or a spy on
 * the repository, and then refreshes. Offers and navigation may finish after the refresh does,
 * which is why several expectations wait.
 */
import { describe, expect, it, vi } from 'vitest';
import { offerById, startCart } from '@/Apps/TKZ0026M01/start/testing/startCart';
import { Deferred } from '@/framework/events/Deferred';
import { Checkout } from '@/services/checkout/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Customer } from '@/services/customer/identifiers';
import { Order } from '@/services/order/identifiers';
import { offerOf } from './contract/cartLines';
import { CartReloadedEvent } from './contract/events';
import { Cart } from './identifiers';
import type { CartElement, MarketplaceCartStep } from './contract/records';
import { cartError } from './refusals/refusals';

/**
 * `SPEAKER` and `SELLERS_SPEAKER` are two offers of one product, 9017, the second belonging to
 * seller 1002. Tests below depend on both sharing that product.
 */
const SPEAKER = 90_170;
const SELLERS_SPEAKER = 90_172;
const LAST_KETTLE = 90_160;
/**
 * Open at the end, so it matches a request for whichever step.
 */
const STEP = /^GET \/api\/mp\/carts\/step/;

describe('loading a step', () => {
  // The first load is held back by a deferred answer while an item is added and a second load
  // completes. When the old step finally arrives it must not overwrite the newer one, so the count
  // stays at 1 + 1 = 2. The first caller asked for the reload event and the second declined it, so
  // one event is still owed although the first answer was dropped.
  it('drops a late answer, and does for its caller what that asked for', async () => {
    const { cart, carts, container, events } = await startCart([SPEAKER]);
    const repository = container.get(Cart.MarketPlaceCartRepository);
    const old = await repository.loadCarts('list');
    const late = new Deferred<MarketplaceCartStep>();
    // Replaces one call only; the second load goes to the sandbox and gets the real cart.
    vi.spyOn(repository, 'loadCarts').mockReturnValueOnce(late.promise);
    const reloaded = vi.fn();
    events.on(CartReloadedEvent, reloaded);

    const first = carts.loadCarts(false, true);
    await cart.requestAddToCart({ offer: offerById(SPEAKER) });
    await carts.loadCarts(false, false);
    late.resolve(old);
    await first;
    expect(cart.count).toBe(2);
    expect(carts.state.checksum).not.toBe(old.checksum);
    await vi.waitFor(() => expect(reloaded).toHaveBeenCalledOnce());
  });

  // Both cases end with `isLoading` false, so `isError` is what separates a cart that couldn't be
  // read from one with nothing in it.
  it('tells a failure from an empty cart', async () => {
    const { carts, sandbox } = await startCart();
    expect(carts.state).toMatchObject({ isError: false, isLoading: false });
    sandbox.fault({ kind: 'status', path: '/api/mp/carts/step/*' });
    await carts.refresh();
    expect(carts.state).toMatchObject({ isError: true, isLoading: false });
  });

  it('keeps the line of a product that has gone, under its own name and price, beside all others', async () => {
    const { cart, container } = await startCart([SPEAKER, LAST_KETTLE]);
    const repository = container.get(Cart.MarketPlaceCartRepository);
    const step = await repository.loadCarts('list');
    const { elements } = step.legacy_cart!._embedded!.items! as { elements: unknown[] };
    const [{ cart_item: item }, kettle] = elements as CartElement[];
    // The first line loses its offer, and two elements without a usable line are appended. The
    // lines with a cart item must survive, and the two broken elements must disappear without
    // taking the others along.
    item._embedded = { offer: null as never };
    elements.push(null, { cart_item: null });
    vi.spyOn(repository, 'loadCarts').mockResolvedValueOnce(step);

    await cart.refresh();
    const { id, product_id, name, price_gross } = item;
    // With no offer to read from, `offerOf` has to build one from the line's own four fields,
    // while the kettle's line keeps its offer.
    expect(cart.visibleElements.map(offerOf)).toEqual([{ id, product_id, name, price_gross }, offerOf(kettle)]);
    expect(await cart.removeFromCart(item.hash)).toBe(true);
    expect(cart.count).toBe(1);
  });

  it("shows a seller's line whose offer failed, says so, and asks for the offer again", async () => {
    const { cart, carts, sandbox } = await startCart();
    sandbox.fault({ kind: 'status', path: '/api/graphql/*' });
    await cart.addToCart({ offer: offerById(SELLERS_SPEAKER) });
    // A function, because a reload or an arriving offer can change the element and the name has to
    // be looked up again.
    const name = () => carts.getCartElementsByIndex('1002')[0].cart_item.name;
    expect(name()).toBe('Produkt nr 9017');
    await vi.waitFor(() => expect(carts.state.isOffersError).toBe(true));

    // With the fault gone, a plain refresh is enough: the failed request took its product out of
    // `offers_que`, so the next load asks for it again and clears the error.
    sandbox.faults.length = 0;
    await cart.refresh();
    await vi.waitFor(() => expect(name()).toContain('Głośnik'));
    expect(carts.state.isOffersError).toBe(false);
  });

  it('gives a line to its seller, whose offer need not be the one that leads the product’s page', async () => {
    const { carts } = await startCart([SELLERS_SPEAKER]);
    await vi.waitFor(() => expect(carts.notLoadedOffersIds).toEqual([]));
    // The product's leading offer costs 51,900 and the seller's own 50,900. The line has to show
    // the seller's price, though it takes its name from the product's offer.
    expect(carts.productOffer(9017)).toMatchObject({ id: SPEAKER, price_gross: 51_900 });
    const [{ cart_item: item }] = carts.getCartElementsByIndex('1002');
    expect(item).toMatchObject({
      name: carts.productOffer(9017)!.name,
      price_gross: 50_900,
      _embedded: {
        offer: {
          price_gross: 50_900,
          marketplace_sellers: [{ identifier: '1002', name: 'Audio Zakątek' }],
          availability: { display_name: 'Wysyłka w 2 dni robocze' },
        },
      },
    });
    for (const promise of ['_embedded', 'promotionPricesSalesChannel', 'omnibus_price_app', 'emblems']) {
      // The second argument names the property in the failure message, as the loop would otherwise
      // not tell which one was found.
      expect(item._embedded.offer, promise).not.toHaveProperty(promise);
    }
  });

  it('recalculates after a change of price, and says so for one more load', async () => {
    const { carts, container, sandbox } = await startCart([SPEAKER]);
    const reason = () => container.get(Order.MarketplaceStepperValidator).state.commonError;
    // Starting one millisecond before the sandbox's present, the new price is already in force
    // when the refresh asks for the step.
    sandbox.world.prices[SPEAKER].push({ start: sandbox.clock.now() - 1, gross: 12_300 });
    await carts.refresh();
    expect(carts.cartTotalSummary.total).toBe(12_300);
    expect(reason()).toMatchObject({ type: 'info', place: ViewName.CART });
    // The notice outlives the load that caused it and is gone after the next, so a customer sees
    // it once.
    await carts.refresh();
    expect(reason()).toBeFalsy();
  });

  it("doesn't say that prices were recalculated when they were not", async () => {
    const { carts, container, sandbox } = await startCart([SPEAKER]);
    sandbox.world.prices[SPEAKER].push({ start: sandbox.clock.now() - 1, gross: 12_300 });
    // Only the recalculation fails here, so the customer must get an error in place of the notice
    // about new prices.
    sandbox.fault({ kind: 'status', path: '/api/mp/carts/recalculate' });
    await carts.refresh();
    expect(carts.state.isError).toBe(true);
    const { commonError } = container.get(Order.MarketplaceStepperValidator).state;
    expect(commonError).toMatchObject({ type: 'error', error: 'Marketplace.Cart.StepValidation.other' });
  });

  it('gives up when the recalculated cart is refused again', async () => {
    const { carts, container, countOf } = await startCart([SPEAKER]);
    const refusal = Object.assign(cartError('409'), { data: { need_recalculate: true, error_code: 'x' } });
    // Every load is refused, which would go on for ever if each refusal led to another
    // recalculation. The expected course is load, recalculate, load, stop: two loads and one
    // recalculation.
    const load = vi.spyOn(container.get(Cart.MarketPlaceCartRepository), 'loadCarts').mockRejectedValue(refusal);
    await carts.refresh();
    expect([load.mock.calls.length, countOf(/recalculate/)]).toEqual([2, 1]);
    expect(carts.state).toMatchObject({ isError: true, isLoading: false });
  });

  it('reads the step again when the recalculated cart may stay there', async () => {
    const { carts, container } = await startCart([SPEAKER]);
    const stepper = container.get(Checkout.CartStepperService);
    await stepper.goToTransport();
    await vi.waitFor(() => expect(stepper.currentView).toBe(ViewName.CART_TRANSPORT));
    const refusal = { need_recalculate: true, to_step: 'transport', error_code: 'cart_require_recalculate' };
    const load = vi.spyOn(container.get(Cart.MarketPlaceCartRepository), 'loadCarts');
    // The refusal names the step the customer is already on, and only the first load gets it. The
    // next one succeeds, so the view stays and the notice belongs to the transport step.
    load.mockRejectedValueOnce(Object.assign(cartError('409'), { data: refusal }));
    await carts.refresh();
    expect(carts.state).toMatchObject({ isError: false, isLoading: false });
    const { commonError } = container.get(Order.MarketplaceStepperValidator).state;
    expect(commonError).toMatchObject({ type: 'info', place: ViewName.CART_TRANSPORT });
  });

  it('leads back to the step that is missing, with the reason', async () => {
    const { carts, container } = await startCart([SPEAKER]);
    const stepper = container.get(Checkout.CartStepperService);
    await stepper.goToTransport();
    // Payment is entered without a transport having been chosen in this test, so the refresh has
    // to lead back to the transport step.
    await stepper.goToPayment();
    await vi.waitFor(() => expect(stepper.currentStepNumber).toBe(2));
    await carts.refresh();

    await vi.waitFor(() => expect(stepper.currentView).toBe(ViewName.CART_TRANSPORT));
    const { commonError } = container.get(Order.MarketplaceStepperValidator).state;
    expect(commonError).toMatchObject({ type: 'error', place: ViewName.CART_TRANSPORT });
  });

  it('reads the step that is on its way, not the one that is being left', async () => {
    const { carts, container } = await startCart([SPEAKER]);
    const stepper = container.get(Checkout.CartStepperService);
    const load = vi.spyOn(container.get(Cart.MarketPlaceCartRepository), 'loadCarts');
    // Not awaited on purpose: the refresh has to run while the move is under way, and must ask for
    // the step ahead.
    const moved = stepper.goToTransport();
    await carts.refresh();
    expect(load).toHaveBeenLastCalledWith('transport');
    await moved;
    expect(stepper.comingView).toBeNull();
  });

  it('asks no customer to log in whose profile couldn’t be read at the start', async () => {
    const { container, sandbox } = await startCart([SPEAKER], { customer: 'anna@example.test' });
    const customers = container.get(Customer.CustomerService);
    customers.forgetProfile();
    // The fault covers two requests and then ends. The profile load is over by the next
    // expectation and the customer doesn't count as logged in, yet `goToNext` must still reach the
    // transport step and not the login.
    sandbox.fault({ kind: 'status', path: '/api/customers/summaries', times: 2 });
    await customers.loadUserProfile();
    expect(customers.isLoggedIn).toBe(false);

    const stepper = container.get(Checkout.CartStepperService);
    await stepper.goToNext();
    expect(stepper.currentView).toBe(ViewName.CART_TRANSPORT);
  });

  it('asks no customer to log in whose profile is late', async () => {
    const { container } = await startCart([SPEAKER], { customer: 'anna@example.test' });
    const customers = container.get(Customer.CustomerService);
    customers.forgetProfile();
    // Left running, so that `goToNext` starts before the profile has arrived.
    void customers.loadUserProfile();

    const stepper = container.get(Checkout.CartStepperService);
    await stepper.goToNext();
    expect(stepper.currentView).toBe(ViewName.CART_TRANSPORT);
  });

  it('sends a guest to the login, where it asks for nothing', async () => {
    const { carts, container, countOf } = await startCart([SPEAKER]);
    const stepper = container.get(Checkout.CartStepperService);
    await stepper.goToNext();
    await vi.waitFor(() => expect(stepper.currentView).toBe(ViewName.CHECKOUT_LOGIN));
    // Even an outright refresh must send no request for a step while the login is shown.
    await carts.refresh();
    expect(countOf(STEP)).toBe(0);
  });
});
