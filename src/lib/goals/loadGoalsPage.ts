import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import type { LoadEvent } from '@sveltejs/kit';
import { fetchProgramControls, type ProgramControls } from '#lib/area/programControls.ts';
import { BridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_GOALS, DEP_REVISION } from '#lib/core/loadKeys.ts';
import { settleLoad, valueOr, type SettledLoad } from '#lib/loading/settledLoad.ts';
import type { ProgramEnrolment } from '#lib/programs/records.ts';
import type { Deck } from '#lib/revision/records.ts';
import { answerOf } from './answerOf.ts';

export interface GoalsPageData {
  goals: PersonalGoal[];
  /** What can be learnt by heart; the page stands without. */
  decks: SettledLoad<Deck[]>;
  /** The person's part in programmes; the page stands without. */
  enrolments: SettledLoad<ProgramEnrolment[]>;
  /** For whoever has any; null also when they could not be fetched. */
  programControls: ProgramControls | null;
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
  if (!bridge)
    return {
      goals: [],
      decks: { ok: false },
      enrolments: { ok: false },
      programControls: null,
      failed: false,
    };
  const readGoals = () => answerOf(() => bridge.invoke('personalGoals:list', {}));
  const [first, decks, enrolments] = await Promise.all([
    readGoals(),
    settleLoad(bridge.invoke('decks:list', {}).then((all) => all.filter(({ mine }) => mine))),
    settleLoad(readEnrolments(bridge)),
  ]);
  const joined = valueOr(enrolments, []);
  const goals = first.ok ? first.data : [];
  // Somebody has joined a programme while the goals were read.
  const isLate = joined.some(({ goalId }) => goalId && !goals.some(({ id }) => id === goalId));
  const second = first.ok && isLate ? await readGoals() : first;
  const answer = second.ok ? second : first;
  const shown = answer.ok ? answer.data : [];
  const hasProgram =
    shown.some(({ program }) => program) || joined.some(({ status }) => status === 'invited');
  return {
    goals: shown,
    decks,
    enrolments,
    programControls: hasProgram ? await fetchProgramControls().catch(() => null) : null,
    failed: !answer.ok,
  };
}

async function readEnrolments(bridge: RouteBridge): Promise<ProgramEnrolment[]> {
  const answer = await bridge.invoke('programEnrolments:list', {});
  if (!answer.ok) throw new BridgeError(answer.error);
  return answer.data;
}
