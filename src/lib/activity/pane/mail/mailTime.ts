/** When a mail was sent, as its sender's program wrote it; null where that is no date. */
export function mailTime({ date }: { date: string | null }): number | null {
  const instant = Date.parse(date ?? '');
  return Number.isNaN(instant) ? null : instant;
}
