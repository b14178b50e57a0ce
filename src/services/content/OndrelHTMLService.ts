import { Capacitor } from '@capacitor/core';
import type { AppService } from '@/framework/app/AppService';
import type { AsyncContainerLoader } from '@/framework/app/AsyncContainerLoader';
import type { MobileAppLinkService } from '@/framework/app/MobileAppLinkService';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { createElementFromHTML } from '@/framework/utils/page/createElementFromHTML';
import { wrapHTML } from '@/framework/utils/text/wrapHTML';
import { within } from '@/framework/utils/time/within';
import type { AdServerService } from './AdServerService';
import { Content } from './identifiers';

/** Milliseconds that scripts wait for the one before them. */
const LONGEST_WAIT = 10_000;
const EMBEDDED_VIDEO = /^https:\/\/(?:www\.)?(?:youtube\.com|youtube-nocookie\.com|youtu\.be)\/embed\/(.+)$/;
/** iOS plays such a video only in a page of the shop's own host. */
const IOS_VIDEO_PAGE = '/ios-youtube-proxy.html?v=';
const ADDRESS_IN_STYLE = /(url\(\s*['"]?)(\/[^'")]+)/g;

export interface HTMLOptions {
  /** Pictures and frames load when they come near. */
  lazyLoadImages?: boolean;
  /** Films wait for the control of films to start them. */
  videoControl?: boolean;
  /** The pictures that editors marked go before all others. */
  extractPrefetchedImages?: boolean;
  /** Announcements are put into the sockets that name them. */
  extractPageSocketContent?: boolean;
}

export interface ScriptOptions {
  /** jQuery is loaded before the first script that seems to call it, or, when forced, before any. */
  autoProvideJQuery?: boolean;
  forceInjectJQuery?: boolean;
  /** Lets a script find the content that it came with. */
  scriptId?: string;
}

/**
 * Makes the HTML that the shop's editors write fit for the phone. It is the platform's own and keeps its
 * scripts. HTML from anywhere else goes through `v-safe-html`.
 */
export class OndrelHTMLService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @injectOptional(Korvo.AsyncContainerLoader) readonly gChunks!: AsyncContainerLoader | null;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.MobileAppLinkService) readonly gMobileAppLinkService!: MobileAppLinkService;
  @inject(Content.AdServerService) readonly gAdServerService!: AdServerService;

  /** Never fails: what can't be prepared comes back as it is. Its scripts wait for `runScripts`. */
  async processHTMLContent(html: string, options: HTMLOptions = {}): Promise<string> {
    try {
      const template = this.prepare(html, options);
      const sockets = options.extractPageSocketContent
        ? template.content.querySelectorAll('.e-page-socket__placeholder')
        : [];
      await Promise.all([...sockets].map((socket) => this.fillPageSocket(socket, options)));
      return template.innerHTML;
    } catch (error) {
      this.gLogger.warn('OndrelHTMLService:processHTMLContent', 'Cannot process html content', error);
      return html;
    }
  }

  /** The HTML without its scripts, styles and links, and these in an element of their own, for `runScripts`. */
  extractScripts(html: string): { html: string; tags: HTMLElement } {
    const content = wrapHTML(html);
    const tags = Object.assign(document.createElement('div'), { hidden: true });
    tags.append(...content.querySelectorAll('link, script, style'));
    return { html: content.innerHTML, tags };
  }

  /** Puts the style of an announcement's skeleton into the page, and gives its id; empty when it has none. */
  extractAdServerSkeleton(html: string): string {
    const content = wrapHTML(html);
    const id = content.querySelector('meta[data-adsvr]')?.getAttribute('data-adsvr');
    const style = [...content.querySelectorAll('style')].find((candidate) => candidate.id === id);
    if (style && !document.getElementById(style.id)) document.head.append(style);
    return style?.id ?? '';
  }

  /** Runs the scripts of content that is on the page, each after the one before it has loaded. */
  async runScripts(
    root: Element,
    { autoProvideJQuery, forceInjectJQuery, scriptId }: ScriptOptions = {},
  ): Promise<void> {
    // They count on `Korvo` and `_editorApi`.
    if (root.querySelector('script')) await this.gChunks?.loadChunk('SDK');
    for (const inert of root.querySelectorAll('script')) {
      const needsJQuery = forceInjectJQuery || (autoProvideJQuery && inert.text.includes('$('));
      if (needsJQuery && !('jQuery' in window)) await this.addJQuery();
      if (scriptId) inert.dataset.scriptId = scriptId;
      await run(inert);
    }
  }

  private prepare(
    html: string,
    { lazyLoadImages, videoControl, extractPrefetchedImages }: HTMLOptions,
  ): HTMLTemplateElement {
    const template = document.createElement('template');
    template.innerHTML = html.replaceAll('[script]', '<script>').replaceAll('[/script]', '</script>');
    const { content } = template;

    for (const name of ['src', 'srcset', 'poster', 'data-src', 'data-srcset']) {
      for (const medium of content.querySelectorAll(`:is(img, source, video, iframe)[${name}]`)) {
        medium.setAttribute(name, this.transformList(medium.getAttribute(name)!));
      }
    }
    for (const link of content.querySelectorAll('link[href]')) {
      link.setAttribute('href', this.transformList(link.getAttribute('href')!));
    }
    for (const element of content.querySelectorAll('[style]')) {
      element.setAttribute('style', this.transformStyle(element.getAttribute('style')!));
    }
    for (const style of content.querySelectorAll('style')) style.textContent = this.transformStyle(style.textContent);
    // They may be wider than the phone, and keys move only what takes the focus.
    for (const wide of content.querySelectorAll<HTMLElement>('table, pre')) wide.tabIndex = 0;
    if (Capacitor.getPlatform() === 'ios') this.redirectVideos(content);
    if (extractPrefetchedImages) this.preload(content.querySelectorAll('[data-prefetch] img'));
    // The control of films starts them when they are seen.
    for (const film of videoControl ? content.querySelectorAll('video[autoplay]') : []) {
      film.removeAttribute('autoplay');
      film.setAttribute('data-autoplay', '');
    }
    if (lazyLoadImages) {
      for (const medium of content.querySelectorAll('img, iframe')) medium.setAttribute('loading', 'lazy');
    }
    return template;
  }

  /** What a customer sees first goes before all other pictures. Its address may still wait for a script. */
  private preload(pictures: Iterable<Element>): void {
    for (const picture of pictures) {
      const address = picture.getAttribute('vued-src') || picture.getAttribute('src');
      if (!address) continue;
      const href = this.gMobileAppLinkService.transformLink(address);
      const link = Object.assign(document.createElement('link'), { rel: 'preload', as: 'image', href });
      link.setAttribute('fetchpriority', 'high');
      link.onload = link.onerror = () => link.remove();
      document.head.append(link);
    }
  }

  /** One address, or the list of a `srcset`. */
  private transformList(addresses: string): string {
    return addresses.replace(/(^|,\s*)(\/[^\s,]+)/g, (_, before: string, address: string) => {
      return before + this.gMobileAppLinkService.transformLink(address);
    });
  }

  private transformStyle(css: string): string {
    return css.replace(ADDRESS_IN_STYLE, (_, before: string, address: string) => {
      return before + this.gMobileAppLinkService.transformLink(address);
    });
  }

  private redirectVideos(content: DocumentFragment): void {
    const shop = this.gAppService.getConfig().baseUrl.replace(/\/$/, '');
    for (const frame of content.querySelectorAll('iframe')) {
      const [, video] = EMBEDDED_VIDEO.exec(frame.getAttribute('src') ?? frame.dataset.src ?? '') ?? [];
      if (!video) continue;
      frame.removeAttribute('data-src');
      frame.setAttribute('src', shop + IOS_VIDEO_PAGE + video.replaceAll('?', '&'));
    }
  }

  /** A socket stands for another announcement. Without it, it stays as it is. */
  private async fillPageSocket(socket: Element, options: HTMLOptions): Promise<void> {
    const id = pageIdOf(socket);
    const entry = id ? await this.gAdServerService.getAdserverById(id) : null;
    if (entry?.content)
      socket.replaceChildren(this.prepare(entry.content, { ...options, lazyLoadImages: true }).content);
  }

  /** Pages of the web shop have it, so editors count on it. */
  private async addJQuery(): Promise<void> {
    const { url, integrity } = this.gAppService.getConfig().jQuery;
    if (!url) return;
    const script = Object.assign(document.createElement('script'), { src: url, integrity, crossOrigin: 'anonymous' });
    document.body.append(script);
    await loaded(script);
  }
}

/** A browser runs only scripts that were put into the page as elements. */
async function run(inert: HTMLScriptElement): Promise<void> {
  const script = createElementFromHTML(inert.outerHTML) as HTMLScriptElement;
  inert.replaceWith(script);
  if (script.src && script.isConnected) await loaded(script);
}

/** Also when it can't be loaded, or its host doesn't answer: the rest of the content goes on. */
function loaded(script: HTMLScriptElement): Promise<void> {
  const end = new Promise<void>((resolve) => {
    script.onload = script.onerror = () => resolve();
  });
  return within(LONGEST_WAIT, end, () => undefined);
}

function pageIdOf(socket: Element): number | null {
  const data = socket.getAttribute('data-encoded-data') ?? socket.getAttribute('data-encoded-data-vue');
  try {
    return data ? Number((JSON.parse(atob(data)) as { ondrelPageId?: number | string }).ondrelPageId) || null : null;
  } catch {
    return null;
  }
}
