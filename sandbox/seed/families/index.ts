/*
 * Joins the lists of all departments and derives two lookups with the same keys, the family itself
 * and its parsed attributes. Everything runs once, at import, so importers find both tables ready.
 */
import { agd } from './agd';
import { dom } from './dom';
import { type Family, parseSpecs, type Spec } from './family';
import { foto, uroda } from './fotoIUroda';
import { gaming } from './gaming';
import { komputery } from './komputery';
import { maleAgd } from './maleAgd';
import { rtv } from './rtv';
import { telefony } from './telefony';

/**
 * Lets importers take the types from here along with the tables.
 */
export type { Family, Spec };

/**
 * The order matters only for duplicates: both tables below keep the later family under a repeated
 * key, and the earlier one vanishes without an error.
 */
const all = [...agd, ...maleAgd, ...rtv, ...komputery, ...telefony, ...gaming, ...foto, ...uroda, ...dom];

/**
 * The type promises a `Family` for any string, yet an unknown key gives undefined.
 */
export const families: Record<string, Family> = Object.fromEntries(all.map((family) => [family.key, family]));

/**
 * Parsing here, not on demand, makes one unreadable attribute line fail the whole import, and
 * spares repeated parsing. The lists are shared, so a caller that changes one changes it for the
 * others.
 */
export const specsOf: Record<string, Spec[]> = Object.fromEntries(
  all.map((family) => [family.key, parseSpecs(family.specs)]),
);
