import * as v from 'valibot';

const count = v.pipe(v.number(), v.integer(), v.minValue(0));

/** How much of a tool's input a model has written so far. */
export const ToolInputProgress = v.object({
  tool: v.optional(v.string()),
  /** What the call is about. */
  path: v.optional(v.string()),
  lines: count,
  chars: count,
  call: v.optional(
    v.object({
      index: count,
      /** In epoch milliseconds. */
      startedAt: count,
      argBytes: count,
    }),
  ),
});

export type ToolInputProgress = v.InferOutput<typeof ToolInputProgress>;
