/** The workspaces that a person belongs to, and how to change to another. */
export interface Workspaces {
  items: readonly Workspace[];
  /** Id of the one in use. */
  current?: string | null | undefined;
  /** Names the control. */
  label: string;
  /** Marks the one in use in the list. */
  currentLabel: string;
  /** Changes to a workspace, where no form does. */
  pick?: ((id: string) => void) | undefined;
  /** Where the form that changes it is sent. */
  action?: string | undefined;
  /** The address to come back to. */
  next?: string | undefined;
}

interface Workspace {
  id: string;
  name: string;
}
