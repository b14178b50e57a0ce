/*
 * Mounts small class components in a real Vue application and checks what they draw and which
 * hooks, watchers and decorators have run. `mount` provides the container that components with
 * injections are resolved from and keeps the application in `app`, which is unmounted after each
 * test. A test that unmounts it earlier either clears `app` or mounts another in its place.
 */
import { createApp, defineComponent, h, nextTick, resolveDynamicComponent, type App } from 'vue';
import { afterEach, describe, expect, it, vi } from 'vitest';
import {
  Container,
  createClassDecorator,
  ClassDecorator,
  createServiceIdentifier,
  type ConcreteClass,
} from '@/framework/ioc';
import {
  BaseComponent,
  Components,
  CONTAINER,
  Emits,
  Factory,
  inject,
  InjectProvided,
  IOCContext,
  Prop,
  Provide,
  Ref,
  Watch,
} from '.';
import ContextComponent from './Context';

interface Counter {
  value: number;
}
const Shared = createServiceIdentifier<Counter>('Test:Shared');
const Own = createServiceIdentifier<Counter>('Test:Own');

class SharedCounter implements Counter {
  value = 1;
}

let app: App | undefined;
function mount(component: unknown, container = new Container(), props = {}) {
  const element = document.createElement('div');
  app = createApp(component as ReturnType<typeof defineComponent>, props);
  // Vue hands errors from hooks and rendering to this handler; thrown again, they come out of
  // `mount`, where a test can expect them.
  app.config.errorHandler = (error) => {
    throw error;
  };
  app.provide(CONTAINER, container);
  app.mount(element);
  return element;
}

const factory = <C extends BaseComponent>(type: ConcreteClass<C>) => Factory(type);

afterEach(() => {
  app?.unmount();
  app = undefined;
});

describe('Factory', () => {
  it('draws a link, whatever the minifier has called the class', () => {
    class A extends BaseComponent {
      $render(create: typeof h) {
        return create(resolveDynamicComponent('a') as string, 'link');
      }
    }
    expect(mount(factory(A)).innerHTML).toBe('<a>link</a>');
  });

  it('builds a small tree that injects, watches, provides, emits and binds its own container', async () => {
    // The decorated objects that are alive now: the decorator adds its option on creation and
    // takes it out on destruction.
    const live: string[] = [];
    class Track extends ClassDecorator<string> {
      override created() {
        live.push(this.options);
      }
      override destroyed() {
        live.splice(live.indexOf(this.options), 1);
      }
    }
    class OwnCounter implements Counter {
      value = 10;
      @createClassDecorator(Track, 'own service') run() {}
    }

    @Emits(['input'])
    class Field extends BaseComponent {
      @Prop() readonly value!: string;
      @InjectProvided('total') readonly total!: number;
      @inject(Own) readonly own!: Counter;
      get text() {
        return `${this.value} of ${this.total} with ${this.own.value}`;
      }
      handleClick() {
        // Goes out as `update:model-value` too, which is how the new text reaches the screen's
        // `onUpdate:modelValue`.
        this.$emit('input', `${this.value}!`);
      }
      $render(create: typeof h) {
        return create('button', { onClick: () => this.handleClick() }, this.text);
      }
    }
    const FieldComponent = factory(Field);

    const seen: string[] = [];
    @Components({ FieldComponent })
    @IOCContext((container) => container.bind(Own, OwnCounter))
    class Screen extends BaseComponent {
      @inject(Shared) readonly gShared!: Counter;
      @Ref('field') readonly field!: { __instance: Field };
      text = 'a';
      /**
       * The shared 1 plus the length of the text: 2 for `a`, 3 for `a!`. The field gets it through
       * a function, so it reads the present value and not the first one.
       */
      @Provide('total') get total() {
        return this.gShared.value + this.text.length;
      }
      @Watch('text') handleText(value: string, old: string) {
        seen.push(`${old}>${value}`);
      }
      @createClassDecorator(Track, 'screen') run() {}
      $mounted() {
        seen.push(`mounted ${this.field.__instance.uid !== this.uid}`);
      }
      $destroyed() {
        seen.push('destroyed');
      }
      $render(create: typeof h) {
        return create(FieldComponent as never, {
          ref: 'field',
          modelValue: this.text,
          'onUpdate:modelValue': (value: string) => (this.text = value),
        });
      }
    }

    const container = new Container();
    container.bind(Shared, SharedCounter);
    const element = mount(factory(Screen), container);
    expect(element.textContent).toBe('a of 2 with 10');
    expect(live).toEqual(['own service', 'screen']);

    element.querySelector('button')!.click();
    // Vue draws and calls watchers in a batch, so neither the page nor `seen` has changed before
    // the next tick.
    await nextTick();
    expect(element.textContent).toBe('a! of 3 with 10');
    app!.unmount();
    app = undefined;
    expect(seen).toEqual(['mounted true', 'a>a!', 'destroyed']);
    // The screen's entry goes in `beforeUnmount`, that of the service when the screen's own
    // container is disposed of, after `$destroyed`.
    expect(live).toEqual([]);
  });

  it('gives each component fields of its own, and those of a class to its later subclasses', async () => {
    class Switch extends BaseComponent {
      isOn = false;
      handleClick() {
        this.isOn = !this.isOn;
      }
      $render(create: typeof h) {
        return create('button', { onClick: () => this.handleClick() }, this.text);
      }
      get text() {
        return this.isOn ? 'on' : 'off';
      }
    }
    const SwitchComponent = factory(Switch);
    // The first object puts an accessor for `isOn` on `Switch.prototype`, while the values stay
    // with each object: a click on the second alone gives `off` and `on`.
    const pair = mount(() => [h(SwitchComponent as never), h(SwitchComponent as never)]);
    pair.querySelectorAll('button')[1].click();
    await nextTick();
    expect(pair.textContent).toBe('offon');
    app!.unmount();

    class Lamp extends Switch {
      override isOn = true;
    }
    // `Lamp` has that accessor in its base class by now and must still start at true: one click
    // gives `off`, where a start at false would give `on`.
    const lamp = mount(factory(Lamp));
    lamp.querySelector('button')!.click();
    await nextTick();
    expect(lamp.textContent).toBe('off');
  });

  it('refuses a container of its own inside another', () => {
    // A setup that binds nothing still makes a container, so it counts as nested.
    @IOCContext(() => undefined)
    class Inner extends BaseComponent {
      $render(create: typeof h) {
        return create('p');
      }
    }
    const InnerComponent = factory(Inner);
    @IOCContext(() => undefined)
    class Outer extends BaseComponent {
      $render(create: typeof h) {
        return create(InnerComponent as never);
      }
    }
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    expect(() => mount(factory(Outer))).toThrow('Nested @IOCContext decorators are not allowed.');
    warn.mockRestore();
    // `mount` stored the application before it failed, and `afterEach` must not unmount one that
    // was never mounted.
    app = undefined;
  });

  it('keeps the annotations of a class from its base class and siblings', () => {
    class Base extends BaseComponent {
      @Prop({ default: 'base' }) readonly label!: string;
      $render(create: typeof h) {
        return create('p', this.label);
      }
    }
    class Left extends Base {
      @Prop({ default: 'left' }) override readonly label!: string;
      @Prop() readonly extra!: string;
    }
    class Right extends Base {}
    const inputs = (type: ConcreteClass<BaseComponent>) =>
      Object.keys((Factory(type) as unknown as { props: object }).props);
    // The decorators of `Left` have run by now, so an `extra` here would mean that they had
    // written into the record of the base class.
    expect(inputs(Base)).toEqual(['label']);
    expect(inputs(Left)).toEqual(['label', 'extra']);
    expect(mount(Factory(Left)).textContent).toBe('left');
    app!.unmount();
    expect(mount(Factory(Right)).textContent).toBe('base');
  });

  it('finds relatives by class, and the context also past components of a library', () => {
    const found: unknown[] = [];
    class Leaf extends BaseComponent {
      $mounted() {
        found.push(this.getContextData(), this.getContextData({ deep: true }));
        found.push(this.getClosestParentWithType(Root)?.contextData, this.getClosestParentWithType(Root, 2));
      }
      $render(create: typeof h) {
        return create('i');
      }
    }
    const LeafComponent = factory(Leaf);
    const LibraryComponent = defineComponent(() => () => h(LeafComponent as never));
    class Root extends BaseComponent {
      contextData = { list: 'b' };
      $mounted() {
        found.push(this.getChildrenWithType(Leaf).length, this.getChildrenWithType(Leaf, 2).length);
      }
      $render(create: typeof h) {
        return create(ContextComponent as never, { contextData: { list: 'a', only: 1 } }, () => [
          create(LeafComponent as never),
          create(LibraryComponent),
        ]);
      }
    }
    mount(factory(Root));
    // The nearest context gives `list: 'a'`; merged, the farther root overwrites it with `b`, and
    // `only` stays. A limit of 2 looks at one ancestor, the context, hence the null. Both leaves
    // see the same, since the library component has no object and is passed over.
    const seenByLeaf = [{ list: 'a', only: 1 }, { list: 'b', only: 1 }, { list: 'b' }, null];
    // Children are mounted before their parent, so the leaves report first. The root's one direct
    // child is the context, which gives 0; depth 2 finds one leaf, since the other's parent is the
    // library component, which keeps no `$children`.
    expect(found).toEqual([...seenByLeaf, ...seenByLeaf, 0, 1]);
  });
});
