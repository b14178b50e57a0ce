import {
  type SummaryTransportModalTranslation,
  transportRow,
  type TransportSectionTexts,
  type TransportSectionTranslation,
} from './transports/transportTable';

const NO_MODAL: SummaryTransportModalTranslation = { title: '', info: '', alert: '', date: { label: '', info: '' } };

const UNKNOWN: TransportSectionTexts = {
  title: '',
  preferredDate: '',
  addressDetailsHeading: '',
  addressDetailsDescription: { title: '', description: '' },
};

/** The keys of the words that depend on how a product gets to the service. */
export class ComplaintTranslationService {
  /** Of the step's section. */
  getTransportSectionTranslation(code: string | null): TransportSectionTranslation | null {
    return transportRow(code).section ?? null;
  }

  /** Of the transports that the platform gives no name to show. */
  getSummaryTransportSectionTranslation(code: string | null): { title: string } | null {
    const { summaryName } = transportRow(code);
    return summaryName ? { title: summaryName } : null;
  }

  getSummaryTransportModalTranslationMap(code: string | null): SummaryTransportModalTranslation {
    return transportRow(code).summaryModal ?? NO_MODAL;
  }

  /** Of a complaint that was filed. */
  getTYPTransportSectionTranslationMap(code: string): TransportSectionTexts {
    return transportRow(code).filed ?? UNKNOWN;
  }
}
