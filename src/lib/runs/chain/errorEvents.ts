import { payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import {
  placeFailure,
  runErrorKindText,
  runFailureOf,
  type FailureWording,
} from '../runFailure.ts';
import { toolErrorNote } from '../sentences/toolNotes.ts';

const ERROR_EVENTS: ReadonlySet<string> = new Set([
  'run.failed',
  'tool.call_failed',
  'exception.caught',
]);

export function isErrorEvent(eventType: string): boolean {
  return ERROR_EVENTS.has(eventType);
}

/** What went wrong; undefined when the event has no words for it. */
export function runErrorEventText(
  eventType: string,
  payload: unknown,
  wording: FailureWording,
): { text: string } | undefined {
  const fields = payloadOf({ payload });
  const { t, toolLabel } = wording;
  if (placeFailure(fields) === 'recovered') return { text: t('runChain.event.exceptionCaught') };
  const cause = runErrorKindText(runFailureOf(fields), wording);
  if (cause !== undefined) return { text: cause };
  if (eventType === 'run.failed') return { text: t('chat.runFailed') };
  const tool = textAt(fields, 'toolName');
  if (tool === undefined) return undefined;
  const why = toolErrorNote(textAt(fields, 'output'));
  const failed = `${toolLabel(tool)} · ${t('runChain.status.failed')}`;
  return { text: why ? `${failed} · ${why}` : failed };
}
