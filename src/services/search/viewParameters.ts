/**
 * Adds the parameters of two search views to the navigation module's types.
 */
declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    SEARCH_CENSORED: { searchValue: string; viewStackName: string };
    SEARCH_EMPTY: { searchValue: string; viewStackName: string };
  }
}

/**
 * Makes this a module, so the block above extends the existing declaration.
 */
export {};
