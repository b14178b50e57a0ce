/*
 * Checks one seeded world of 600 products, made once and shared by the tests, so none of them may
 * change it. They cover its size and repeatability, categories with a known number of products,
 * and whether the links and pictures it names lead to something. The last two search the world's
 * serialised text instead of walking its objects.
 */
import { expect, it } from 'vitest';
import { TEST_NOW } from '../clock';
import { drawPicture } from '../draw';
import { catalogueOf, findByLink } from '../model/catalogue/catalogue';
import { readFilterLink } from '../model/catalogue/filterLinks';
import { picturePath } from '../views/description';
import { seedWorld } from '.';

const world = seedWorld({ seed: 1, now: TEST_NOW, products: 600 });

it('gives plain, repeatable data in the wanted size', () => {
  expect(Object.keys(world.products)).toHaveLength(600);
  // A Date or a Map in the world would not survive this round trip.
  expect(JSON.parse(JSON.stringify(world))).toEqual(world);
  expect(seedWorld({ seed: 1, now: TEST_NOW, products: 600 })).toEqual(world);
  const names = Object.values(world.products).map(({ name }) => name);
  expect(new Set(names).size).toBe(names.length);
});

it('keeps the categories that screens are tried with: empty, two products, 31 products', () => {
  const { productsOf } = catalogueOf(world);
  const links = [
    '/dom-i-ogrod/maszyny-do-szycia',
    '/agd/chlodzenie/zamrazarki',
    '/male-agd/kawa-i-herbata/ekspresy-do-kawy',
  ];
  expect(links.map((link) => productsOf(findByLink(world, link)!.id as number).length)).toEqual([0, 2, 31]);
});

it('leads nowhere that does not exist', () => {
  const written = JSON.stringify([world.announcements, world.contents, world.menus, world.categories]);
  // The second half finds links inside HTML texts, whose quotes are escaped once they sit in JSON.
  const links = [...written.matchAll(/"(?:link|linkUrl)":"(\/[^"]+)"|href=\\"(\/[^"\\]+)\\"/g)].map(
    ([, a, b]) => a ?? b!,
  );
  // Without this, a pattern that matches nothing would let the check below pass on an empty list.
  expect(links.length).toBeGreaterThan(100);
  // The help centre's pages are the app's own.
  const ofShop = links.filter((link) => !link.startsWith('/centrum-pomocy'));
  expect(ofShop.filter((link) => !findByLink(world, readFilterLink(world, link).base))).toEqual([]);
});

it('names no picture that cannot be drawn', () => {
  const written = JSON.stringify([world.announcements, world.contents, world.menus, world.categories]);
  const pictures = [...written.matchAll(/[\w/-]+\.svg/g)].map(([path]) => path);
  for (const product of Object.values(world.products)) {
    for (let number = 1; number <= product.pictures; number += 1) pictures.push(picturePath(product, number));
  }
  const broken = [...new Set(pictures)].filter((path) => {
    // A picture drawn from a missing value is still a string, so its text is searched for the
    // traces.
    const picture = drawPicture(world, path);
    return !picture || /undefined|NaN|\[object/.test(picture);
  });
  expect(broken).toEqual([]);
});
