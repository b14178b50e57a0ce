export interface IdentifiedModal {
  readonly modalId: string;
  remove(): void;
}

/** Keeps at most one sheet for each modal id. */
export class ComponentModalsService {
  private readonly fModals = new Map<string, IdentifiedModal>();

  initToolkitModal(modal: IdentifiedModal): void {
    if (!modal.modalId) return;
    this.fModals.get(modal.modalId)?.remove();
    this.fModals.set(modal.modalId, modal);
  }
}
