import { comment, history } from '@dovrane/ui/icons/roles.ts';
import { collabWords } from '#lib/collab/words.ts';
import type { StageHost } from './stage.ts';

/** What opens the panes beside a stage. */
export function marginActs(host: StageHost) {
  const words = collabWords();
  return (
    [
      ['paneComments', comment, 'comments'],
      ['paneVersions', history, 'versions'],
    ] as const
  ).map(([word, icon, pane]) => ({
    label: words(word),
    icon,
    compact: true,
    keep: pane === 'comments',
    onclick: () => host.openMargin?.(pane),
  }));
}
