import * as v from 'valibot';

const step = v.object({
  stepId: v.string(),
  tool: v.string(),
  reason: v.optional(v.string()),
  status: v.picklist(['running', 'done', 'failed']),
  startedAtMs: v.number(),
  completedAtMs: v.optional(v.number()),
  error: v.optional(v.string()),
  args: v.optional(v.record(v.string(), v.unknown())),
  output: v.optional(v.string()),
  toolPath: v.optional(v.string()),
  gitDiff: v.optional(v.string()),
});

/** A page of the steps of a run; `nextAfter` leads to the next one. */
export const stepsPageSchema = v.object({
  steps: v.array(step),
  nextAfter: v.nullable(v.pipe(v.number(), v.integer())),
});

export type StepsPage = v.InferOutput<typeof stepsPageSchema>;
