import { given, isRecord, listAt, recordIn, textAt } from '#lib/bridge/runEvents/payload.ts';
import { callKind } from '../call.ts';
import type { RowOf } from '../../feedRow.ts';
import type { CardBase } from '../opCard.ts';

/** Questions that an agent asked the person. */
export interface QuestionOpCard extends CardBase {
  kind: 'questionop';
  questions: readonly string[];
  answers?: unknown;
}

export const questionKind = callKind<RowOf<'questionop'>>({
  cardOf(toolName, argsJson, id, timestamp) {
    const args = toolName === 'ask_user_question' ? recordIn(argsJson) : undefined;
    if (!args) return null;
    const asked = [args, ...listAt(args, 'questions').filter(isRecord)];
    const questions = asked.flatMap((one) => textAt(one, 'question') ?? []);
    return { kind: 'questionop', id, timestamp, status: 'action', questions };
  },
  answered: (_, { answers, failed }) => given({ answers: failed ? undefined : answers }),
  standing: () => 'apart',
});

/** What a person answered, in a line: a word, several, or one for each question. */
export function answersLine(answers: unknown): string {
  if (typeof answers === 'string') return answers.trim();
  if (typeof answers === 'number') return String(answers);
  if (typeof answers !== 'object' || answers === null) return '';
  return Object.values(answers).map(answersLine).filter(Boolean).join(', ');
}
