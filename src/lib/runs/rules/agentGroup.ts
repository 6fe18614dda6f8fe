/** A started agent with this status is at work, or about to be. */
export function isActiveStatus(status: string): boolean {
  return status === 'in_progress' || status === 'pending';
}

/** Whether a group of agents lives: as it says itself, or else while one of them does. */
export function groupLive(
  own: boolean | undefined,
  children: readonly { status: string }[],
  enabled = true,
): boolean {
  return enabled && (own ?? children.some(({ status }) => isActiveStatus(status)));
}
