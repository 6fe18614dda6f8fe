/*
 * Finds the card for a tool call by asking one maker after another and taking the first card that
 * isn't null. A null passes the call on, so a null from the last maker means that there is no
 * card.
 */
import { recordIn } from '../events/recordIn.ts';
import type { OpCard } from '../rules/opCard.ts';
import { fileOpOf } from './fileOp.ts';
import { imageOpOf } from './imageOp.ts';
import { matchOpOf } from './matchOp.ts';
import { pageOpOf } from './pageOp.ts';
import { questionOpOf } from './questionOp.ts';
import { shellOpOf } from './shellOp.ts';
import { siteOpOf } from './siteOp.ts';
import { todoOpOf } from './todoOp.ts';
import { transportOpOf } from './transportOp.ts';

/** The card of a call; null for a tool that a line tells well enough. */
export function opCardOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
  runId?: string,
): OpCard | null {
  const call = [toolName, argsJson, id, timestamp] as const;
  // shellOpOf does not check for other tools itself: without this test, any unclaimed call with a
  // 'command' argument would get a shell card.
  const isShell = toolName === 'shell' || toolName === 'bash';
  return (
    fileOpOf(...call) ??
    matchOpOf(...call) ??
    (isShell ? shellOpOf(argsJson, id, timestamp, toolName) : null) ??
    todoOpOf(toolName, recordIn(argsJson), id, timestamp, runId) ??
    imageOpOf(...call) ??
    pageOpOf(...call) ??
    transportOpOf(...call) ??
    questionOpOf(...call) ??
    siteOpOf(...call, runId)
  );
}
