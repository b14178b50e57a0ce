/** A way to hand the product over, as the platform offers it. */
export interface ComplaintTransport {
  /** A `ComplaintTransportType` */
  code: string;
  name: string;
  /** HTML */
  description: string;
  /** The complaint has it. */
  selected: boolean;
}

export interface ComplaintContactDetails {
  firstName: string;
  lastName: string;
  phonePrefix: string;
  phoneNumber: string;
  email: string;
}
