/** What somebody has made of a file of a conversation. */
export interface FileChange {
  accountId: string;
  threadId: string;
  path: string;
  /** What it holds now; null when there is none any more. */
  file: { sha256: string; size: number } | null;
  /** Where it stands now, or under what it waits until it is brought back. */
  movedTo?: string;
  /** Where something was written. */
  writer?: { isPerson: boolean; runId?: string };
}

/** How far a run is, for whoever minds what it works on. */
export interface FollowedRun {
  id: string;
  state: 'working' | 'waiting' | 'over';
}
