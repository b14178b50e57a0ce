import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { ListPageTabsType } from '@/services/complaints/constants';
import { RefundKind } from '@/services/customer/OrderListConstants';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import type { CustomerOrderItem, RefundedItem } from './records';

type Entry = NonNullable<RefundedItem['refunds']>[number];

/** What one part of a line has of returns and complaints. */
export interface SubItemRefundSummary {
  /** The refunds' statuses, those of complaints first. */
  allStatuses: string[];
  hasRefunds: boolean;
  hasComplaints: boolean;
  /** Of the first one; empty without any. */
  refundDetailsHash: string;
  complaintDetailsHash: string;
  /** There is exactly one, and it can be opened. */
  isRefundDetails: boolean;
  isComplaintDetails: boolean;
}

/** The returns and complaints of one line of an order, and of its services or a set's products. */
export class OrderRefundsContextService {
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @Reactive() private fState = {
    orderItem: {} as RefundedItem,
    subItems: null as Record<number, SubItemRefundSummary> | null,
  };

  get orderItem(): RefundedItem {
    return this.fState.orderItem;
  }

  get refunds(): Entry[] {
    return this.getRefundsByType(RefundKind.REFUND);
  }

  get complaints(): Entry[] {
    return this.getRefundsByType(RefundKind.COMPLAINT);
  }

  get refundStatuses(): string[] {
    return this.getStatuses(RefundKind.REFUND);
  }

  get complaintStatuses(): string[] {
    return this.getStatuses(RefundKind.COMPLAINT);
  }

  get allStatuses(): string[] {
    return this.summary.allStatuses;
  }

  get hasRefunds(): boolean {
    return this.summary.hasRefunds;
  }

  get hasComplaints(): boolean {
    return this.summary.hasComplaints;
  }

  get refundDetailsHash(): string {
    return this.summary.refundDetailsHash;
  }

  get complaintDetailsHash(): string {
    return this.summary.complaintDetailsHash;
  }

  get isRefundDetails(): boolean {
    return this.summary.isRefundDetails;
  }

  get isComplaintDetails(): boolean {
    return this.summary.isComplaintDetails;
  }

  /** The return of the whole line is offered at one of its parts. */
  get sameSubItemsRefundDetails(): boolean {
    const parts = Object.values(this.fState.subItems ?? {});
    return parts.some(({ refundDetailsHash }) => refundDetailsHash === this.refundDetailsHash);
  }

  private get summary(): SubItemRefundSummary {
    return this.summarise(this.orderItem);
  }

  setState({ order_item: orderItem, sub_items: subItems = [] }: CustomerOrderItem): void {
    if (!orderItem) return;
    this.fState.orderItem = orderItem;
    if (subItems.length === 0) return;
    this.fState.subItems = Object.fromEntries(subItems.map((item) => [item.id, this.summarise(item)]));
  }

  getSubItemsData(id: number): SubItemRefundSummary | undefined {
    return this.fState.subItems?.[id];
  }

  getRefundsByType(kind: RefundKind, item = this.orderItem): Entry[] {
    return (item.refunds ?? []).filter(({ type }) => type === kind);
  }

  getStatuses(kind: RefundKind, item = this.orderItem): string[] {
    return item.refund_data?.[kind] ?? [];
  }

  getDetailsHash(entries: Entry[]): string {
    return entries[0]?.hash ?? '';
  }

  isDetails(entries: Entry[], hash: string): boolean {
    return entries.length === 1 && hash !== '';
  }

  getComplaintsForOrderItem(item?: RefundedItem): Entry[] {
    return item ? this.getRefundsByType(RefundKind.COMPLAINT, item) : [];
  }

  /** The one complaint; several are chosen from in their list. */
  redirectToComplaint(complaints: Entry[]): Promise<void> {
    const { COMPLAINT_DETAILS, ACCOUNT_COMPLAINTS_PREVIEW } = ViewName;
    return this.open(complaints, COMPLAINT_DETAILS, ACCOUNT_COMPLAINTS_PREVIEW, {
      openTab: ListPageTabsType.FILED_COMPLAINTS,
    });
  }

  /** The return of the line, or that of the part that the entry stands at. */
  redirectToRefund(item = this.orderItem): Promise<void> {
    const refunds = this.getRefundsByType(RefundKind.REFUND, item);
    return this.open(refunds, ViewName.ACCOUNT_RETURN_DETAILS, ViewName.ACCOUNT_RETURNS);
  }

  private async open(entries: Entry[], details: ViewName, list: ViewName, listParams = {}): Promise<void> {
    const stack = this.gMainTabsService.getViewStackForActiveTab();
    const hash = this.getDetailsHash(entries);
    await (this.isDetails(entries, hash) ? stack?.push(details, { hash }) : stack?.push(list, listParams));
  }

  private summarise(item: RefundedItem): SubItemRefundSummary {
    const refunds = this.getRefundsByType(RefundKind.REFUND, item);
    const complaints = this.getRefundsByType(RefundKind.COMPLAINT, item);
    const refundDetailsHash = this.getDetailsHash(refunds);
    const complaintDetailsHash = this.getDetailsHash(complaints);
    return {
      allStatuses: [...this.getStatuses(RefundKind.COMPLAINT, item), ...this.getStatuses(RefundKind.REFUND, item)],
      hasRefunds: refunds.length > 0,
      hasComplaints: complaints.length > 0,
      refundDetailsHash,
      complaintDetailsHash,
      isRefundDetails: this.isDetails(refunds, refundDetailsHash),
      isComplaintDetails: this.isDetails(complaints, complaintDetailsHash),
    };
  }
}
