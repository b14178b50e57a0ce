import type { ViewName } from './viewNames';

type Names = typeof ViewName;

/**
 * What each screen is opened with, under its key in `ViewName`. `push` and `setRoot` are checked against it.
 * Each area adds its own screens in a `viewParameters.ts`.
 */
export interface ViewParametersByKey {}

type ByName = { [Key in keyof ViewParametersByKey as Names[Key]]: ViewParametersByKey[Key] };

declare module '@/framework/navigation/events' {
  interface ViewParameters extends ByName {}
}
