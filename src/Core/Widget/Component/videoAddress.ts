import { Capacitor } from '@capacitor/core';

/** iOS plays videos only in a page of the shop's own host. */
const IOS_PROXY = '/ios-youtube-proxy.html';
/** The origin of pages that the phone itself serves */
const LOCAL_ORIGIN = /^(capacitor|ionic|file):/;

interface Hosts {
  shop: string;
  player: string;
  /** Told to the player where the page has no origin of its own */
  fallbackOrigin: string;
}

/** Where the video is played. Its id may be followed by "?" and parameters, which the options override. */
export function videoAddress(videoId: string, options: Record<string, string | number>, hosts: Hosts): string {
  const [id, parameters = ''] = videoId.replaceAll('&amp;', '&').split('?');
  const url = new URL(`/embed/${encodeURIComponent(id)}`, hosts.player);
  url.search = parameters;
  for (const [name, value] of Object.entries(options)) url.searchParams.set(name, String(value));

  if (Capacitor.getPlatform() === 'ios') {
    return `${new URL(IOS_PROXY, hosts.shop)}?v=${encodeURIComponent(id)}${url.search}`;
  }
  if (!url.searchParams.has('origin')) {
    const { origin } = window.location;
    const isLocal = !origin || origin === 'null' || LOCAL_ORIGIN.test(origin);
    url.searchParams.set('origin', isLocal ? hosts.fallbackOrigin : origin);
  }
  return String(url);
}
