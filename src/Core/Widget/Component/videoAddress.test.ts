/*
 * Compares whole addresses, order of parameters included, with the platform faked for each row.
 */
import { Capacitor } from '@capacitor/core';
import { expect, it, vi } from 'vitest';
import { videoAddress } from './videoAddress';

const hosts = {
  shop: 'https://shop.test',
  player: 'https://video.test',
  fallbackOrigin: 'https://video.test',
};

// In the second row `&amp;` becomes `&` and `rel: 0` overwrites `rel=1` in place, so `origin`
// comes last; iOS returns before `origin` is added.
it.each([
  ['web', 'abc?start=10', 'https://video.test/embed/abc?start=10&rel=0&origin=http%3A%2F%2Flocalhost%3A3000'],
  ['web', 'abc?a=1&amp;rel=1', 'https://video.test/embed/abc?a=1&rel=0&origin=http%3A%2F%2Flocalhost%3A3000'],
  ['ios', 'abc?start=10', 'https://shop.test/ios-youtube-proxy.html?v=abc?start=10&rel=0'],
])('plays on %s the video "%s" from %s', (platform, videoId, address) => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
  expect(videoAddress(videoId, { rel: 0 }, hosts)).toBe(address);
});
