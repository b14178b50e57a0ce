/** How the end of a membership stands. */
export interface AccountPlusExpirationData {
  days_until_expiration: number | null;
  /** Offers to extend the membership. */
  show_button: boolean;
  /** Warns of the end, until the customer has closed the warning. */
  show_notification: boolean;
  /** Of the programme, in grosze. */
  current_price: number;
}
