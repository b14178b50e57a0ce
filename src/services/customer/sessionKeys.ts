/** What the session's storage holds of a customer. All of it goes with them. */
export enum SessionKey {
  MPS_ACCESS_TOKEN = 'access_token_mps',
  SELECTED_BANK = 'marketplace_selected_bank',
}
