/*
 * Collects the questions of an ask_user_question call into one card; another tool or unreadable
 * arguments give null.
 */
import { isRecord, listAt, textAt } from '../events/payload.ts';
import { recordIn } from '../events/recordIn.ts';
import type { QuestionOpCard } from '../rules/opCard.ts';

/** The card of questions that the agent asks the person. */
export function questionOpOf(
  toolName: string,
  argsJson: string,
  id: string,
  timestamp: number,
): QuestionOpCard | null {
  const args = toolName === 'ask_user_question' ? recordIn(argsJson) : undefined;
  if (!args) return null;
  // A question may stand at the top or in the list, and the top one comes first. Entries without a
  // text are dropped below.
  const asked = [args, ...listAt(args, 'questions').filter(isRecord)];
  const questions = asked.flatMap((one) => textAt(one, 'question') ?? []);
  return { kind: 'questionop', id, timestamp, status: 'action', questions };
}
