/** Another complaint begins: whoever holds anything of the former one forgets it. */
export class ComplaintResetStateEvent {}

/** The customer chooses a transport: whoever shows their address checks it first. */
export class ComplaintAddressFocusEvent {
  /** The first field that is wrong comes into view. */
  focus?: boolean;
}
