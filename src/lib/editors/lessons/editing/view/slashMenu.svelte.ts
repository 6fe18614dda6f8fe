import type { Node } from '@tiptap/pm/model';
import type { EditorView } from '@tiptap/pm/view';

/** Something that "/" offers to put into a lesson. */
export interface SlashEntry {
  key: string;
  /** Under which heading it stands. */
  group: string;
  label: string;
  ico: string;
  make(): Node;
}

/** The menu of the page: the editor in which somebody types "/" has it. */
export class SlashMenuState {
  open = $state(false);
  items = $state.raw<readonly SlashEntry[]>([]);
  /** The highlighted one. */
  sel = $state(0);
  left = $state(0);
  top = $state(0);
  owner: EditorView | undefined;
  onPick: (entry: SlashEntry) => void = () => {};

  close(): void {
    this.open = false;
    this.items = [];
    this.onPick = () => {};
    this.owner = undefined;
  }
}

export const slashMenu = new SlashMenuState();
