import * as v from 'valibot';

/** A call as the model made it; its arguments are JSON. */
export const callSchema = v.object({
  id: v.string(),
  type: v.literal('function'),
  function: v.object({ name: v.string(), arguments: v.string() }),
});
export type ModelCall = v.InferOutput<typeof callSchema>;

/** A picture that a person shows; only its digest is kept with the words. */
const pictureSchema = v.object({ name: v.string(), mimeType: v.string(), sha256: v.string() });
export type ShownPicture = v.InferOutput<typeof pictureSchema>;

/** What a model gets to read, and what it said before. */
export const messageSchema = v.variant('role', [
  v.object({ role: v.literal('system'), content: v.string() }),
  v.object({
    role: v.literal('user'),
    content: v.string(),
    pictures: v.optional(v.array(pictureSchema)),
  }),
  v.object({
    role: v.literal('assistant'),
    content: v.string(),
    /** Thoughts go back under the name under which they came. */
    reasoning_content: v.optional(v.string()),
    reasoning: v.optional(v.string()),
    tool_calls: v.optional(v.array(callSchema)),
  }),
  v.object({ role: v.literal('tool'), tool_call_id: v.string(), content: v.string() }),
]);
export type ModelMessage = v.InferOutput<typeof messageSchema>;

/** A tool as models are told of it. */
export interface OfferedTool {
  type: 'function';
  function: { name: string; description: string; parameters: Record<string, unknown> };
}
