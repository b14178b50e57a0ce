/*
 * Loading this module registers the tests for all the stops.
 */
import { stops } from './stops';
import { visitAll } from './visitAll';

visitAll(stops);
