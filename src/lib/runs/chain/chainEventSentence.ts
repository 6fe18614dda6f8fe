import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { numberAt, payloadOf, recordAt, textAt } from '#lib/bridge/runEvents/payload.ts';
import { TOOL_STALLED_EVENT } from '#lib/bridge/runEvents/toolStalled.ts';
import { toolStalledText } from '../runFailure.ts';
import { runEventSentence } from '../sentences/runEventSentence.ts';
import type { StopAttribution } from '../sentences/runEndings.ts';
import { shortened } from '../sentences/shortened.ts';
import { isWorkspaceEvent, workspaceEventSentence } from '../sentences/workspaceEvents.ts';
import type { ChainWording } from './chainWording.ts';
import { isErrorEvent, runErrorEventText } from './errorEvents.ts';
import { RUN_NOTICE_EVENT_TYPE, runNoticeText } from './runNotices.ts';

/** What an event says by itself; null for one that is told by its step or its name. */
export function chainEventSentence(
  event: RunEvent,
  wording: ChainWording,
  stoppedBy?: StopAttribution,
): string | null {
  const { eventType } = event;
  const payload = payloadOf(event);
  const { t } = wording;
  if (eventType === RUN_NOTICE_EVENT_TYPE) return runNoticeText(payload, wording);
  if (isWorkspaceEvent(eventType)) {
    return workspaceEventSentence(eventType, payload, t)?.text ?? t('runChain.event.workspace');
  }
  if (isErrorEvent(eventType)) {
    return runErrorEventText(eventType, payload, wording)?.text ?? t('runChain.event.error');
  }
  switch (eventType) {
    case TOOL_STALLED_EVENT:
      return toolStalledText(payload, wording);
    case 'report.section_started':
      return withWords(t('runChain.event.reportSection'), textAt(payload, 'title'));
    case 'say.read':
      return withWords(
        t('runChain.event.messageRead'),
        textAt(recordAt(payload, 'message'), 'content'),
      );
    case 'agent.message_sent': {
      const words = ['claim', 'question', 'note'].map((name) => textAt(payload, name));
      return withWords(t('runChain.event.agentMessaged'), words.find(Boolean));
    }
    case 'report.finished':
      return t('runChain.event.reportFinished', {
        words: numberAt(payload, 'words') ?? 0,
        sources: numberAt(payload, 'sourcesCited') ?? 0,
      });
    default:
      return runEventSentence(eventType, payload, t, stoppedBy);
  }
}

const LONGEST_WORDS = 200;

function withWords(sentence: string, words = ''): string {
  return words === '' ? sentence : `${sentence} · ${shortened(words, LONGEST_WORDS)}`;
}
