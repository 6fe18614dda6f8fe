/** To whom what follows is ascribed. */
export interface Author {
  name: string;
  /** "" for those who are only known by name. */
  id: string;
  /** "agent" for agents. */
  kind: string;
}

export const NOBODY: Author = { name: '', id: '', kind: '' };
