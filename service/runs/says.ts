import * as v from 'valibot';
import { messageAttachmentSchema } from '#lib/bridge/channels/messageAttachment.ts';
import { sayRoutes, type SayResult } from '#lib/bridge/channels/says.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { uuidSchema } from '#lib/bridge/wire/identifiers.ts';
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
import { findRun, isActive, readRun, talkOf, type Run } from './runs.ts';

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
      const message = findMessage(service, account.id, talkOf(run), messageId);
      // It may have been taken back on another device already.
      if (!message) return reply({});
      if (message.said?.runId !== run.id) return notFound('say');
      if (message.said.readAt !== null) {
        return refuse(409, 'The agent has read it.', { reason: 'already_read' });
      }
      removeMessage(service, account.id, talkOf(run), messageId);
      return reply({});
    },
  }),
});

/** The id that the page gave the words is that of their message, so nothing is said twice. */
function sayInto(service: Service, run: Run, say: Say): SayResult {
  const { accountId } = run;
  const threadId = talkOf(run);
  const { clientId: messageId, message: content, priority, draftEtag, attachments } = say;
  const known = findMessage(service, accountId, threadId, messageId);
  if (known) return { delivered: true, message: known };
  if (content.length > LONGEST_SAY) return { delivered: false, reason: 'too_long' };
  if (!isActive(run)) return { delivered: false, reason: 'no_pod' };
  if (run.stopping) return { delivered: false, reason: 'stopping' };
  const message = service.database.transaction(() => {
    removeSentDraft(service, accountId, run.threadId, draftEtag);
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

/** Reads what was said to the run's agent; from then on it cannot be taken back. */
export function hearSays({ run, log, service }: Work, says: readonly ThreadMessage[]): void {
  const { accountId } = run;
  run.untrusted ||= says.some(({ attachments = [] }) => attachments.length > 0);
  for (const { said, ...message } of says) {
    const read = { runId: said?.runId ?? run.id, readAt: iso(service.clock.now()) };
    changeMessage(service, accountId, talkOf(run), message.messageId, { said: read });
    log.event(run, 'say.read', { message: { ...message, said: read } });
  }
}

/** What was said to the run's agent and not read yet, the oldest first. */
export function saysFor(service: Service, run: Run, which: 'all' | 'urgent'): ThreadMessage[] {
  return unreadSays(service, run.accountId, talkOf(run)).filter(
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
