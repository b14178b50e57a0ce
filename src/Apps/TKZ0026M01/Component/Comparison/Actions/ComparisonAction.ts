/** An entry of the drawer above a grid. */
export interface ComparisonAction {
  title: string;
  icon: string;
  cypressCode: string;
  action: () => Promise<unknown>;
  hasConfirmationModal?: boolean;
  titleConfirmModalText?: string;
  confirmText?: string;
  cancelText?: string;
  /** Follows a confirmed action that has succeeded. */
  redirect?: () => Promise<unknown>;
}
