import type { DeepLinkOptions, LinkHandler } from './records';

/** Published once: handlers subscribe, and are asked in the order in which their services were bound. */
export class RegisterLinksEvent {
  static readonly isLasting = true;
  subscribe!: (handler: LinkHandler) => void;
}

/** A link came before there were tabs to open it on. Who can make way for them does, and is waited for. */
export class DeepLinkOpenedEvent {
  url!: string;
  params!: DeepLinkOptions;
}

/** The application is about to open a link: what lies over the pages makes way. */
export class LinkOpeningEvent {}

/** The customer came by a link of the shop, whose parameters may name a campaign. */
export class DeepLinkQueryParamsEvent {
  static readonly isKept = true;
  query_params!: Record<string, string>;
  path!: string;
}
