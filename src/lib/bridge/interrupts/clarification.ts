import * as v from 'valibot';
import { text, texts, trueOnly } from '../channels/members.ts';
import { recordsOf } from './lenient.ts';

/** Questions that are answered in words, or by choosing. Every conversation can read these, whose composer answers them. */
export const clarificationSchema = v.object({
  type: v.literal('clarification'),
  questions: recordsOf(
    v.object({
      id: v.string(),
      question: text,
      options: v.pipe(
        texts,
        v.transform((options) => [...new Set(options)]),
      ),
      multiple: trueOnly,
      required: trueOnly,
    }),
  ),
});

/** The only question of a payload; undefined where there are several, or something else is asked. */
export function onlyQuestionIn(payload: unknown) {
  const { success, output } = v.safeParse(clarificationSchema, payload);
  const [question, ...others] = success ? output.questions : [];
  return others.length === 0 ? question : undefined;
}
