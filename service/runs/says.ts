import * as v from 'valibot';
import { messageAttachmentSchema } from '#lib/bridge/channels/messageAttachment.ts';
import { sayRoutes, type SayResult } from '#lib/bridge/channels/says.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { uuidSchema } from '#lib/bridge/wire/identifiers.ts';
import type { Locale } from '#lib/core/texts/locale.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, refuse } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { removeSentDraft } from '../threads/drafts.ts';
import {
  addMessage,
  changeMessage,
  findMessage,
  removeMessage,
  unreadSays,
} from '../threads/messages.ts';
import type { Work } from './work.ts';
import { findRun, isActive, readRun, type Run } from './runs.ts';

const saySchema = v.pipe(
  v.object({
    message: v.pipe(v.string(), v.trim()),
    priority: v.picklist(['inline', 'interrupt']),
    clientId: uuidSchema,
    draftEtag: v.optional(v.nullable(v.string()), null),
    attachments: v.optional(v.array(messageAttachmentSchema), []),
  }),
  v.check(({ message, attachments }) => message !== '' || attachments.length > 0, 'Say something.'),
);
type Say = v.InferOutput<typeof saySchema>;

/** The longest words that an agent takes in the middle of its work, in characters. */
const LONGEST_SAY = 20_000;

export const sayChannels = answerChannels(sayRoutes, {
  'agent:say': endpoint({
    body: saySchema,
    handle({ service, account, params: { agentId }, body }) {
      const run = findRun(service, account.id, agentId);
      return run ? reply(sayInto(service, run, body)) : notFound('run');
    },
  }),
  'agent:unsay': endpoint({
    handle({ service, account, params: { agentId, messageId } }) {
      const run = findRun(service, account.id, agentId);
      if (!run) return notFound('run');
      const message = findMessage(service, account.id, run.threadId, messageId);
      // It may have been taken back on another device already.
      if (!message) return reply({});
      if (message.said?.runId !== run.id) return notFound('say');
      if (message.said.readAt !== null) {
        return refuse(409, 'The agent has read it.', { reason: 'already_read' });
      }
      removeMessage(service, account.id, run.threadId, messageId);
      return reply({});
    },
  }),
});

/** The id that the page gave the words is that of their message, so nothing is said twice. */
function sayInto(service: Service, run: Run, say: Say): SayResult {
  const { accountId, threadId } = run;
  const { clientId: messageId, message: content, priority, draftEtag, attachments } = say;
  const known = findMessage(service, accountId, threadId, messageId);
  if (known) return { delivered: true, message: known };
  if (content.length > LONGEST_SAY) return { delivered: false, reason: 'too_long' };
  if (!isActive(run)) return { delivered: false, reason: 'no_pod' };
  if (run.stopping) return { delivered: false, reason: 'stopping' };
  const message = service.database.transaction(() => {
    removeSentDraft(service, accountId, threadId, draftEtag);
    return addMessage(service, accountId, threadId, {
      messageId,
      role: 'user',
      content,
      runId: run.id,
      said: { runId: run.id, readAt: null },
      ...(priority === 'interrupt' && { metadata: { priority } }),
      ...(attachments.length > 0 && { attachments }),
    });
  });
  return { delivered: true, message };
}

/** How long it takes an agent to read, in milliseconds. */
const READING_MS = 400;

/**
 * Has the agent read what was said to it: between two steps everything, in the middle of one only
 * what is urgent. Gives the wait before it goes on; undefined when there is nothing to read.
 */
export function readSays(work: Work): number | undefined {
  const { run } = work;
  const between = run.stepSince === null && run.writing === null;
  const last = hearSays(work, between ? 'all' : 'urgent').at(-1);
  if (!last) return undefined;
  if (between) acknowledge(work, `${run.id}-${last.messageId}`);
  return READING_MS;
}

/** Reads what was said to the run's agent, the oldest first; from then on it cannot be taken back. */
export function hearSays(work: Work, which: 'all' | 'urgent'): ThreadMessage[] {
  const { run, log, service } = work;
  const { accountId, threadId } = run;
  const heard = saysFor(service, run, which);
  for (const { said, ...message } of heard) {
    const read = { runId: said?.runId ?? run.id, readAt: iso(service.clock.now()) };
    changeMessage(service, accountId, threadId, message.messageId, { said: read });
    log.event(run, 'say.read', { message: { ...message, said: read } });
  }
  return heard;
}

/** What was said to the run's agent and not read yet. */
export function saysFor(service: Service, run: Run, which: 'all' | 'urgent'): ThreadMessage[] {
  return unreadSays(service, run.accountId, run.threadId).filter(
    ({ said, metadata }) =>
      (which === 'all' || metadata?.['priority'] === 'interrupt') &&
      isFor(service, run, said?.runId),
  );
}

/** What a run did not read before it ended is read by the next one. */
function isFor(service: Service, run: Run, runId = run.id): boolean {
  if (runId === run.id) return true;
  const other = readRun(service, runId);
  return !other || !isActive(other);
}

const ACKNOWLEDGED: Record<Locale, string> = {
  en: 'I’ve read what you added, and I’ll go on with it in mind.',
  fr: 'J’ai lu votre ajout et j’en tiens compte pour la suite.',
  de: 'Ich habe Ihre Ergänzung gelesen und berücksichtige sie im Weiteren.',
  it: 'Ho letto quello che hai aggiunto e ne tengo conto da qui in poi.',
  es: 'He leído lo que has añadido y lo tengo en cuenta a partir de ahora.',
  pt: 'Li o que acrescentou e tenho-o em conta daqui em diante.',
};

function acknowledge({ run, log, service }: Work, stepId: string): void {
  const at = service.clock.now();
  const content = ACKNOWLEDGED[run.locale];
  log.fragment(run, {
    agentId: run.id,
    runId: run.id,
    stepId,
    kind: 'text',
    delta: content,
    accumulatedLength: content.length,
    segment: 0,
    segmentAt: at,
    at,
  });
  addMessage(service, run.accountId, run.threadId, {
    role: 'assistant',
    content,
    runId: run.id,
    metadata: { proseStepId: stepId, proseSegment: 0, nodeIds: [stepId], startedAt: at },
  });
}
