/*
 * Checks how the container makes, shares and discards objects, then how it drives the annotations
 * of their methods. The first group binds small classes under identifiers and looks at identity,
 * order and errors. The second works through `Track`, whose objects enter a label in the shared
 * list `live` when created and take it out when destroyed, so that the list shows which
 * annotations are in force.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import {
  ChildContainer,
  ClassDecorator,
  Container,
  createClassDecorator,
  createServiceIdentifier,
  inject,
  injectOptional,
  InjectMethod,
} from '.';

interface Named {
  name: string;
}
const First = createServiceIdentifier<Named & { second?: Named }>('Test:First');
const Second = createServiceIdentifier<Named & { first?: Named }>('Test:Second');
const Missing = createServiceIdentifier<Named>('Test:Missing');

class FirstService {
  name = 'first';
  @inject(Second) readonly second!: Named;
}
class SecondService {
  name = 'second';
  @inject(First) readonly first!: Named;
}

describe('Container', () => {
  let container: Container;
  beforeEach(() => {
    container = new Container();
  });

  it('keeps identifiers of one text apart and names the missing one', () => {
    container.bindInstance(Missing, { name: 'bound' });
    // The same text gives another key, since the container looks keys up by identity; here the
    // text serves just the error message.
    const twin = createServiceIdentifier<Named>('Test:Missing');
    expect(() => container.get(twin)).toThrow('Unresolved dependency for [Test:Missing]');
    expect(container.getOptional(twin)).toBeNull();
  });

  it('creates singletons once and lets them depend on each other', () => {
    container.bind(First, FirstService);
    container.bind(Second, SecondService);
    // The first service is kept before its dependencies are injected, so when the second asks for
    // it in turn it gets that object instead of starting an endless round.
    const first = container.get(First);
    expect(first.second).toBe(container.get(Second));
    expect(container.get(Second).first).toBe(first);
  });

  it('makes a new object for each request of a transient', () => {
    class Plain {}
    container.bindTransient(Plain);
    expect(container.get(Plain)).not.toBe(container.get(Plain));
  });

  it('lets the last binding before the flush serve, at the place of the first', () => {
    const created: string[] = [];
    class Base {
      name = 'base';
      constructor() {
        created.push(this.constructor.name);
      }
    }
    class Extension extends Base {}
    container.bind(First, Base);
    container.bind(Missing, Base);
    // The queue is a map, and setting a known key keeps its place: `Extension` is made in the slot
    // of the first binding, ahead of `Missing`, and `Base` is never made for `First`.
    container.bind(First, Extension);
    container.flushQueue();
    expect(created).toEqual(['Extension', 'Base']);
  });

  it('leaves nothing half-built behind when an injection fails', () => {
    container.bind(First, FirstService);
    container.bind(Second, SecondService);
    class Broken {
      name = 'broken';
      @inject(First) readonly first!: Named;
      @inject(Missing) readonly missing!: Named;
    }
    container.bind(Second, Broken);
    // By the time `missing` fails, `Broken` already holds the new `First` object. Both must be
    // dropped, or a later `get` would hand out a first service that never got its second.
    expect(() => container.get(First)).toThrow('[Test:Missing]');

    container.bindInstance(Missing, { name: 'late' });
    expect(container.get(First).second).toBe(container.get(Second));
    expect((container.get(Second) as Broken).first).toBe(container.get(First));
  });

  it('reads an optional dependency anew each time, and a standard one too when lazy', () => {
    class Holder {
      @injectOptional(Missing) readonly optional!: Named | null;
      @inject(First) readonly standard!: Named;
    }
    // Lazy injection defines getters, so the unbound `First` fails at the read, not here; with
    // `STATIC` below, the same class fails while it is resolved.
    const holder = container.resolve(Holder, InjectMethod.LAZY);
    expect(holder.optional).toBeNull();
    expect(() => holder.standard).toThrow('[Test:First]');
    container.bindInstance(Missing, { name: 'now' });
    expect(holder.optional?.name).toBe('now');
    expect(() => container.resolve(Holder, InjectMethod.STATIC)).toThrow('[Test:First]');
  });

  it('lets the type checker refuse a service that does not fit its member', () => {
    class Holder {
      // @ts-expect-error The service has more to it than a number.
      @inject(First) readonly wrong!: number;
      // @ts-expect-error It may be missing.
      @injectOptional(Missing) readonly optional!: Named;
    }
    // Lazy, so `wrong` isn't looked up unless read, and the unbound `First` does no harm at run
    // time.
    expect(new Container().resolve(Holder, InjectMethod.LAZY).optional).toBeNull();
  });

  it('looks in the child container first', () => {
    container.bindInstance(First, { name: 'parent' });
    const child = new ChildContainer(container);
    expect(child.get(First).name).toBe('parent');
    child.bindInstance(First, { name: 'child' });
    expect(child.get(First).name).toBe('child');
    expect(container.get(First).name).toBe('parent');
    // Each container binds itself under `Container` on construction, so the child finds its own
    // binding before the parent's.
    expect(child.get(Container)).toBe(child);
    expect(() => child.get(Missing)).toThrow('[Test:Missing]');
  });
});

describe('class decorators', () => {
  const live: string[] = [];
  class Track extends ClassDecorator<string> {
    override created() {
      live.push(`${this.options}.${this.propertyName}`);
    }
    override destroyed() {
      live.splice(live.indexOf(`${this.options}.${this.propertyName}`), 1);
    }
  }
  const track = (label: string) => createClassDecorator(Track, label);

  beforeEach(() => {
    live.length = 0;
  });

  it('gives a class the annotations of its bases, not those of its subclasses or siblings', () => {
    class Base {
      @track('base') run() {}
    }
    class Left extends Base {
      @track('left') go() {}
    }
    class Right extends Base {
      @track('right') go() {}
    }
    const container = new Container();
    // The objects are bound nowhere; their annotations are made directly, those of the base first.
    container.processClassDecorators(new Left());
    expect(live).toEqual(['base.run', 'left.go']);
    live.length = 0;
    container.processClassDecorators(new Base());
    container.processClassDecorators(new Right());
    expect(live).toEqual(['base.run', 'base.run', 'right.go']);
  });

  it('keeps an existing singleton when its key is bound again, with its annotations made once', () => {
    class Service {
      name = 'old';
      @track('service') run() {}
    }
    const container = new Container();
    container.bind(First, Service);
    container.flushQueue();
    const service = container.get(First);
    // The singleton exists, so the new class isn't used. Binding alone ends the annotations, and
    // the flush makes them again on the old object.
    container.bind(First, class extends Service {});
    expect(live).toEqual([]);
    container.flushQueue();
    expect(container.get(First)).toBe(service);
    expect(live).toEqual(['service.run']);
  });

  it('goes on without the services that cannot be created, and then names them all', () => {
    class Service {
      name = '';
      @track('service') run() {}
    }
    class NeedsMissing {
      name = '';
      @inject(Missing) readonly missing!: Named;
      @track('half-built') run() {}
    }
    class Faulty extends ClassDecorator {
      override created() {
        throw new Error('broken annotation');
      }
    }
    // Its inherited `run` is annotated before `go` fails, so the flush has to end that one too;
    // the `service.run` left in the list belongs to `Second`.
    class HasFaultyAnnotation extends Service {
      @createClassDecorator(Faulty, undefined) go() {}
    }
    const container = new Container();
    container.bind(First, NeedsMissing);
    container.bind(HasFaultyAnnotation);
    container.bind(Second, Service);
    expect(() => container.flushQueue()).toThrow(/\[Test:Missing\][^]*broken annotation/);
    expect(live).toEqual(['service.run']);
    expect(container.getAllServices()).toEqual([container, container.get(Second)]);

    container.bindInstance(Missing, { name: 'late' });
    // The failed flush took `First` out, so supplying what it missed isn't enough and it must be
    // bound again.
    container.expand((target) => target.bind(First, NeedsMissing));
    expect(live).toEqual(['service.run', 'half-built.run']);
  });
});
