import { Capacitor } from '@capacitor/core';
import { beforeEach, expect, it, vi } from 'vitest';
import type { AppConfig } from '@/framework/config/AppConfig';
import { MobileAppLinkService } from '@/framework/app/MobileAppLinkService';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Content } from './identifiers';
import { OndrelHTMLService } from './OndrelHTMLService';
import type { AdServerEntry } from './records';

const SOCKET = `<div class="e-page-socket__placeholder" data-encoded-data="${btoa('{"ondrelPageId":7}')}"></div>`;

let announcement: Partial<AdServerEntry> | null;
let service: OndrelHTMLService;

beforeEach(() => {
  document.body.innerHTML = '';
  announcement = { content: `<img src="/media/a.png">${SOCKET}` };
  const container = new Container();
  const config = { baseUrl: 'https://shop.test/', jQuery: { url: '', integrity: '' } } as AppConfig;
  container.bindMock(Korvo.AppService, { getConfig: () => config });
  container.bindMock(Korvo.Logger, {});
  container.bindMock(Content.AdServerService, { getAdserverById: async () => announcement as AdServerEntry | null });
  container.bind(Korvo.MobileAppLinkService, MobileAppLinkService);
  container.get(Korvo.MobileAppLinkService).use([
    { input: '/media', output: '/media' },
    { input: '/files', output: '/files' },
  ]);
  container.bind(Content.OndrelHTMLService, OndrelHTMLService);
  service = container.get(Content.OndrelHTMLService);
});

const ALL = { videoControl: true, extractPrefetchedImages: true, extractPageSocketContent: true };
const media = 'https://shop.test/media';

it.each([
  ['<img src="/media/a.png">', `<img src="${media}/a.png">`],
  ['<img src="https://other.test/media/a.png">', '<img src="https://other.test/media/a.png">'],
  ['<source srcset="/media/a.png 1x, /media/b.png 2x">', `<source srcset="${media}/a.png 1x, ${media}/b.png 2x">`],
  ['<i style="background:url(/media/a.png)"></i>', `<i style="background:url(${media}/a.png)"></i>`],
  ['<style>a{src:url("/files/a.woff2")}</style>', '<style>a{src:url("https://shop.test/files/a.woff2")}</style>'],
  ['<a href="/media/a.png">A</a>', '<a href="/media/a.png">A</a>'],
  ['<img data-src="/media/a.png">', `<img data-src="${media}/a.png">`],
  ['[script]a()[/script]', '<script>a()</script>'],
  ['<video autoplay></video>', '<video data-autoplay=""></video>'],
])('makes %s fit for the phone', async (html, expected) => {
  expect(await service.processHTMLContent(html, ALL)).toBe(expected);
});

it('loads the pictures first that editors marked, also those whose address waits for a script', async () => {
  const marked = '<img src="/media/a.png"><img vued-src="/media/b.png"><img>';
  await service.processHTMLContent(`<div data-prefetch>${marked}</div><img src="/media/c.png">`, ALL);
  const links = [...document.head.querySelectorAll<HTMLLinkElement>('link[rel=preload][as=image]')];
  expect(links.map(({ href }) => href)).toEqual([`${media}/a.png`, `${media}/b.png`]);
});

it('plays videos on iOS in a page of the shop, and leaves them alone elsewhere', async () => {
  const html = '<iframe src="https://www.youtube.com/embed/abc?start=5"></iframe>';
  expect(await service.processHTMLContent(html)).toBe(html);
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
  const page = 'https://shop.test/ios-youtube-proxy.html?v=abc&amp;start=5';
  expect(await service.processHTMLContent(html)).toBe(`<iframe src="${page}"></iframe>`);
});

it('puts announcements into their sockets, which may even name themselves', async () => {
  const filled = await service.processHTMLContent(SOCKET, ALL);
  expect(filled).toContain(`${media}/a.png`);
  expect(filled.split('e-page-socket__placeholder')).toHaveLength(3);
  announcement = null;
  expect(await service.processHTMLContent(SOCKET, ALL)).toBe(SOCKET);
  const broken = '<div class="e-page-socket__placeholder" data-encoded-data="%%"></div>';
  expect(await service.processHTMLContent(broken, ALL)).toBe(broken);
});

it('runs scripts, which a browser would leave alone', async () => {
  const root = document.createElement('div');
  root.innerHTML = await service.processHTMLContent('<p>A</p><script data-location="head">run()</script>');
  const inert = root.querySelector('script');
  await service.runScripts(root);
  expect(root.innerHTML).toBe('<p>A</p><script data-location="head">run()</script>');
  expect(root.querySelector('script')).not.toBe(inert);
});
