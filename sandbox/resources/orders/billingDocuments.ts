import { fail, type Call, type Routes } from '../../http';
import { addPaper, billingDocumentsOf, type BillingDocument } from '../../model/orders/billingDocuments';
import { isoTime } from '../../model/time';
import { optional, text, whole } from '../../shapes';
import { pdfFile } from '../../views/pdf';

/** The customer's receipts and invoices, from orders and from paper. */
export function billingDocuments({ get, post }: Routes): void {
  get('customers/documents/list', (call) => listed(call));
  get('customers/documents/receipts', (call) => listed(call, 'receipt'));
  get('customers/documents/invoices', (call) => listed(call, 'invoice'));

  get('customers/documents/receipts/:id', (call) => {
    const { number, at, amount, lines } = documentOf(call, 'receipt');
    return {
      receipt_number: number,
      receipt_date: isoTime(at),
      amount_total: amount,
      receipt_order_items: lines.map(({ name, ...line }, index) => ({
        product_index: String(index + 1),
        display_name: name,
        ...line,
      })),
    };
  });
  get('customers/documents/invoices/:id', (call) => {
    const { id, number, at, amount, lines, order } = documentOf(call, 'invoice');
    return {
      invoice_number: number,
      invoice_date: isoTime(at),
      amount_total: amount,
      // What was added from paper has no file.
      hash: order ? id : '',
      invoice_order_items: lines.map(({ name, quantity, amount: gross_amount }) => ({
        product_name: name,
        quantity,
        gross_amount,
      })),
    };
  });
  get('customers/documents/invoices/download/:id', (call) => {
    const { number, lines } = documentOf(call, 'invoice');
    const rows = lines.map(({ name, quantity }) => `${quantity} × ${name}`);
    return pdfFile(`${number}.pdf`, `Faktura ${number}`, rows);
  });

  post('customers/documents/receipts', (call) => {
    const { receipt_number: number, receipt_amount: amount } = call.body({
      receipt_number: text,
      receipt_amount: whole(1),
    });
    addPaper(call.world, call.owner, call.sandbox.clock.now(), { number, amount });
  });
  post('customers/documents/invoices', (call) => {
    const { invoice_number: number, invoice_amount: amount } = call.body({
      invoice_number: text,
      invoice_amount: whole(1),
    });
    addPaper(call.world, call.owner, call.sandbox.clock.now(), { number, amount });
  });
}

function listed(call: Call, only?: BillingDocument['type']) {
  const { type = only } = call.filter({ type: optional(text) });
  const [, isDown, member] = /^(-?)(date|amount_total)$/.exec(call.query('sort') ?? '') ?? ['', '-', 'date'];
  const valueOf = ({ at, amount }: BillingDocument) => (member === 'date' ? at : amount);
  const documents = billingDocumentsOf(call.world, call.owner)
    .filter((document) => !type || document.type === type)
    .sort((a, b) => (valueOf(a) - valueOf(b)) * (isDown ? -1 : 1));
  return {
    elements: call.page(documents).map(({ id, type: kind, number, amount, at }) => ({
      id,
      type: kind,
      number,
      amount_total: amount,
      date: isoTime(at),
    })),
    total_count: documents.length,
  };
}

function documentOf(call: Call, type: BillingDocument['type']): BillingDocument {
  const own = billingDocumentsOf(call.world, call.owner);
  return own.find((document) => document.type === type && document.id === call.params.id) ?? fail(404);
}
