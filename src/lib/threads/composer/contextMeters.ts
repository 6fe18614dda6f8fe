import { writeNumber } from '@dovrane/ui/dates/numbers.ts';
import * as v from 'valibot';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';

const contextUseSchema = v.object({
  percentLeft: v.number(),
  /** What every turn carries, whatever was said. */
  fixedOverheadTokens: v.number(),
  conversationTokens: v.number(),
  effectiveWindow: v.number(),
});

/** How full an agent's window is; all but the share are counts of tokens. */
type ContextUse = v.InferOutput<typeof contextUseSchema>;

interface MeterRow {
  id: string;
  name: string;
  value: string;
  /** What is left, in percent. */
  share: number;
  detail?: string;
}

export interface LimitView {
  /** For the gauge at the composer; empty before there is anything to show. */
  ring: readonly { id: string; name: string; left: number; says: string }[];
  limits: readonly { title: string; rows: readonly MeterRow[] }[];
}

/** What runs told last of their agent's window; undefined when none did. The oldest event comes first. */
export function contextUseIn(events: readonly RunEvent[]): ContextUse | undefined {
  const told = events.findLast(({ eventType }) => eventType === 'context.snapshot');
  const { success, output } = v.safeParse(contextUseSchema, told?.payload);
  return success ? output : undefined;
}

/** What a conversation has left of its agent's window. */
export function contextMeters(context: ContextUse | null | undefined): LimitView {
  const row = context ? rowOf(context) : freshRow();
  const { id, name, share } = row;
  const says = t('chat.meters.contextLeft', { name, percent: share });
  return {
    ring: context ? [{ id, name, left: share, says }] : [],
    limits: [{ title: t('chat.meters.contextTitle'), rows: [row] }],
  };
}

function freshRow(): MeterRow {
  const name = t('chat.meters.context');
  return { id: 'context', name, value: t('chat.meters.contextFresh'), share: 100 };
}

function rowOf(context: ContextUse): MeterRow {
  const share = Math.round(context.percentLeft);
  const written = (tokens: number) =>
    writeNumber(tokens, currentLocale(), { notation: 'compact', maximumFractionDigits: 1 });
  return {
    ...freshRow(),
    value: t('chat.meters.valueFree', { percent: share }),
    share,
    // Written when somebody opens the panel: every conversation would wait for the formatter.
    get detail() {
      return t('chat.meters.contextTokens', {
        used: written(context.fixedOverheadTokens + context.conversationTokens),
        window: written(context.effectiveWindow),
      });
    },
  };
}
