/** A picture of letters, which the customer types into the form that shows it. */
export class GregwarProvider {
  answer = '';

  /** The form loads the picture. */
  async load(): Promise<void> {}

  async getToken(): Promise<string> {
    return this.answer;
  }
}
