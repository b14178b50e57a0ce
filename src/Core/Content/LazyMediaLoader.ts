const WAITING = 'img[data-src], img[data-srcset], iframe[data-src], picture, video, [data-bg]';
const NEAR: IntersectionObserverInit = { rootMargin: '300px', threshold: 0.01 };

/** Loads the media whose addresses editors left waiting in `data-src`, `data-srcset` and `data-bg`, as they come near. */
export class LazyMediaLoader {
  private fObserver?: IntersectionObserver;

  install(root: Element, options: IntersectionObserverInit | null = null): void {
    this.destroy();
    const media = [...root.querySelectorAll<HTMLElement>(WAITING)].filter((medium) => waitingParts(medium).length > 0);
    if (media.length === 0) return;
    this.fObserver = new IntersectionObserver((entries, observer) => {
      for (const { target, isIntersecting } of entries) {
        if (!isIntersecting) continue;
        observer.unobserve(target);
        waitingParts(target as HTMLElement).forEach(load);
        if (target instanceof HTMLVideoElement) target.load();
      }
    }, options ?? NEAR);
    for (const medium of media) {
      medium.classList.add('has-lazy-load');
      this.fObserver.observe(medium);
    }
  }

  destroy(): void {
    this.fObserver?.disconnect();
    this.fObserver = undefined;
  }
}

function waitingParts(medium: HTMLElement): HTMLElement[] {
  const sources = [...medium.children].filter((child) => child.localName === 'source') as HTMLElement[];
  return [medium, ...sources].filter(({ dataset }) => dataset.src || dataset.srcset || dataset.bg);
}

function load(element: HTMLElement): void {
  const { src, srcset, bg } = element.dataset;
  if (srcset) element.setAttribute('srcset', srcset);
  if (src) element.setAttribute('src', src);
  if (bg) element.style.backgroundImage = `url(${JSON.stringify(bg)})`;
  for (const name of ['data-src', 'data-srcset', 'data-bg']) element.removeAttribute(name);
  // Editors' styles fade pictures in by these.
  element.classList.add('is-loading');
  element.addEventListener('load', () => element.classList.replace('is-loading', 'is-loaded'), { once: true });
}
