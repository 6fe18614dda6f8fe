/** A sheet ends up a little below the top, so that one sees where it begins. */
const ABOVE = 16;

/** Brings a sheet of a column into view; false when there is no such sheet. */
export function scrollToSheet(host: HTMLElement | undefined, index: number): boolean {
  const sheet = host?.querySelector(`[data-sheet="${index}"]`);
  if (!host || !sheet) return false;
  const distance = sheet.getBoundingClientRect().top - host.getBoundingClientRect().top;
  host.scrollTo({ top: host.scrollTop + distance - ABOVE });
  return true;
}
