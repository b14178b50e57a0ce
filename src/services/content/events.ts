/** The landing page on screen shows another address in its place. */
export class InternalLandingPageEvent {
  htmlUrl!: string;
  title!: string;
}

/** A block of the editors' content is on the page, and its scripts have run. */
export class CMSContentVisibleEvent {
  visible!: boolean;
  contentRoot!: HTMLElement;
}

/** A script of the editors is about to add to the cart. */
export class EditorAddToCartEvent {}
