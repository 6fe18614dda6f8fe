import { cardContents, type CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { isDeepStrictEqual } from 'node:util';
import * as v from 'valibot';
import { impactHref } from '#lib/core/routes/activity.ts';
import { tool } from '../../area/tool.ts';
import { changesOf, findImpact, openImpact } from './impacts.ts';

/** How the agent that words cards anew hands them over. */
export const proposeCards = tool({
  does: 'Shows the person new wordings of cards whose source has changed.',
  args: v.object({
    impact: v.string(),
    cards: v.pipe(v.array(v.looseObject({ id: v.string() })), v.maxLength(60)),
  }),
  ownWords: true,
  changes: 'files',
  act({ service, run: { accountId } }, { impact: id, cards }) {
    const impact = findImpact(service, accountId, id);
    if (impact?.status !== 'asked') return { ok: false, output: 'Nobody waits for these cards.' };
    const known = new Map(changesOf(service, id).map((one) => [one.cardId, one.before]));
    const wordings = new Map<string, CardContents>();
    const faults: string[] = [];
    for (const { id: cardId, ...wanted } of cards) {
      const before = known.get(cardId);
      const after = v.safeParse(cardContents, { ...before, ...wanted, kind: before?.kind });
      if (!before) faults.push(`- There is no card ${cardId} among them.`);
      else if (!after.success) faults.push(`- Card ${cardId}: ${after.issues[0].message}`);
      else if (!isDeepStrictEqual(after.output, before)) wordings.set(cardId, after.output);
    }
    if (faults.length > 0)
      return { ok: false, output: `Nothing is shown yet. Mend this:\n${faults.join('\n')}` };
    return {
      ok: true,
      output:
        wordings.size > 0
          ? `The person finds them [here](${impactHref(id)}).`
          : 'All cards still hold: nothing is shown.',
      facts: { total: wordings.size },
      store() {
        openImpact(service, impact, wordings);
        return [];
      },
    };
  },
});
