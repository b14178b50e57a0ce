import { beforeEach, describe, expect, it, vi } from 'vitest';
import { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import type { BaseComponent } from '@/framework/components';
import { Deferred } from '@/framework/events/Deferred';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { ViewAwaitedEvent, ViewStackNavigatedEvent, ViewStackRootChangedEvent } from './events';
import { createFakeNavigationElement } from './FakeNavigationElement';
import { LEAVING_ATTRIBUTE } from './isInFront';
import { ViewRegistry } from './ViewRegistry';
import { STACK_ATTRIBUTE, ViewStackController } from './ViewStackController';

const screen = () => Promise.resolve({ default: { render: () => null } });

describe('view stacks', () => {
  let container: Container;
  let controller: ViewStackController;
  let events: Events;
  const register = (name: string) =>
    controller.register(name, createFakeNavigationElement(), { viewName: 'Home:Index', params: {} });

  beforeEach(() => {
    container = new Container();
    container.bindMock(Korvo.Logger, { warn: vi.fn(), error: vi.fn() });
    container.bind(Korvo.Events, Events);
    container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
    container.bind(Korvo.ViewRegistry, ViewRegistry);
    container.bind(Korvo.ViewStackController, ViewStackController);
    container.bindInstance(Korvo.MainViewStacks, ['home', 'categories', 'cart', 'account']);
    const registry = container.get(Korvo.ViewRegistry);
    registry.add('Home:Index', screen);
    registry.add('Product:Show', screen, { unshownParams: ['productName'] });
    registry.add('Account:Index', screen, { params: { newUIInput: true } });
    controller = container.get(Korvo.ViewStackController);
    events = container.get(Korvo.Events);
  });

  it('moves a product page to the top instead of stacking it twice, whatever its name', async () => {
    const stack = register('home');
    await stack.push('Product:Show', { productId: 5, productName: 'A' });
    await stack.push('Product:Show', { productId: 6 });
    await stack.push('Product:Show', { productId: 5, productName: 'B' });
    expect(stack.viewsParams).toEqual([
      { viewName: 'Home:Index' },
      { viewName: 'Product:Show', productId: 6 },
      { viewName: 'Product:Show', productId: 5 },
    ]);
  });

  it('leaves the page in front alone when it is opened again, defaults included', async () => {
    const stack = register('home');
    await stack.push('Account:Index');
    const page = stack.getActiveViewController();
    await stack.push('Account:Index', { newUIInput: true });
    expect(stack.size()).toBe(2);
    expect(stack.getActiveViewController()).toBe(page);
  });

  it('lets others ask ahead for what each page shows that comes to the front, once', async () => {
    const awaited: unknown[] = [];
    const stack = register('home');
    await vi.waitFor(() => expect(stack.size()).toBe(1));
    events.on(ViewAwaitedEvent, ({ params }) => awaited.push(params.productId));
    const page = (productId: number) => ({ name: 'Product:Show', params: { productId } });
    await Promise.all([1, 1].map((productId) => stack.push('Product:Show', { productId })));
    await stack.insertPages([page(2), page(3)]);
    await stack.insertPages([page(4)], {}, 1);
    await stack.setPages([page(5), page(6)]);
    expect(awaited).toEqual([1, 3, 6]);
  });

  it('refuses a view that is not registered and changes nothing', async () => {
    const stack = register('home');
    await vi.waitFor(() => expect(stack.size()).toBe(1));
    await expect(stack.push('Cart:Index')).rejects.toThrow('push() - View with name: Cart:Index was not registered.');
    await expect(stack.setRoot('Cart:Index')).rejects.toThrow('setRoot()');
    await expect(stack.insertPages([{ name: 'Home:Index' }, { name: 'Cart:Index' }])).rejects.toThrow('insertPages()');
    expect(stack.size()).toBe(1);
  });

  it('goes back to the lowest page of a name, and at most to the first page', async () => {
    const stack = register('home');
    await stack.insertPages([{ name: 'Product:Show', params: { productId: 1 } }, { name: 'Account:Index' }]);
    await stack.push('Product:Show', { productId: 2 });
    expect(stack.popToView('Cart:Index')).toBe(false);
    expect(stack.getPreviousViewName()).toBe('Account:Index');
    expect(stack.popToView('Product:Show')).toBe(true);
    await vi.waitFor(() => expect(stack.getCurrentViewParams()).toMatchObject({ productId: 1 }));
    await Promise.all([stack.pop(), stack.pop()]);
    expect(stack.viewsParams).toEqual([{ viewName: 'Home:Index' }]);
  });

  it('tells of navigation once all tabs are there, however late, but not of the first page', async () => {
    vi.useFakeTimers();
    const navigated = vi.fn();
    const rootChanged = vi.fn();
    events.on(ViewStackNavigatedEvent, ({ viewName }) => navigated(viewName));
    events.on(ViewStackRootChangedEvent, ({ viewName }) => rootChanged(viewName));
    const home = register('home');
    const opened = home.push('Product:Show');
    await vi.advanceTimersByTimeAsync(100);
    await opened;
    expect(navigated).not.toHaveBeenCalled();
    expect(home.transition).toBeDefined();
    expect(home.viewsParams.map(({ viewName }) => viewName)).toEqual(['Home:Index', 'Product:Show']);
    await vi.advanceTimersByTimeAsync(60_000);
    vi.useRealTimers();

    ['categories', 'cart', 'account'].forEach(register);
    await vi.waitFor(() => expect(navigated.mock.calls).toEqual([['Product:Show']]));
    await vi.waitFor(() => expect(home.transition).toBeUndefined());
    expect(home.currentViewName).toBe('Product:Show');
    await home.setRoot('Account:Index');
    expect(rootChanged).toHaveBeenCalledWith('Account:Index');
  });

  it('ends each transition, also when the next one begins before everybody has heard of it', async () => {
    const [home] = ['home', 'categories', 'cart', 'account'].map(register);
    const handled = new Deferred();
    events.on(ViewStackNavigatedEvent, () => handled.promise);
    await home.push('Product:Show', { productId: 1 });
    const first = home.transition!;
    await home.push('Product:Show', { productId: 2 });
    handled.resolve();
    await first.promise;
    await vi.waitFor(() => expect(home.transition).toBeUndefined());
  });

  it('answers a tap before what follows keeps the phone busy: the page below, or the code of the next', async () => {
    const stack = register('home');
    await stack.push('Product:Show');
    const load = vi.fn(screen);
    container.get(Korvo.ViewRegistry).add('Cart:Index', load);
    const frames: FrameRequestCallback[] = [];
    vi.spyOn(globalThis, 'requestAnimationFrame').mockImplementation((draw) => frames.push(draw));
    const { element } = stack.getActiveViewController()!;

    const left = stack.pop();
    await vi.waitFor(() => expect(frames).toHaveLength(1));
    expect(element!.hasAttribute(LEAVING_ATTRIBUTE)).toBe(true);
    expect(stack.size()).toBe(2);
    frames.pop()!(0);
    await left;
    expect(stack.size()).toBe(1);

    const opened = stack.push('Cart:Index');
    await vi.waitFor(() => expect(frames).toHaveLength(1));
    expect(load).not.toHaveBeenCalled();
    frames.pop()!(0);
    await opened;
    expect(stack.size()).toBe(2);
  });

  it('opens a screen whose code could not be loaded once the network returns', async () => {
    const load = vi.fn(screen).mockRejectedValueOnce(new TypeError('Failed to fetch'));
    container.get(Korvo.ViewRegistry).add('Cart:Index', load);
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    const stack = register('home');
    const opened = stack.push('Cart:Index');
    await vi.waitFor(() => expect(load).toHaveBeenCalledOnce());
    window.dispatchEvent(new Event('online'));
    await opened;
    expect(stack.has('Cart:Index')).toBe(true);
  });

  it.each([
    ['the page', false],
    ['a drawer that closes meanwhile', true],
  ])('takes the keyboard focus along from %s, and back to where it was', async (_, isInDrawer) => {
    const element = createFakeNavigationElement();
    document.body.append(element);
    const stack = controller.register('home', element, { viewName: 'Home:Index', params: {} });
    await vi.waitFor(() => expect(stack.size()).toBe(1));
    expect(document.activeElement).toBe(document.body);
    const button = element.querySelector('button')!;
    if (isInDrawer) element.addEventListener('ionNavWillChange', () => button.focus(), { once: true });
    else button.focus();
    await stack.push('Product:Show');
    expect(document.activeElement).toBe(element.querySelectorAll('h1')[1]);
    await stack.pop();
    expect(document.activeElement).toBe(button);
    element.remove();
  });

  it('finds the stack of a component by the page around it', () => {
    const stack = register('home');
    const page = document.createElement('div');
    page.setAttribute(STACK_ATTRIBUTE, 'home');
    page.innerHTML = '<p><i></i></p>';
    const at = ($el: Node) => ({ host: { $el } }) as unknown as BaseComponent;
    expect(controller.getFor(at(page.querySelector('i')!))).toBe(stack);
    expect(() => controller.getFor(at(document.createElement('i')))).toThrow('not a child of <ViewStack>');
  });

  it('knows a name once, until its stack goes away', () => {
    register('home');
    expect(() => register('home')).toThrow('already registered');
    controller.destroy('home');
    expect(() => register('home')).not.toThrow();
  });

  it('waits for the tabs until each has its stack, and gives up after ten seconds without another', async () => {
    vi.useFakeTimers();
    const ready = controller.waitForViewStacksInitialization();
    for (const name of ['home', 'categories', 'cart', 'account']) register(name);
    await expect(ready).resolves.toBeUndefined();

    controller.destroy('cart');
    const waiting = expect(controller.waitForViewStacksInitialization()).rejects.toThrow('timeout');
    await vi.advanceTimersByTimeAsync(10_000);
    await waiting;
    vi.useRealTimers();
  });
});
