/** A run has one card for everything that went wrong in it. */
export function runErrorKeyOf(runId: string): string {
  return `runerror:${runId}`;
}
