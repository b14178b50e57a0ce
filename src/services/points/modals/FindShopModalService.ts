import type { PointOfSale } from '../contract/records';
import { PointModalState } from './PointModalState';

/** Opens the store finder from any screen. The finder does its searching itself. */
export class FindShopModalService extends PointModalState<PointOfSale> {}
