import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { LoadEvent } from '@sveltejs/kit';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_GOALS, DEP_REVISION } from '#lib/core/loadKeys.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import type { Deck } from '#lib/revision/records.ts';
import { answerOf } from './answerOf.ts';

export interface GoalsPageData {
  goals: PersonalGoal[];
  /** What can be learnt by heart; the page stands without. */
  decks: SettledLoad<Deck[]>;
  /** The goals could not be read. */
  failed: boolean;
}

export async function loadGoalsPage({
  fetch,
  depends,
}: Pick<LoadEvent, 'fetch' | 'depends'>): Promise<GoalsPageData> {
  depends(DEP_GOALS, DEP_REVISION);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { goals: [], decks: { ok: false }, failed: false };
  const [answer, decks] = await Promise.all([
    answerOf(() => bridge.invoke('personalGoals:list', {})),
    settleLoad(bridge.invoke('decks:list', {}).then((all) => all.filter(({ mine }) => mine))),
  ]);
  return { goals: answer.ok ? answer.data : [], decks, failed: !answer.ok };
}
