import * as v from 'valibot';
import { startDraftKey } from '#lib/bridge/channels/draftKeys.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import {
  threadStartRoutes,
  type ProblemDocument,
  type ThreadStartResult,
} from '#lib/bridge/channels/threadStart.ts';
import { uuidSchema } from '#lib/bridge/wire/identifiers.ts';
import { reachable } from '../artifacts/assets.ts';
import { bringArtifact } from '../artifacts/threadArtifacts.ts';
import type { Account } from '../common/accounts.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';
import { removeSentDraft } from '../threads/drafts.ts';
import { addMessage, firstMessage } from '../threads/messages.ts';
import { newThread, threads } from '../threads/threads.ts';
import type { Agents } from './agents.ts';
import { readRequest } from './request.ts';
import {
  answerLocale,
  effortSchema,
  permissionModeSchema,
  refuseRun,
  tierOf,
} from './runRequest.ts';

const startSchema = v.object({
  id: uuidSchema,
  projectId: v.optional(v.string()),
  title: v.optional(v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300))),
  message: v.object({
    content: v.pipe(
      v.string(),
      v.maxLength(100_000),
      v.check((content) => content.trim() !== '', 'Say what the agent is to do.'),
    ),
  }),
  files: v.optional(
    v.pipe(
      v.array(
        v.object({
          name: v.pipe(v.string(), v.minLength(1), v.maxLength(1024)),
          sha256: v.string(),
          sizeBytes: v.pipe(v.number(), v.integer(), v.minValue(0)),
          mimeType: v.pipe(v.string(), v.minLength(1), v.maxLength(255)),
        }),
      ),
      v.maxLength(20),
    ),
    [],
  ),
  attachDocument: v.optional(v.string()),
  run: v.object({
    locale: v.optional(v.string()),
    modelOverride: v.optional(v.string()),
    reasoning_effort: effortSchema,
    permissionMode: permissionModeSchema,
  }),
  draftEtag: v.optional(v.string()),
});
type Start = v.InferOutput<typeof startSchema>;

/** Starts a conversation: the thread, its first message and the run that answers, or nothing. */
export function threadStartChannels(agents: Agents) {
  return answerChannels(threadStartRoutes, {
    'thread:start': endpoint({
      body: startSchema,
      handle({ service, account, body }) {
        const refusal = refuseStart(service, account, body);
        if (refusal) return refusal;
        service.database.transaction(() => {
          if (!threads.find(service, account.id, body.id)) begin(service, account, agents, body);
        });
        // A start that is sent again gets the answer of the first one.
        return reply(resultOf(service, account, body), { status: 201 });
      },
    }),
  });
}

function refuseStart(
  service: Service,
  { id: accountId }: Account,
  { id, projectId, attachDocument }: Start,
): Refusal | undefined {
  if (threads.find(service, accountId, id)) {
    if (firstMessage(service, accountId, id)) return undefined;
    return refuse(409, 'There is such a conversation already.', { reason: 'thread_exists', id });
  }
  if (projectId !== undefined && !projects.find(service, accountId, projectId)) {
    return notFound('project');
  }
  const found = attachDocument === undefined || reachable(service, accountId, attachDocument);
  return found ? undefined : notFound('artefact');
}

function begin(service: Service, account: Account, agents: Agents, start: Start): void {
  const {
    id: threadId,
    projectId = null,
    title,
    message,
    files,
    run,
    draftEtag,
    attachDocument,
  } = start;
  const locale = answerLocale(service, account, run.locale);
  const { heading } = readRequest(message.content, locale);
  const thread = { ...newThread(service.clock.now(), projectId), title: title ?? heading };
  threads.create(service, account.id, thread, threadId);
  removeSentDraft(service, account.id, startDraftKey(projectId), draftEtag);
  const attachments = files.map(({ name, sha256, sizeBytes, mimeType }): MessageAttachment => ({
    name,
    mimeType,
    size: sizeBytes,
    ...(sha256 && { sha256 }),
  }));
  const { content } = message;
  const artifact = attachDocument && reachable(service, account.id, attachDocument)?.artifact;
  if (artifact) bringArtifact(service, { accountId: account.id, threadId }, artifact);
  if (refuseRun(run.modelOverride)) {
    const attached = attachments.length > 0 && { attachments };
    addMessage(service, account.id, threadId, { role: 'user', content, ...attached });
  } else {
    agents.start({
      accountId: account.id,
      threadId,
      name: undefined,
      objective: content,
      locale,
      attachments,
      artifact: artifact || undefined,
      tier: tierOf(service, account.id, run.modelOverride),
      effort: run.reasoning_effort ?? undefined,
      permissionMode: run.permissionMode,
    });
  }
}

function resultOf(service: Service, account: Account, { id, run }: Start): ThreadStartResult {
  const first = firstMessage(service, account.id, id);
  const runId = first?.runId ?? null;
  const refusal = runId === null ? refuseRun(run.modelOverride) : undefined;
  return {
    threadId: id,
    title: threads.find(service, account.id, id)?.data.title ?? '',
    messageId: first?.messageId ?? '',
    runId,
    ...(refusal && { runRefused: problemOf(refusal) }),
  };
}

function problemOf({ status, detail, reason }: Refusal): ProblemDocument {
  return {
    type: 'urn:dovrane:problem:run-refused',
    title: 'The run was refused.',
    status,
    detail,
    code: 'run_refused',
    ...(reason !== undefined && { reason }),
  };
}
