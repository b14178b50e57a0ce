import { test } from '../test';
import { olderStops } from './stops';
import { visitAll } from './visitAll';

test.use({ entry: 'olderCheckout.html' });

visitAll(olderStops);
