const DAY_MS = 86_400_000;

/** When a link ends that is to last so many days; null for one that never does. */
export function linkEnd(days: string, now = Date.now()): string | null {
  const count = Number.parseInt(days, 10);
  return count > 0 ? new Date(now + count * DAY_MS).toISOString() : null;
}
