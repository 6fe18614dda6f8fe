import * as v from 'valibot';
import { count, text, textOrNull, texts, trueOnly } from '../channels/members.ts';
import { clarificationSchema } from './clarification.ts';
import { operationSchema } from './operations.ts';
import { formSpecSchema } from './form.ts';
import { listOf, maybe } from './lenient.ts';

/**
 * What a run can ask of the person: the payload of an interrupt, told apart by `type`. The service
 * sends these records and pages read them; a member that is missing takes a plain value.
 */

const approvalSchema = v.object({
  type: v.literal('action_approval'),
  toolName: text,
  toolParams: v.fallback(v.record(v.string(), v.unknown()), () => ({})),
  /** Texts of rules that would spare the person the question next time. */
  suggestedRules: texts,
  trustLevel: text,
  actionDescription: text,
  attachments: maybe(operationSchema),
  /** The mail draft that the call throws away. */
  draftToRemove: maybe(
    v.object({
      subject: maybe(v.string()),
      date: maybe(v.string()),
      folder: maybe(v.string()),
      missing: maybe(v.unknown()),
    }),
  ),
});

const planSchema = v.object({
  type: v.literal('plan_proposal'),
  /** One point a line. */
  planSummary: text,
  nodes: listOf(v.object({ id: v.string(), title: text, skillId: maybe(v.string()) })),
  estimatedTokens: maybe(v.number()),
});

const inputSchema = v.object({
  type: v.literal('input_request'),
  /** "url", "json", "file", or any text. */
  inputType: text,
  description: text,
});

const purchaseSchema = v.object({
  type: v.literal('purchase_approval'),
  merchant: text,
  url: text,
  items: listOf(
    v.object({ label: text, quantity: v.fallback(v.number(), 1), amountMinor: maybe(v.number()) }),
  ),
  /** Of all amounts, which are in its minor unit. */
  currency: text,
  amountMinor: count,
  remainingMinor: count,
  paymentHint: maybe(v.string()),
});

const formSchema = v.object({ type: v.literal('form'), spec: formSpecSchema });

const secretRequestSchema = v.object({
  type: v.literal('secret_request'),
  name: text,
  purpose: text,
  /** Whose secret it becomes. */
  target: v.fallback(
    v.variant('kind', [
      v.object({ kind: v.literal('me') }),
      v.object({ kind: v.literal('site'), siteId: v.string() }),
    ]),
    { kind: 'me' },
  ),
  /** The person has a secret of that name already. */
  held: trueOnly,
  /** The Git server that it signs in to, and as whom. */
  gitHost: maybe(v.string()),
  gitUsername: maybe(v.string()),
});

const artifactLinkSchema = v.object({
  type: v.literal('artifact_link'),
  title: textOrNull,
  /** False where the run waits for the person who launched it, and the viewer is another. */
  mayAnswer: v.fallback(v.boolean(), true),
});

const payloadSchema = v.variant('type', [
  approvalSchema,
  clarificationSchema,
  planSchema,
  inputSchema,
  purchaseSchema,
  formSchema,
  secretRequestSchema,
  artifactLinkSchema,
]);

export type InterruptPayload = v.InferOutput<typeof payloadSchema>;
export type InterruptType = InterruptPayload['type'];
export type InterruptPayloadOf<Type extends InterruptType> = Extract<
  InterruptPayload,
  { type: Type }
>;

/** Undefined for a kind of question that this version does not know. */
export function readInterruptPayload(payload: unknown): InterruptPayload | undefined {
  const { success, output } = v.safeParse(payloadSchema, payload);
  return success ? output : undefined;
}
