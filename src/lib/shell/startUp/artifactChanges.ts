import { toast } from '@dovrane/ui/toasts/toasts.svelte.ts';
import * as v from 'valibot';
import { hasBridge } from '#lib/bridge/access/getBridge.ts';
import { onAgentEvents, type AgentEvent } from '#lib/bridge/runs/agentEvents.ts';
import { OWN_AGENT_ID } from '#lib/core/agentIds.ts';
import { translate } from '#lib/core/translate.svelte.ts';

const CHANGES = ['artifact.snapshot', 'artifact.updated', 'artifact.restored'];

/** Confirms what the person changes in an artefact, wherever in the interface they do it. */
export function watchArtifactChanges(): () => void {
  if (!hasBridge()) return () => {};
  return onAgentEvents((event) => {
    if (event.agentId !== OWN_AGENT_ID || !CHANGES.includes(event.eventType)) return;
    const { text, detail } = changeTexts(event);
    toast(text, 'good', undefined, { detail });
  });
}

const number = v.fallback(v.optional(v.number()), undefined);
const text = v.fallback(v.optional(v.string()), undefined);
const payloadSchema = v.object({
  summary: text,
  restoreKind: text,
  version: number,
  toVersion: number,
  diffSummary: v.fallback(
    v.object({ fromVersion: number, branched: v.fallback(v.boolean(), false) }),
    { fromVersion: undefined, branched: false },
  ),
});

function changeTexts({ eventType, payload }: AgentEvent): { text: string; detail?: string } {
  const { summary, restoreKind, version, toVersion, diffSummary } = v.parse(payloadSchema, payload);
  const restored = eventType === 'artifact.restored' && restoreKind === 'version';
  const now = toVersion ?? version;
  const { fromVersion: before, branched } = diffSummary;
  return {
    text:
      summary ||
      (restored
        ? translate('toasts.restoredVersion', { version: String(version ?? '') })
        : translate('toasts.changeApplied')),
    ...(now !== undefined && {
      detail: branched && before !== undefined ? `v${before} → v${now}` : `v${now}`,
    }),
  };
}
