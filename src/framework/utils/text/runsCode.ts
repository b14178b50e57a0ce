/** What browsers ignore in an address, and people use to hide its scheme */
const IGNORED = /[\u0000-\u0020\u007f-\u009f]/g;
const RUNS_CODE = /^(javascript|vbscript|data):/i;

/** Whether following the link would run what stands in it. */
export function runsCode(address: string): boolean {
  return RUNS_CODE.test(address.replace(IGNORED, ''));
}
