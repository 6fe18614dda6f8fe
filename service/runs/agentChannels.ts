import type { Hono } from 'hono';
import * as v from 'valibot';
import { messageAttachmentSchema } from '#lib/bridge/channels/messageAttachment.ts';
import { agentRoutes, type AgentJob } from '#lib/bridge/channels/runs.ts';
import { designationSchema } from '#lib/bridge/wire/designation.ts';
import { uuidSchema } from '#lib/bridge/wire/identifiers.ts';
import { CALIBRES, calibreModelName } from '#lib/core/calibres.ts';
import { reachable } from '../artifacts/assets.ts';
import { bringArtifact } from '../artifacts/threadArtifacts.ts';
import type { Account } from '../common/accounts.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { notFound, problem, refuse } from '../common/refusal.ts';
import type { Env, Service } from '../common/service.ts';
import { answerStream } from '../live/stream.ts';
import { skillsOff } from '../skills/skills.ts';
import { removeSentDraft } from '../threads/drafts.ts';
import { bringBack } from '../threads/deletedFiles.ts';
import { findMessage, removeMessage } from '../threads/messages.ts';
import { threads } from '../threads/threads.ts';
import type { Agents } from './agents.ts';
import { offeredScenarios } from './play.ts';
import { checkAnswer } from './questions.ts';
import { queuePosition } from './queue.ts';
import { countEvents } from './runLog.ts';
import {
  answerLocale,
  effortSchema,
  permissionModeSchema,
  refuseRun,
  tierOf,
} from './runRequest.ts';
import { activeRuns, findRun, isActive, wireRun, type Run } from './runs.ts';
import { tellRun } from './runStream.ts';
import { siteIcon } from './tools/siteIcons.ts';

const newRunSchema = v.pipe(
  v.object({
    id: v.optional(uuidSchema),
    threadId: v.string(),
    name: v.optional(v.string()),
    objective: v.pipe(v.string(), v.trim(), v.maxLength(100_000)),
    locale: v.optional(v.string()),
    model: v.optional(v.string()),
    reasoningEffort: effortSchema,
    permissionMode: permissionModeSchema,
    workshopAmbient: v.optional(v.pipe(v.string(), v.maxLength(100_000))),
    designation: v.optional(designationSchema),
    /** What stands beside the conversation. */
    activeArtifactId: v.nullish(v.string()),
    /** The same, where the conversation did not have it. */
    bringArtifactId: v.optional(v.string()),
    draftEtag: v.optional(v.nullable(v.string())),
    attachments: v.optional(v.array(messageAttachmentSchema), []),
  }),
  v.check(
    ({ objective, attachments }) => objective !== '' || attachments.length > 0,
    'Say what the agent is to do.',
  ),
);

/** What stands beside the id depends on the question. */
const answerSchema = v.object({ response: v.looseObject({ interruptId: v.string() }) });

/** Runs, from their start to their end. */
export function agentChannels(agents: Agents) {
  return answerChannels(agentRoutes, {
    'agent:start': endpoint({
      body: newRunSchema,
      handle({ service, account, body }) {
        const { id, locale, model, draftEtag, reasoningEffort, workshopAmbient, ...rest } = body;
        const { activeArtifactId, bringArtifactId, ...asked } = rest;
        if (!threads.find(service, account.id, asked.threadId)) return notFound('thread');
        const known = id && runOfMessage(service, account.id, asked.threadId, id);
        if (known) return reply(wireRun(known), { status: 201 });
        const refusal = refuseRun(model);
        if (refusal) return refusal;
        const find = (artifactId?: string | null) =>
          artifactId ? reachable(service, account.id, artifactId)?.artifact : undefined;
        const run = service.database.transaction(() => {
          removeSentDraft(service, account.id, asked.threadId, draftEtag);
          const brought = find(bringArtifactId);
          const place = { accountId: account.id, threadId: asked.threadId };
          if (brought) bringArtifact(service, place, brought);
          return agents.start({
            ...asked,
            artifact: find(activeArtifactId),
            messageId: id,
            accountId: account.id,
            name: asked.name,
            locale: answerLocale(service, account, locale),
            tier: tierOf(service, account.id, model),
            effort: reasoningEffort ?? undefined,
            ambient: workshopAmbient,
          });
        });
        return reply(wireRun(run), { status: 201 });
      },
    }),
    'agent:attach': endpoint({
      handle({ service, account, params: { runId } }) {
        const run = findRun(service, account.id, runId);
        return run ? reply(wireRun(run)) : notFound('run');
      },
    }),
    'agent:list': endpoint({
      handle: ({ service, account }) =>
        reply(
          activeRuns(service, account.id)
            .filter(({ helper }) => !helper)
            .map((run) => jobOf(service, run)),
        ),
    }),
    'agent:stop': endpoint({
      handle: (call) => end(call, call.params.agentId, agents.stop),
    }),
    'agent:kill': endpoint({
      handle: (call) => end(call, call.params.agentId, agents.kill),
    }),
    'agent:resolve': endpoint({
      body: answerSchema,
      handle({ service, account, params: { agentId }, body: { response } }) {
        const run = findRun(service, account.id, agentId);
        if (!run) return notFound('run');
        const { interruptId, ...given } = response;
        const question = run.questions.find((one) => one.interruptId === interruptId);
        // Somebody was quicker, or the run has ended.
        if (!question) return reply({ accepted: false });
        const answer = checkAnswer(question, given);
        if ('ok' in answer) return answer;
        return reply({ accepted: agents.answer(agentId, interruptId, answer) });
      },
    }),
    'agent:bringBack': endpoint({
      handle({ service, account, params: { runId, stepId } }) {
        const run = findRun(service, account.id, runId);
        if (!run) return notFound('run');
        return service.database.transaction(() => {
          const path = bringBack(service, run, stepId);
          if (path === undefined) return refuse(410, 'The file is not kept any more.');
          agents.log.event(run, 'tool.call_undone', { stepId, path });
          // Nobody listens to a run that has ended: pages read the conversation again.
          service.events.note(account.id, 'thread.message', { threadId: run.threadId });
          return reply({ path });
        });
      },
    }),
    'llm:probe': endpoint({
      // Examples need no model: whoever reaches the service signed in may start an agent.
      async handle({ service: { model } }) {
        const lack = await model?.probe();
        if (!lack) return reply({ ok: true });
        const says = 'says' in lack ? lack.says : lack.why.replaceAll('_', ' ');
        return refuse(502, `The model server ${model?.host}: ${says}`, { reason: lack.why });
      },
    }),
    'llm:slots': endpoint({
      handle({ service: { model } }) {
        // Before there is a model, people may say which one they will want.
        const offers = model?.offers() ?? CALIBRES.map((tier) => ({ tier, model: undefined }));
        const data = offers.map(({ tier, model: name }) => ({
          id: calibreModelName(tier),
          default: tier === 'flash',
          model: name,
        }));
        return reply({ data });
      },
    }),
  });
}

function end(
  { service, account }: { service: Service; account: Account },
  runId: string,
  act: (runId: string) => void,
) {
  if (!findRun(service, account.id, runId)) return notFound('run');
  act(runId);
  const ended = findRun(service, account.id, runId);
  return ended ? reply(wireRun(ended)) : notFound('run');
}

function jobOf(service: Service, run: Run): AgentJob {
  return {
    id: run.id,
    threadId: run.threadId,
    name: run.name,
    status: run.status === 'queued' ? 'queued' : run.questions.length > 0 ? 'waiting' : 'running',
    ...(run.status === 'queued' && { queuePosition: queuePosition(service, run) }),
    startedAt: run.startedAt ?? run.createdAt,
    exceptionsCount: countEvents(service, run.id, 'exception'),
    l2EventsCount: countEvents(service, run.id, 'L2'),
    l3EventsCount: countEvents(service, run.id, 'L3'),
  };
}

/**
 * The run that has these words already: pages and browsers send again what was not answered. Words that
 * were said to an agent which ended without reading them start anew.
 */
function runOfMessage(
  service: Service,
  accountId: string,
  threadId: string,
  messageId: string,
): Run | undefined {
  const message = findMessage(service, accountId, threadId, messageId);
  const run = message?.runId ? findRun(service, accountId, message.runId) : undefined;
  if (!run || isActive(run) || message?.said?.readAt !== null) return run;
  removeMessage(service, accountId, threadId, messageId);
  return undefined;
}

/** What belongs to following a run and is no channel. */
export function mountRuns(app: Hono<Env>, service: Service, { log }: Agents): void {
  // What "/play" plays: see `chooseScenario`.
  app.get('/v1/scenarios', (c) => {
    const offered = offeredScenarios(service, skillsOff(service, c.get('account').id));
    return c.json(offered.map(({ name, title }) => ({ name, title })));
  });
  app.get('/v1/site-icons/:host', (c) => {
    const icon = siteIcon(c.req.param('host'));
    if (!icon) return problem(c, notFound('icon'));
    return c.body(icon, 200, { 'Content-Type': 'image/svg+xml', 'Cache-Control': 'max-age=86400' });
  });
  app.get('/v1/run/:runId/interrupts', (c) => {
    const run = findRun(service, c.get('account').id, c.req.param('runId'));
    if (!run) return problem(c, notFound('run'));
    const interrupts = run.questions.map(({ interruptId, payload }) => ({ interruptId, payload }));
    return c.json({ interrupts });
  });
  app.get('/v1/run/:runId/stream', (c) => {
    const run = findRun(service, c.get('account').id, c.req.param('runId'));
    if (!run) return problem(c, notFound('run'));
    return answerStream(c, service, (stream, lastId) => tellRun(service, log, run, stream, lastId));
  });
}
