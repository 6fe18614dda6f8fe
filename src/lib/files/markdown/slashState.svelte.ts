import type { SlashItem, SlashState } from './slashMenu.ts';

/** The menu of one editor, as it is drawn. */
export class ShownSlashMenu implements SlashState {
  open = $state(false);
  items = $state.raw<readonly SlashItem[]>([]);
  index = $state(0);
  commit = $state.raw<SlashState['commit']>(() => {});
  position = $state.raw({ x: 80, y: 80 });
}
