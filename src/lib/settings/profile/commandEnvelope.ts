import * as v from 'valibot';

export const UNCONFINED_REASONS = {
  windows: 'settings.agentCommands.reason.windows',
  'no-bwrap': 'settings.agentCommands.reason.noBwrap',
  'bwrap-refused': 'settings.agentCommands.reason.bwrapRefused',
  'no-sandbox-exec': 'settings.agentCommands.reason.noSandboxExec',
  'other-os': 'settings.agentCommands.reason.otherOs',
  'unsupported-arch': 'settings.agentCommands.reason.unsupportedArch',
} as const;

const envelopeSchema = v.object({
  confined: v.boolean(),
  /** Why commands are not confined. */
  reason: v.fallback(v.nullable(v.picklist(Object.keys(UNCONFINED_REASONS) as Reason[])), null),
  /** The host has no shell to run commands with. */
  shellMissing: v.fallback(v.boolean(), false),
});
type Reason = keyof typeof UNCONFINED_REASONS;

/** Whether the commands that agents run on this device are confined. */
export type CommandEnvelope = v.InferOutput<typeof envelopeSchema>;

export function commandEnvelopeOf(answer: unknown): CommandEnvelope {
  return v.parse(envelopeSchema, answer);
}
