import type { AgentPhase } from '@dovrane/ui/mascot/scenes.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { zonedTimeWithSeconds } from '#lib/core/dates/dateTexts.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { elapsedText } from './sentences/durationText.ts';
import { factTextIn, literal } from './sentences/factText.ts';
import { skillPhaseLabel } from './sentences/skillPhaseLabel.ts';
import { stepTitleText } from './sentences/stepTitles.ts';
import { toolVerb } from './sentences/toolWords.ts';
import type { RunState, StepProgress } from './runState.ts';

/** What an agent is doing right now, as `Working` takes it. */
export interface StatusLine {
  label: string;
  detail?: string;
  phase?: AgentPhase;
  /** The label names the work of a tool. */
  fromTool?: boolean;
  /** No line of the feed says it. */
  news?: boolean;
  /** Said in turn while the agent thinks. */
  words?: readonly string[];
}

/** What the line is written with; `t` writes in the language of `locale`. */
interface Wording {
  t: Translate;
  locale: string;
  agentName: string;
  now: number;
}

/** After so long, waiting for a place deserves another word. */
const LONG_QUEUE_MS = 60_000;
/** What a tool was being handed so long ago is told no more. */
const STALE_INPUT_MS = 10_000;
const PREPARING: ReadonlySet<string> = new Set(['queued', 'pending', 'preparing']);

/** Undefined where nothing runs. */
export function runStatusLine(
  state: RunState | undefined,
  running: boolean,
  wording: Wording,
): StatusLine | undefined {
  if (!running || !state) return undefined;
  const { t, locale, now } = wording;
  const { queuedSince, startedAt } = state;
  if (queuedSince !== undefined) {
    const waited = now - queuedSince;
    const label = waited < LONG_QUEUE_MS ? t('chat.queued') : t('chat.queuedLong');
    return { label, detail: elapsedText(waited), fromTool: true };
  }
  const { waitsUntil = 0 } = state;
  if (waitsUntil > now) {
    const time = zonedTimeWithSeconds(waitsUntil, locale, pageZone());
    return { label: t('chat.modelBusy'), detail: t('chat.waitsUntil', { time }), news: true };
  }
  const runTime = startedAt === undefined ? undefined : elapsedText(now - startedAt);
  const step = currentStep(state);
  if (step && !step.toolName && step.titleKind !== 'thinking') {
    const title = stepTitleText({ ...step, live: true });
    if (title) return { label: factTextIn(locale, title), detail: runTime };
  }
  if (isComposing(state)) return { label: t('chat.composing'), detail: runTime };
  return (
    (step && toolInputStatus(step, wording)) ??
    stepStatus(step, PREPARING.has(state.phase), runTime, wording)
  );
}

function currentStep({ stepOrder, steps }: RunState): StepProgress | undefined {
  const id = stepOrder.findLast((stepId) => steps.get(stepId)?.done !== true);
  return id === undefined ? undefined : steps.get(id);
}

/** The newest text is one that the person will read, and it is not finished. */
function isComposing({ streamSegments }: RunState): boolean {
  const last = streamSegments.at(-1);
  return last?.kind === 'text' && last.streaming;
}

/** What a tool is being handed: "Writing the file notes.md"; undefined when that is not known. */
export function toolInputStatus(
  { toolInput: input, stalled }: StepProgress,
  { t, locale, now }: Wording,
): StatusLine | undefined {
  if (stalled && stalled.seenAt >= (input?.seenAt ?? 0)) {
    const detail = detailOf(t('chat.slowerThanExpected'), elapsedText(now - stalled.seenAt));
    const label = toolAtWork(stalled.tool, undefined, locale);
    return { label, detail, fromTool: true, news: true };
  }
  if (!input || (!input.open && now - input.seenAt > STALE_INPUT_MS)) return undefined;
  const lines = input.lines ? t('skill.unit.lines', { n: input.lines }) : undefined;
  return {
    label: toolAtWork(input.tool, input.path, locale),
    detail: detailOf(lines, elapsedText(now - input.since)),
    fromTool: true,
  };
}

/** What the current step does, or what an agent does between steps. */
export function stepStatus(
  step: StepProgress | undefined,
  preparing: boolean,
  runTime: string | undefined,
  { t, locale, agentName, now }: Wording,
): StatusLine {
  const told = step?.skillPhase;
  const said = told && skillPhaseLabel(told, locale);
  if (said) {
    return {
      label: said.label,
      detail: detailOf(said.detail, elapsedText(now - told.since), said.host),
      ...(told.phase !== 'declared' && { phase: told.phase }),
      fromTool: true,
    };
  }
  if (!step) {
    return preparing
      ? { label: t('chat.preparing'), detail: runTime, fromTool: true }
      : { label: t('chat.agentThinking', { agent: agentName }), detail: runTime };
  }
  if (step.toolName || step.titleKind !== 'thinking') {
    return { label: t('chat.statusAtWork'), detail: runTime, fromTool: true };
  }
  const words = THINKING.map((word) => t(`chat.thinkingWords.${word}`));
  return { label: words[0] ?? t('chat.statusAtWork'), detail: runTime, words };
}

const THINKING = ['think', 'connect', 'weigh', 'order', 'check'] as const;

function toolAtWork(tool: string, path: string | undefined, locale: string): string {
  const name = path?.split('/').findLast((part) => part !== '');
  const { verb, object } = toolVerb(tool, 'running', name ? literal(name) : undefined);
  return [verb, object].flatMap((part) => (part ? factTextIn(locale, part) : [])).join(' ');
}

function detailOf(...parts: (string | undefined)[]): string {
  return parts.filter((part) => part !== undefined).join(' · ');
}
