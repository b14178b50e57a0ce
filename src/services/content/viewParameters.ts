declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    LANDING_PAGE_INTERNAL: { html?: string; htmlUrl?: string; title?: string; isOfferForYou?: boolean };
  }
}

export {};
