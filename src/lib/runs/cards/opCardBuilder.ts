import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { FileOpCard, OpCardBuilder } from '../rules/opCard.ts';
import { opCardOf } from './opCard.ts';
import { settleOpCard } from './settleOpCard.ts';

/** Makes and settles the cards of a feed's calls. */
export function opCardBuilder(t: Translate): OpCardBuilder {
  const hint = fileHint(t);
  return {
    opCardOf,
    settleOpCard: (card, output, result) => settleOpCard(card, output, result, hint),
  };
}

/** What tools answer when an edit does not fit the file. An agent reads it again and goes on. */
const DOES_NOT_FIT =
  /not found in (?:the )?file|no match|more than one|multiple matches|not unique|read (?:it|the file) first|(?:changed|modified) since/i;

/** Says that a failed change of a file is not the agent's last word. */
function fileHint(t: Translate) {
  return (action: FileOpCard['action'], output: string): string | undefined =>
    ['edit', 'write', 'append'].includes(action) && DOES_NOT_FIT.test(output)
      ? t('chat.fileRetried')
      : undefined;
}
