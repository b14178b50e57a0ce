/** Tells the fields of a screen that provides no `isNewInput` which generation they are of. */
export class InputVersionService {
  /** The older one marks every field that passes; the newer one only those that fail. */
  isNewInput = true;
}
