/*
 * Registers the native Apple Pay and Google Pay plugins with Capacitor and types the calls that
 * cross the bridge. In a browser the methods named at registration are replaced by ones that
 * reject, so a caller there gets an ordinary promise failure. Apple Pay answers the request itself
 * with a token and waits to be told the outcome, while Google Pay reports its token and its result
 * through listeners.
 */
import { registerPlugin, type PluginListenerHandle } from '@capacitor/core';

interface Networks {
  usingNetworks: string[];
  capabilities: string[];
}

export interface ApplePayRequest extends Networks {
  countryCode: string;
  currencyCode: string;
  /** Amounts in złoty. */
  summaryItems: { label: string; amount: number; type: 'final' }[];
}

interface TkzApplePayPlugin {
  canMakePayments(options: Networks): Promise<{ canMakePayments: boolean }>;
  /** Shows the wallet's sheet; fails when the customer cancels. */
  makeRequest(request: ApplePayRequest): Promise<{ token?: { paymentData?: string } }>;
  /** Closes the sheet with that outcome. */
  completeLastPayment(outcome: { status: 'success' | 'failure' }): Promise<void>;
}

export interface GooglePayToken {
  token: string;
  /** Of the operator's mobile library. */
  version: string;
}

export interface GooglePayAnswer {
  success: boolean;
  errorType?: string;
  errorMessage?: string;
}

interface TkzGooglePayPlugin {
  /** In grosze. Shows the wallet's sheet; exactly one "google-pay-payment" follows. */
  requestPayment(request: { totalPrice: number }): Promise<void>;
  /**
   * This token is the registered transaction's, not the wallet token that "google-pay-token"
   * delivers.
   */
  onTransactionRegistered(transaction: { token: string }): Promise<void>;
  cancelTransaction(): Promise<void>;
  addListener(event: 'google-pay-token', listener: (token: GooglePayToken) => void): Promise<PluginListenerHandle>;
  addListener(event: 'google-pay-payment', listener: (answer: GooglePayAnswer) => void): Promise<PluginListenerHandle>;
}

/** A browser has no wallet. */
function refusing(name: string, methods: string[]) {
  // Two steps: the outer call fixes the name, the inner one runs when the method is called, so
  // nothing rejects during registration. makeRequest fails with "[TkzApplePayWeb::makeRequest]
  // Method cannot be used on web platform."
  const refuse = (method: string) => () =>
    Promise.reject(new Error(`[${name}::${method}] Method cannot be used on web platform.`));
  return { web: Object.fromEntries(methods.map((method) => [method, refuse(method)])) };
}

export const TkzApplePay = registerPlugin<TkzApplePayPlugin>(
  'TkzApplePay',
  refusing('TkzApplePayWeb', ['canMakePayments', 'makeRequest', 'completeLastPayment']),
);

export const TkzGooglePay = registerPlugin<TkzGooglePayPlugin>(
  'TkzGooglePay',
  refusing('TkzGooglePayPlugin', ['requestPayment', 'onTransactionRegistered', 'cancelTransaction']),
);
