import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { given, payloadOf, textAt, type Payload } from '../events/payload.ts';
import { runErrorKindText } from '../failures/runErrorText.ts';
import { placeFailure, type FailurePlacement } from '../rules/failurePlacer.ts';
import type { FeedWording } from '../rules/feedWording.ts';
import type { RunFailure } from '../rules/runFailure.ts';
import { cleanText, writtenText } from '../rules/serverText.ts';
import { isShownEvent } from '../rules/shownEvents.ts';
import { stepTitleSentence } from './stepTitle.ts';

export interface EventText {
  text: string;
  /** Where a failure is told; null for anything else. */
  placed: Exclude<FailurePlacement, 'recovered'> | null;
}

/** How the feed tells an event; undefined for one that it doesn't show. `hidden` are further types. */
export function eventRowText(
  event: RunEvent,
  wording: FeedWording,
  hidden?: ReadonlySet<string>,
): EventText | undefined {
  const { eventType, category, text } = event;
  if (!text || !category || !isShownEvent(eventType) || hidden?.has(eventType)) return undefined;
  const payload = payloadOf(event);
  const said =
    wording.eventSentence(eventType, payload) ??
    writtenText(text) ??
    stepTitleSentence(event, wording) ??
    cleanText(text);
  if (category !== 'error') return { text: said, placed: null };
  const placed = placeFailure(payload);
  if (placed === 'recovered') return undefined;
  return { text: runErrorKindText(runFailureOf(payload), wording) ?? said, placed };
}

export function runFailureOf(payload: Payload): RunFailure {
  return given({
    runErrorKind: textAt(payload, 'runErrorKind'),
    actingTool: textAt(payload, 'actingTool'),
    exceptionType: textAt(payload, 'exceptionType'),
    artifactReason: textAt(payload, 'artifactReason'),
  });
}
