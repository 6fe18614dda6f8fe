/** Where an account works. Whoever keeps something for all who work there keeps it under the workspace's id. */
export interface Workspace {
  id: string;
  /** The account decides what holds there. */
  administers: boolean;
}

/** Each account has a workspace of its own here. */
export function workspaceOf(accountId: string): Workspace {
  return { id: accountId, administers: true };
}
