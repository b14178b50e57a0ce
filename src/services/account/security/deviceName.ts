/** A device's name comes encoded, and may have been cut off within its last letter, whose rest goes too. */
export function deviceNameOf(label: string): string {
  try {
    return decodeURIComponent(label);
  } catch {
    const shorter = label.replace(/%[\da-f]{0,2}$/i, '');
    return shorter === label ? label : deviceNameOf(shorter);
  }
}
