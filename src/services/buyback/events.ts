/** The valuation's questionnaire has closed. */
export class RepurchaseDrawerClosedEvent {
  drawerType!: string;
}
