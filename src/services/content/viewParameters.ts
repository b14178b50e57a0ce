declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    LANDING_PAGE_INTERNAL: {
      html?: string;
      /** Where the shop's website has the page that comes as `html`. */
      path?: string;
      htmlUrl?: string;
      title?: string;
      isOfferForYou?: boolean;
    };
  }
}

export {};
