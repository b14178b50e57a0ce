import type { Look, Sheet } from '../studio';
import * as appliances from './appliances';
import * as desk from './desk';
import * as home from './home';
import * as kitchen from './kitchen';
import * as mobile from './mobile';
import * as photo from './photo';
import * as play from './play';
import * as screens from './screens';
import * as signs from './signs';
import * as sound from './sound';

/** A product on a canvas of 400 by 400, standing on the ground, lit from above on the left. */
export type Outline = (sheet: Sheet, look: Look) => string;

export const outlines: Record<string, Outline> = {
  ...appliances,
  ...desk,
  ...home,
  ...kitchen,
  ...mobile,
  ...photo,
  ...play,
  ...screens,
  ...signs,
  ...sound,
};
