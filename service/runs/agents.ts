import type { Locale } from '@dovrane/ui/languages/locale.ts';
import { randomUUID } from 'node:crypto';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import {
  DEFAULT_EFFORT,
  type EffortLevel,
  type PermissionMode,
} from '#lib/bridge/channels/turnSettings.ts';
import type { TypedAnswer } from '#lib/bridge/interrupts/answers.ts';
import type { Designation } from '#lib/bridge/wire/designation.ts';
import type { Calibre } from '#lib/core/calibres.ts';
import type { AgentCall } from '../area/agentCall.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import { reachable } from '../artifacts/assets.ts';
import { formatOf } from '../artifacts/kinds.ts';
import { dataFaultOf } from '../common/dataFaults.ts';
import type { Service } from '../common/service.ts';
import { skillsOff } from '../skills/skills.ts';
import { addMessage } from '../threads/messages.ts';
import { clockOfThread } from '../threads/threadClock.ts';
import { threads } from '../threads/threads.ts';
import { workOn } from './agentWork.ts';
import { bringFiles } from './calls.ts';
import { endRun, failRun } from './endings.ts';
import { chooseScenario, lastPlayed, playFor } from './play.ts';
import { takeAnswer } from './questions.ts';
import { openKeeping } from './keepSaid.ts';
import { queuePosition } from './queue.ts';
import { readRequest } from './request.ts';
import { openRunLog, type RunLog } from './runLog.ts';
import { isSameTask, noteHelper, shownOf } from './helpers.ts';
import { newAttempt, newHelper, type NewHelper } from './newHelper.ts';
import {
  activeRuns,
  hasUntrusted,
  helpersOfRun,
  insertRun,
  isActive,
  isHelper,
  joinedIn,
  readRun,
  saveRun,
  UNTHOUGHT,
  UNTOUCHED,
  type HelperRun,
  type Run,
  type Thinking,
} from './runs.ts';
import { beginTurns } from './thinking/beginTurns.ts';
import { groupsFor } from './thinking/toolGroups.ts';
import type { Later, Next, Work } from './work.ts';

export interface NewRun {
  accountId: string;
  threadId: string;
  name: string | undefined;
  objective: string;
  /** The page's own, of the message that the objective becomes. */
  messageId?: string | undefined;
  locale: Locale;
  attachments: MessageAttachment[];
  /** What only a model minds. */
  tier?: Calibre | undefined;
  effort?: EffortLevel | undefined;
  permissionMode?: PermissionMode | undefined;
  ambient?: string | undefined;
  designation?: Designation | undefined;
  /** What the person has beside the conversation. */
  artifact?: Artifact | undefined;
  calledIn?: AgentCall['calledIn'] | undefined;
  /** What the conversation keeps beside the words. */
  metadata?: Record<string, unknown> | undefined;
  task?: AgentCall['task'] | undefined;
  /** How to go about it without a model; else the words decide. */
  plays?: AgentCall['plays'] | undefined;
}

/** The agents of the service, each at work on one run. */
export interface Agents {
  log: RunLog;
  /** The thread must exist. */
  start(run: NewRun): Run;
  /** Has another agent help the one that works on the run. */
  help(parent: Run, task: NewHelper): HelperRun;
  /**
   * Gives the task of a helper that failed or was stopped to a new one, and gives that; undefined for one
   * that works or has done its task. Asked again, it gives the same one.
   */
  retry(helper: HelperRun): HelperRun | undefined;
  /** The answer to an open question; false when it is no longer open. */
  answer(runId: string, interruptId: string, answer: TypedAnswer): boolean;
  /** The agent ends as soon as it looks up from what it does. */
  stop(runId: string): void;
  /** Ends at once. */
  kill(runId: string): void;
  /** Lets go of all runs; the next start of the service goes on with them. */
  rest(): Promise<void>;
}

export function openAgents(service: Service): Agents {
  const { database, events, instant } = service;
  const log = openRunLog(service);
  const keeping = openKeeping(service, log);
  const waits = new Map<string, NodeJS.Timeout>();
  /** What takes time at the moment, by run. */
  const busy = new Map<string, { stop: AbortController; done: Promise<void> }>();
  let resting = false;

  /** Acts on a run that has not ended; all of it is stored, or nothing. */
  const change = <Result>(runId: string, act: (work: Work) => Result): Result | undefined =>
    database.transaction(() => {
      const run = readRun(service, runId);
      if (!run || !isActive(run)) return undefined;
      const { status, questions } = run;
      const shown = shownOf(run);
      const clock = clockOfThread(service, run.accountId, run.threadId);
      const result = act({ service: { ...service, clock }, log, run });
      saveRun(service, run);
      if (isHelper(run)) {
        if (shownOf(run) !== shown) noteHelper(service, run);
      } else if (run.status !== status || run.questions !== questions) showInThread(service, run);
      if (run.status !== status || run.questions !== questions) tellAreas(service, run);
      if (!isActive(run) && run.status !== 'completed') endHelpers(run);
      if ((run.status === 'completed' || run.status === 'stopped') && !run.helper)
        database.afterCommit(() => keeping.keepOf(run));
      return result;
    });

  /** Nobody needs what they find for an agent that has given up. */
  const endHelpers = (parent: Run) => {
    for (const helper of helpersOfRun(service, parent.id).filter(isActive)) {
      if (parent.status === 'killed') kill(helper.id);
      else stop(helper.id, 'turn_ended');
    }
  };

  const stop = (runId: string, cause: 'person' | 'turn_ended' = 'person') => {
    change(runId, (work) => {
      const { run } = work;
      if (run.stopping) return;
      log.event(run, 'stop.requested', { cause });
      run.stopping = true;
      if (run.helper && cause === 'turn_ended') run.helper.cause = cause;
      if (run.questions.length > 0) endRun(work, 'stopped');
    });
    busy.get(runId)?.stop.abort();
  };

  const kill = (runId: string) => {
    change(runId, (work) => endRun(work, 'killed'));
    busy.get(runId)?.stop.abort();
  };

  const beginHelper = (run: HelperRun) => {
    const { id: taskId, helper } = run;
    database.transaction(() => {
      insertRun(service, run);
      if (run.thinking) beginTurns(service, run, { objective: run.subject, attachments: [] });
      const parent = readRun(service, helper.parentId);
      if (parent && isActive(parent)) {
        const { agentType, stepId } = helper;
        log.event(parent, 'task.launched', { taskId, stepId, agentType, title: run.name });
      }
      noteHelper(service, run);
    });
    goOn(taskId, firstLook(run));
    return run;
  };

  const goOn = (runId: string, wait: number, act = workOn) => {
    clearTimeout(waits.get(runId));
    const next = () => {
      if (!instant && service.held.agents === 'everything') goOn(runId, HELD_MS, act);
      else work(runId, act);
    };
    waits.set(runId, setTimeout(next, wait));
  };

  const work = (runId: string, act: (work: Work) => Next) => {
    waits.delete(runId);
    try {
      const next = change(runId, act);
      if (typeof next === 'function') takeTime(runId, next);
      else if (next !== undefined) goOn(runId, pace(next));
    } catch (error) {
      breakOff(runId, error);
    }
  };

  const takeTime = (runId: string, later: Later) => {
    const stop = new AbortController();
    const hands = {
      stopped: stop.signal,
      // A service that ends closes its data.
      change: <Result>(act: (work: Work) => Result) => (resting ? undefined : change(runId, act)),
    };
    const act = async () => {
      const next = await later(hands).catch((error: unknown) => ({ error }));
      busy.delete(runId);
      if (resting) return;
      if (typeof next === 'function') work(runId, next);
      else breakOff(runId, next.error);
    };
    busy.set(runId, { stop, done: act() });
  };

  const breakOff = (runId: string, error: unknown) => {
    console.error(`Run ${runId} broke off:`, dataFaultOf(error, service.folder) ?? error);
    // When nothing can be stored, its failure can't either: that is tried until it can.
    goOn(runId, RETRY_MS, (broken) => failRun(broken, { runErrorKind: 'backend_refused' }));
  };

  const pace = (wait: number) => (instant ? 0 : wait);
  /** A model takes time enough of its own. */
  const firstLook = ({ thinking }: Run) => pace(thinking ? MODEL_LOOK_MS : FIRST_LOOK_MS);

  for (const run of activeRuns(service)) {
    const { id, questions, status } = run;
    if (questions.length > 0) continue;
    if (status === 'in_progress') change(id, ({ run }) => log.event(run, 'run.resumed', {}));
    goOn(id, firstLook(run));
  }

  return {
    log,
    start(asked) {
      const run = newRun(service, asked);
      const { id, accountId, threadId } = run;
      const { messageId, objective, attachments, metadata } = asked;
      database.transaction(() => {
        const sent = addMessage(service, accountId, threadId, {
          ...(messageId !== undefined && { messageId }),
          role: 'user',
          content: objective,
          runId: id,
          ...(attachments.length > 0 && { attachments }),
          ...(metadata && { metadata }),
        });
        bringFiles(run, sent.attachments);
        insertRun(service, run);
        if (run.thinking) beginTurns(service, run, { ...asked, attachments: sent.attachments });
        showInThread(service, run);
        events.note(accountId, 'thread.run', { threadId, runId: id });
      });
      goOn(id, firstLook(run));
      return run;
    },
    answer(runId, interruptId, answer) {
      const left = change(runId, (work) => {
        const question = work.run.questions.find((one) => one.interruptId === interruptId);
        if (!question) return undefined;
        takeAnswer(work, question, answer);
        return work.run;
      });
      if (left?.questions.length === 0) goOn(runId, firstLook(left));
      return left !== undefined;
    },
    help: (parent, task) => beginHelper(newHelper(service, parent, task)),
    retry(old) {
      const { parentId } = old.helper;
      const attempts = helpersOfRun(service, parentId).filter(({ helper }) =>
        isSameTask(helper, old.helper),
      );
      const last = attempts.at(-1) ?? old;
      if (last.id !== old.id) return last;
      if (isActive(old) || old.status === 'completed') return undefined;
      return beginHelper(newAttempt(service, old));
    },
    stop: (runId) => stop(runId),
    kill,
    async rest() {
      resting = true;
      for (const wait of waits.values()) clearTimeout(wait);
      waits.clear();
      for (const { stop } of busy.values()) stop.abort();
      await Promise.all([keeping.rest(), ...[...busy.values()].map(({ done }) => done)]);
    },
  };
}

/** Long enough for the page that started a run to open its stream. */
const FIRST_LOOK_MS = 500;
const MODEL_LOOK_MS = 100;
const RETRY_MS = 5_000;
/** Until a held agent looks whether it may go on. */
const HELD_MS = 50;

function newRun(service: Service, asked: NewRun): Run {
  const { accountId, threadId, name, objective, locale, attachments, plays, artifact } = asked;
  const words = objective || (attachments[0]?.name ?? '');
  const thinking = service.model && !PLAYED.test(words) ? thinkingFor(service, asked) : null;
  const { scenario, subject, known } = thinking
    ? { scenario: undefined, subject: words, known: {} }
    : plays
      ? playFor(service, plays, words, locale)
      : chooseScenario(service, words, locale, lastPlayed(service, asked), {
          files: attachments.map(({ name }) => name),
          open: artifact && formatOf(service, artifact),
          off: skillsOff(service, accountId),
          held: service.handedIn
            .flatMap(
              ({ finds }) =>
                finds?.(service, { accountId, threadId }, readRequest(words, locale)) ?? [],
            )
            .at(0),
        });
  return {
    ...UNTOUCHED,
    accountId,
    threadId,
    id: randomUUID(),
    status: 'queued',
    createdAt: clockOfThread(service, accountId, threadId).now(),
    name: name || readRequest(subject, locale).heading,
    subject,
    locale,
    scenario: scenario?.name ?? '',
    answers: { ...(artifact && { artifact: artifact.id }), ...known },
    thinking,
    task: asked.task ?? null,
    leave: asked.calledIn === undefined ? {} : { [asked.calledIn]: true },
    untrusted:
      attachments.length > 0 ||
      Boolean(asked.ambient || asked.designation || artifact) ||
      (thinking !== null && hasUntrusted(service, accountId, threadId)),
  };
}

/** Examples can still be asked for by name. */
const PLAYED = /^\s*\/play\b/;

function thinkingFor(service: Service, asked: NewRun): Thinking {
  const { accountId, threadId, tier, effort, permissionMode, attachments, calledIn } = asked;
  const place = { accountId, threadId };
  const isComment = calledIn !== undefined;
  const artifact =
    asked.artifact ?? (isComment ? reachable(service, accountId, calledIn)?.artifact : undefined);
  const lying = groupsFor(service, { place, attachments, artifact, isComment });
  return {
    ...UNTHOUGHT,
    joined: [...new Set([...joinedIn(service, accountId, threadId), ...lying])],
    tier: tier ?? 'flash',
    effort: effort ?? DEFAULT_EFFORT,
    permissionMode: permissionMode ?? 'default',
  };
}

function tellAreas(service: Service, run: Run): void {
  const waits = run.questions.length > 0;
  const state = isActive(run) ? (waits ? 'waiting' : 'working') : 'over';
  for (const { onRun } of service.handedIn) onRun?.(service, { id: run.id, state });
}

/**
 * A thread shows what its runs do: lists read the thread alone. A run that need not wait for an agent
 * counts as begun, so that nobody is told twice within a moment.
 */
function showInThread(service: Service, { accountId, threadId }: Run): void {
  const active = activeRuns(service, accountId).filter(
    (run) => run.threadId === threadId && !run.helper,
  );
  const waiting = active.flatMap(({ questions }) => questions.map(({ since }) => since));
  const begun = active.some((run) => run.status !== 'queued' || queuePosition(service, run) === 0);
  threads.change(service, accountId, threadId, (thread) => ({
    ...thread,
    status: begun ? 'running' : active.length > 0 ? 'queued' : 'idle',
    awaitingSince: waiting.length > 0 ? Math.min(...waiting) : null,
    openQuestions: waiting.length,
  }));
}
