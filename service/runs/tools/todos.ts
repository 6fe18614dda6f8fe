import * as v from 'valibot';
import { tool } from '../../area/tool.ts';

/** The list is the call itself: whoever follows the run reads it there. */
export const todo_write = tool({
  does: 'Keeps the to-do list that the person sees, for work of several steps. Write it first, and anew whenever a step begins or is done.',
  args: v.object({
    todos: v.array(
      v.object({
        content: v.pipe(v.string(), v.minLength(1)),
        status: v.picklist(['pending', 'in_progress', 'completed']),
        activeForm: v.optional(
          v.pipe(v.string(), v.description('The same while it is being done: "Reading the plan"')),
        ),
      }),
    ),
  }),
  ownWords: true,
  act: () => ({ ok: true, output: 'The list is kept.' }),
});
