/*
 * Tests the start of the application, the chunk loader and the link service through their real
 * classes. Each test gets a new container and binds what it needs there before asking for it. The
 * runner is followed from event to event by handlers that note the page and the phase; the loader
 * is given a module that binds one service, so the container shows whether the chunk has arrived.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { h, inject, type App } from 'vue';
import { BaseComponent, Factory, InjectProvided, Prop } from '@/framework/components';
import { ComponentConfigService } from '@/framework/components/ComponentConfigService';
import {
  AppBeforeCreateEvent,
  AppCreatedEvent,
  AppRunFinishedEvent,
  FrontBeforeRenderEvent,
  FrontReadyEvent,
  FrontStartupEvent,
} from '@/framework/events/appEvents';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container, createServiceIdentifier } from '@/framework/ioc';
import type { I18nCompat } from '@/framework/translation/I18nCompat';
import { AppRunner } from './AppRunner';
import { AppService } from './AppService';
import { AsyncContainerLoader } from './AsyncContainerLoader';
import { MobileAppLinkService } from './MobileAppLinkService';

const logger = { error: vi.fn(), debug: vi.fn(), info: vi.fn(), warn: vi.fn() };
let container: Container;

beforeEach(() => {
  // The logger mocks are shared by the whole file, so calls from an earlier test would spoil the
  // counts expected below.
  vi.clearAllMocks();
  container = new Container();
  container.bindMock(Korvo.Logger, logger);
  container.bind(Korvo.Events, Events);
});

describe('AppRunner', () => {
  // The root reads this greeting in its `setup`, so the text on the page shows that this function
  // ran before the root was set up.
  const i18n = { instance: (app: App) => void app.provide('greeting', 'Dzień dobry') } as unknown as I18nCompat;
  const steps = [
    FrontStartupEvent,
    AppBeforeCreateEvent,
    AppCreatedEvent,
    FrontBeforeRenderEvent,
    FrontReadyEvent,
    AppRunFinishedEvent,
  ];

  beforeEach(() => {
    document.body.innerHTML = '<div id="korvo"></div>';
    container.bind(Korvo.AppService, AppService);
    container.bind(Korvo.AppRunner, AppRunner);
    container.bind(Korvo.ComponentConfigService, ComponentConfigService);
    container.bindMock(Korvo.TranslationService, {
      createTranslations: async () => i18n,
      i18n,
    });
    container.flushQueue();
  });
  afterEach(() => container.dispose());

  it('mounts the root, telling each step in its order, although every handler fails', async () => {
    const page = document.querySelector('#korvo')!;
    const seen: unknown[] = [];
    for (const step of steps) {
      container.get(Korvo.Events).on(step, () => {
        // Read when the event arrives, so each entry holds the page and the phase of that moment.
        seen.push([step.name, page.textContent, container.get(Korvo.AppService).phase]);
        // `run` still has to resolve and mount the root, or the expectations after it are never
        // met.
        throw new Error(`broken at ${step.name}`);
      });
    }
    await container.get(Korvo.AppRunner).run({
      setup() {
        const greeting = inject<string>('greeting');
        return () => h('p', greeting);
      },
    });

    expect(seen).toEqual([
      ['FrontStartupEvent', '', 'FRONT_LOADING'],
      ['AppBeforeCreateEvent', '', 'FRONT_LOADING'],
      ['AppCreatedEvent', '', 'FRONT_LOADING'],
      ['FrontBeforeRenderEvent', '', 'FRONT_LOADING'],
      ['FrontReadyEvent', 'Dzień dobry', 'FRONT_READY'],
      ['AppRunFinishedEvent', 'Dzień dobry', 'FRONT_READY'],
    ]);
    // Six steps with one failing handler each make six errors. The wait allows for some being
    // logged after `run` has resolved.
    await vi.waitFor(() => expect(logger.error).toHaveBeenCalledTimes(steps.length));
  });

  it('builds a part that stands by itself, with its inputs and what it is provided with', () => {
    class Part extends BaseComponent {
      @Prop() readonly title!: string;
      /**
       * With the default of false, `true` in the text can only come from the values handed to
       * `createApp`.
       */
      @InjectProvided('isNewInput', { default: false }) readonly isNewInput!: boolean;
      $render() {
        return `${this.title} ${this.isNewInput}`;
      }
    }
    const place = document.createElement('div');
    container.get(Korvo.AppRunner).createApp(Factory(Part), { title: 'Formularz' }, { isNewInput: true }).mount(place);
    expect(place.textContent).toBe('Formularz true');
  });
});

describe('AsyncContainerLoader', () => {
  class Lamp {}
  const Light = createServiceIdentifier<Lamp>('Test:Light');
  const module = (target: Container) => target.bind(Light, Lamp);

  it('loads a chunk once for all who ask', async () => {
    container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
    const loader = container.get(Korvo.AsyncContainerLoader);
    const lamps = vi.fn(async () => module);
    loader.use({ Lamps: { services: lamps } });
    // The first two ask while nothing has arrived yet, the third after it has. A single call of
    // `lamps` thus covers both a shared fetch and a remembered result.
    await Promise.all([loader.loadChunk('Lamps'), loader.loadChunk('Lamps')]);
    await loader.loadChunk('Lamps');
    expect(lamps).toHaveBeenCalledOnce();
    expect(container.get(Light)).toBeInstanceOf(Lamp);
  });

  it('tries a failed chunk again and only logs what it cannot load', async () => {
    container.bind(Korvo.AsyncContainerLoader, AsyncContainerLoader);
    const loader = container.get(Korvo.AsyncContainerLoader);
    // Only the first call is rejected; later ones fall back to the function that gives the module.
    const lamps = vi.fn(async () => module).mockRejectedValueOnce(new Error('offline'));
    loader.use({ Lamps: { services: lamps } });

    // Resolves in spite of the failure, or the test would end here with the error.
    await loader.loadChunk('Lamps');
    expect(logger.error).toHaveBeenCalledWith(
      'AsyncContainerLoader',
      'Cannot load dynamic IOC chunk: Lamps',
      new Error('offline'),
    );
    expect(container.has(Light)).toBe(false);
    await loader.loadChunk('Lamps');
    expect(container.has(Light)).toBe(true);

    await loader.loadChunk('Candles');
    expect(logger.warn).toHaveBeenCalledWith(
      'ContainerLoader',
      'Trying to load chunk not defined in IOC configuration: Candles',
    );
  });
});

describe('MobileAppLinkService', () => {
  // `/mediateka` begins with `/media` but not with `/media/`, so no rule fits and it stays as it
  // is.
  it.each([
    ['/media/cache/filemanager_original/a.png', 'https://shop.test/media/cache/resolve/filemanager_original/a.png'],
    ['/media/banner.jpg', 'https://shop.test/media/banner.jpg'],
    ['/mediateka', '/mediateka'],
    ['https://other.test/media/a.png', 'https://other.test/media/a.png'],
    ['', ''],
  ])('turns "%s" into "%s"', (link, expected) => {
    container.bindMock(Korvo.AppService, { getConfig: () => ({ baseUrl: 'https://shop.test/' }) as never });
    container.bind(Korvo.MobileAppLinkService, MobileAppLinkService);
    const service = container.get(Korvo.MobileAppLinkService);
    // The narrower rule has to come first, since the first that fits is taken: with `/media`
    // ahead, `/media/cache/filemanager_original/a.png` would keep its path and never get
    // `resolve`.
    service.use([
      { input: '/media/cache/filemanager_original', output: '/media/cache/resolve/filemanager_original' },
      { input: '/media', output: '/media' },
    ]);
    expect(service.transformLink(link)).toBe(expected);
  });
});
