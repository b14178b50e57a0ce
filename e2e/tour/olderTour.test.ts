/*
 * Puts the older checkout's stops on the tour, entered through its own page.
 */
import { test } from '../browserTest';
import { olderStops } from './stops';
import { visitAll } from './visitAll';

test.use({ entry: 'olderCheckout.html' });

visitAll(olderStops);
