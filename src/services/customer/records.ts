export interface CustomerProfile {
  id: number;
  email?: string;
  roles?: string[];
}
