import type { Translate } from '#lib/core/texts/dictionary.ts';
import { given } from '#lib/bridge/runEvents/payload.ts';
import type { StepsPage } from '#lib/bridge/runEvents/stepsPage.ts';
import type { OpCard } from '../kinds/opCard.ts';
import { argsObjectText } from '../sentences/argsObjectText.ts';
import { durationText } from '../sentences/durationText.ts';
import { DEFAULT_TOOL_GLYPH, toolGlyph, type ToolGlyph } from '../sentences/toolGlyphs.ts';
import { toolLabel, type StepState } from '../sentences/toolWords.ts';
import type { PendingHint } from '../kinds/call.ts';
import { opCardOf, settleOpCard } from '../opCards.ts';

type RunStep = StepsPage['steps'][number];

/** A step of an agent that another one started. */
export interface SubStepRow extends ToolGlyph {
  id: string;
  card: OpCard | null;
  verb: string;
  state: StepState;
  object?: string;
  /** How long it took, or takes. */
  meta?: string;
  note?: string;
}

export function subStepRows(
  steps: readonly RunStep[],
  now: number,
  t: Translate,
  pendingHint?: PendingHint,
): SubStepRow[] {
  return steps.map((step) => {
    const { stepId: id, tool, status, args, error, reason, startedAtMs } = step;
    const end = step.completedAtMs ?? (status === 'running' ? now : undefined);
    return {
      id,
      card: cardOf(step, pendingHint),
      ...(toolGlyph(tool) ?? DEFAULT_TOOL_GLYPH),
      verb: toolLabel(tool, t),
      state: status === 'failed' ? 'error' : status,
      ...given({
        object: args && argsObjectText(args),
        meta: end === undefined ? undefined : durationText(end - startedAtMs),
        note: (status === 'failed' && error) || reason || undefined,
      }),
    };
  });
}

function cardOf(step: RunStep, pendingHint?: PendingHint): OpCard | null {
  const { stepId, tool, args, startedAtMs, status, output, error, toolPath, gitDiff } = step;
  const card = args ? opCardOf(tool, JSON.stringify(args), stepId, startedAtMs) : null;
  if (!card || status === 'running') return card;
  const result = given({ status: status === 'failed' ? status : undefined, toolPath, gitDiff });
  return settleOpCard(card, output ?? error ?? '', result, pendingHint);
}
