import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { Thinking } from '../runs.ts';
import { failRun } from '../endings.ts';
import { hearSays, saysFor } from '../says.ts';
import { nextStep } from '../steps.ts';
import type { Next, Work } from '../work.ts';
import { finishWriting } from '../writing.ts';
import { askModel } from './askModel.ts';
import { endCutAnswer } from './cutAnswer.ts';
import { giveUp } from './giveUp.ts';
import { withBrought } from './material.ts';
import { forgetRefusals } from './leave.ts';
import { picturesAmong } from './pictures.ts';
import { callStepId } from './teller.ts';
import { groupsFor, hasForeign, join } from './toolGroups.ts';
import { addTurn, goesInCircles, openCall, turnsOf } from './turns.ts';
import { useTool } from './useTool.ts';

/** So often a model is asked in one run. */
const MOST_ANSWERS = 100;

/** Does the next thing of a run with a model: a call that it wants, else its next answer. */
export function thinkOn(work: Work, thinking: Thinking): Next {
  const { run, service } = work;
  if (!service.model) return failRun(work, { runErrorKind: 'live_restart_refused' });
  const turns = turnsOf(service, run.id);
  const call = openCall(turns);
  if (call) return useTool(work, thinking, call.call, callStepId(run.id, thinking, call.place));
  if (goesInCircles(turns)) return giveUp(work, 'no_progress');
  const says = saysFor(service, run, 'all');
  if (says.length > 0) {
    endCutAnswer(work, thinking);
    hearSays(work, says);
    forgetRefusals(run);
    for (const say of says) {
      addTurn(service, run.id, turnOfSay(work, say));
      join(thinking, groupsFor(service, { place: run, attachments: say.attachments }));
    }
  } else resume(work, thinking);
  if (thinking.asked >= MOST_ANSWERS) return giveUp(work, 'steps_spent');
  thinking.asked += 1;
  run.untrusted ||= hasForeign(service, run.accountId, thinking);
  return askModel(service.model, thinking);
}

function turnOfSay({ run, service }: Work, { content, attachments }: ThreadMessage) {
  const pictures = picturesAmong(attachments);
  return {
    role: 'user' as const,
    content: withBrought(service, run, content, { attachments }),
    ...(pictures.length > 0 && { pictures }),
  };
}

/**
 * Goes on with an answer that broke off. A text that was being written stays open, and the model goes
 * on in it; after anything else it begins anew.
 */
function resume(work: Work, thinking: Thinking): void {
  const { run, service } = work;
  if (run.writing?.kind === 'reasoning') {
    finishWriting(work);
    nextStep(run);
  }
  if (run.writing || (thinking.said === '' && thinking.announced.length === 0)) return;
  endCutAnswer(work, thinking);
  addTurn(service, run.id, { role: 'user', content: BROKE_OFF });
}

const BROKE_OFF =
  '(Your answer broke off there. No call in it was carried out. Go on from there, and say nothing about the interruption.)';
