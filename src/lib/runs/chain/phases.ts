import type { RunEvent } from '#lib/bridge/channels/runs.ts';

/** What a run does at a moment: it understands, plans, works, delivers; and it begins and ends. */
export type RunChainPhase = 'understanding' | 'plan' | 'action' | 'delivery' | 'lifecycle';

export function runChainPhaseOf({ eventType = '' }: Partial<RunEvent>): RunChainPhase {
  if (/^(?:intent|clarification)\./.test(eventType)) return 'understanding';
  if (/^(?:re)?plan\./.test(eventType) || eventType === 'channel.plan_preview') return 'plan';
  if (eventType.startsWith('effect.') || eventType === 'channel.effect_delivered')
    return 'delivery';
  return /^(?:run|stop)\./.test(eventType) ? 'lifecycle' : 'action';
}
