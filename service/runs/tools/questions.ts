import * as v from 'valibot';
import { tool } from '../../area/tool.ts';

/** Asks the person; the work goes on once they have answered. */
export const ask_user_question = tool({
  does: 'Asks the person what you need to know from them and cannot find out. Ask all of it at once, and only what changes your work.',
  args: v.object({
    questions: v.pipe(
      v.array(
        v.object({
          question: v.pipe(v.string(), v.minLength(1)),
          options: v.optional(v.pipe(v.array(v.string()), v.description('Answers to choose from'))),
          multiple: v.optional(v.pipe(v.boolean(), v.description('Several may be chosen'))),
        }),
      ),
      v.minLength(1),
      v.maxLength(6),
    ),
  }),
  ownWords: true,
  asks: ({ questions }) => ({
    type: 'clarification',
    questions: questions.map((one, index) => ({ id: String(index + 1), ...one })),
  }),
  act(_, { questions }, answer) {
    const { answers: given } = v.parse(clarificationSchema, answer);
    const answers = questions.map(
      (_, index) => given.find(({ questionId }) => questionId === String(index + 1))?.answer ?? '',
    );
    const output = questions.map(
      ({ question }, index) => `${question}\n→ ${answers[index] || 'No answer: decide yourself.'}`,
    );
    return { ok: true, output: output.join('\n\n'), answers: answers.filter(Boolean) };
  },
});

const clarificationSchema = v.object({
  answers: v.array(v.object({ questionId: v.string(), answer: v.string() })),
});
