/** By what the recommendation service, which tells it once it is there, knows the visitor. */
export class VisitorService {
  /** Empty while there is none. */
  uuid = '';
}
