import * as v from 'valibot';
import type { InterruptType } from './payloads.ts';

/** What the service takes as an answer, beside the interrupt's id. No answer holds a secret's value. */

export const RULE_DECISIONS = ['always', 'always-thread', 'never-thread', 'never'] as const;
export type RuleDecision = (typeof RULE_DECISIONS)[number];

const cancelled = v.strictObject({ cancelled: v.literal(true) });
const approved = v.strictObject({ approved: v.boolean() });

const answerSchemas = {
  action_approval: v.union([
    approved,
    /** Answers the question too: "always" allows the call, "never" forbids it. */
    v.strictObject({
      decision: v.picklist(RULE_DECISIONS),
      rules: v.pipe(
        v.array(v.pipe(v.string(), v.maxLength(2000))),
        v.minLength(1),
        v.maxLength(50),
      ),
    }),
  ]),
  clarification: v.strictObject({
    answers: v.array(v.strictObject({ questionId: v.string(), answer: v.string() })),
  }),
  plan_proposal: approved,
  input_request: v.union([
    v.strictObject({
      inputValue: v.pipe(v.string(), v.trim(), v.nonEmpty(), v.maxLength(100_000)),
    }),
    cancelled,
  ]),
  purchase_approval: approved,
  form: v.union([v.strictObject({ formResult: v.record(v.string(), v.unknown()) }), cancelled]),
  secret_request: v.union([
    v.strictObject({ approved: v.literal(true) }),
    v.strictObject({ selectedOptionId: v.literal('kept') }),
    cancelled,
  ]),
  artifact_link: approved,
} satisfies Record<InterruptType, v.GenericSchema>;

type Answers = { [Type in InterruptType]: v.InferOutput<(typeof answerSchemas)[Type]> };
export type AnswerTo<Type extends InterruptType> = Answers[Type];

/** An answer with the kind of question that it belongs to. */
export type TypedAnswer = {
  [Type in InterruptType]: { type: Type; answer: Answers[Type] };
}[InterruptType];

/** Undefined when the answer does not fit the question. */
export function readAnswer(type: InterruptType, answer: unknown): TypedAnswer | undefined {
  const { success, output } = v.safeParse(answerSchemas[type], answer);
  // The schema of a type gives the answers of that type.
  return success ? ({ type, answer: output } as TypedAnswer) : undefined;
}
