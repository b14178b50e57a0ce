/**
 * Adds the category grid's parameters to the shared type map.
 */
declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    CATEGORY_GRID: { categoryLink: string };
  }
}

/**
 * Makes this file a module, so that the block above augments instead of declaring.
 */
export {};
