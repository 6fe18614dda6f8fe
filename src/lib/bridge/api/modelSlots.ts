import * as v from 'valibot';

/** The answer of GET /v1/llm/slots: the models that a run may use. */
export const modelSlotsSchema = v.object({
  data: v.array(
    v.object({
      id: v.string(),
      default: v.fallback(v.boolean(), false),
      /** As its server calls it, where that is known. */
      model: v.optional(v.string()),
    }),
  ),
});
export type ModelSlots = v.InferOutput<typeof modelSlotsSchema>;
