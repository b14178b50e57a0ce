/** How `OndrelHTML` shows a block of the home page: with all that editors can put into one. */
export const EDITORS_BLOCK = {
  extractPageSocketContent: true,
  extractPrefetchedImages: true,
  featureAutoProvideJQuery: true,
  featureExtractScripts: true,
  featureInjectScriptsAfterRender: true,
  featureInteractiveOnFront: true,
  featureVideoControl: true,
  focusOnFirstErrorInDynamicForms: true,
  initOnContentChange: true,
};
