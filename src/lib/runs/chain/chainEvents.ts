import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { isRecord, listAt, payloadOf, recordAt, textAt } from '#lib/bridge/runEvents/payload.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { supersededEventIds } from '../sentences/runEndings.ts';
import { toolGlyph } from '../sentences/toolGlyphs.ts';
import { mergeFilesPushed } from '../sentences/workspaceEvents.ts';

/** Progress within a step, previews, and what another event says as well. */
const LEFT_OUT: ReadonlySet<string> = new Set([
  'artifact.preview',
  'artifact.writing.page',
  'context.snapshot',
  'memory.compaction_completed',
  'memory.extraction_complete',
  'memory.fold_completed',
  'memory.startup_recall',
  'report.checkpoint',
  'report.text_appended',
  'run.mode_resolved',
  'run.phase_changed',
  'skill.effect_emitted',
  'skill.phase',
  'skill.preview.browser',
  'skill.preview.slide',
  'step.substeps',
]);

export function isChainEvent({ eventType }: RunEvent): boolean {
  return !LEFT_OUT.has(eventType) && !eventType.startsWith('channel.');
}

/** The events of a run as a person follows them: each thing that happened is told once. */
export function tellOnce(events: readonly RunEvent[]): RunEvent[] {
  const superseded = supersededEventIds(events);
  const told = new Map<unknown, RunEvent>();
  for (const event of events) {
    if (superseded.has(event.eventId ?? event.id ?? '')) continue;
    const subject = subjectOf(event);
    const before = told.get(subject);
    told.set(subject, before ? joined(before, event) : event);
  }
  const rows = withoutOwnPushes([...told.values()]);
  return mergeFilesPushed(hasEnded(events) ? rows.map(settled) : rows);
}

export function hasEnded(events: readonly RunEvent[]): boolean {
  return events.some(({ eventType }) =>
    /^(?:run\.(?:completed|failed|canceled)|stop\.completed)$/.test(eventType),
  );
}

/** The files that a step wrote are handed over right after it; the step has named them already. */
function withoutOwnPushes(events: readonly RunEvent[]): RunEvent[] {
  const written = new Set(events.map(writtenPath));
  return events.filter((event) => {
    if (event.eventType !== 'sandbox.files_pushed') return true;
    const payload = payloadOf(event);
    const { tooLarge = 0 } = recordAt(payload, 'skipped');
    const files = listAt(payload, 'files');
    const isNews = (file: unknown) => !isRecord(file) || !written.has(textAt(file, 'relPath'));
    return files.length === 0 || tooLarge !== 0 || files.some(isNews);
  });
}

function writtenPath(event: RunEvent): string | undefined {
  const payload = payloadOf(event);
  if (toolGlyph(textAt(payload, 'toolName') ?? '')?.family !== 'ecriture') return undefined;
  const args = recordAt(payload, 'toolArgs');
  return textAt(payload, 'toolPath') ?? textAt(args, 'path');
}

/**
 * What an event tells of: a step, a thought, a question or a page; any other event stands for itself.
 */
function subjectOf(event: RunEvent): unknown {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  switch (event.eventType) {
    case 'step.update':
    case 'tool.call_completed':
    case 'tool.call_failed':
      if (stepId === undefined) return event;
      return payload['titleKind'] === 'thinking' ? `thought:${stepId}:0` : `step:${stepId}`;
    case 'thought.emitted':
      return stepId === undefined ? event : `thought:${stepId}:${payload['segment'] ?? 0}`;
    case 'interrupt.requested':
    case 'interrupt.resolved':
      return `question:${textAt(payload, 'interruptId')}`;
    case 'tool.web_fetch_url':
      return `page:${textAt(payload, 'url')}`;
    default:
      return event;
  }
}

/** The row stays where it began, and says what was told last. */
function joined(before: RunEvent, event: RunEvent): RunEvent {
  const types = [before.eventType, event.eventType];
  const eventType = NAMING.find((type) => types.includes(type)) ?? event.eventType;
  return {
    ...before,
    ...(event.category !== undefined && { category: event.category }),
    eventType,
    text: event.text ?? before.text ?? null,
    payload: { ...payloadOf(before), ...payloadOf(event) },
  };
}

/** Of events that tell of the same thing, the first of these names the row. */
const NAMING = ['thought.emitted', 'step.update'];

/** A step that nobody ended was cut off with its run. */
function settled(event: RunEvent): RunEvent {
  const payload = payloadOf(event);
  const status = textAt(payload, 'status');
  const isOpen = event.eventType === 'step.update' && stepStateOf(status) === 'running';
  return isOpen ? { ...event, payload: { ...payload, status: 'stopped' } } : event;
}
