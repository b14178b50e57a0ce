/** The address of a pickup code, which arrives as the Base64 of an SVG. */
export function qrCodeImage(code?: string | null): string {
  return code ? `data:image/svg+xml;base64,${code}` : '';
}
