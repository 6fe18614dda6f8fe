import {
  BridgeEvents,
  type HeardRunEvent,
  type Interrupt,
  type PayloadOfEvent,
  type RunEnd,
} from '../access/bridgeEvents.ts';
import { fillAddress } from '../channels/address.ts';
import { BROWSER_FRAME_ADDRESS } from '../channels/browser.ts';
import type { EventStreamHandle, EventStreamOpener } from '../live/eventStream.ts';
import { isReconnectReady, onLive } from '../live/hub.ts';
import { isOffline } from '../live/online.ts';
import { AccountAnnouncer } from './accountAnnouncer.ts';
import {
  browserPreviewOf,
  isStartOfRun,
  opensQuestion,
  readDelta,
  readRunEvent,
} from './runFrames.ts';
import { retryTick, RUN_POLICY, skipsTick } from './runPolicy.ts';
import { readOpenQuestions, RunQuestions, type RunApi } from './runQuestions.ts';
import {
  endOf,
  holdEventOf,
  isFinished,
  isParked,
  readRunRecord,
  withdrawnEnd,
  type FollowedRecord,
} from './runRecord.ts';

interface FollowedRun {
  readonly runId: string;
  readonly startedAt: number;
  readonly questions: RunQuestions;
  stream?: EventStreamHandle;
  timer?: ReturnType<typeof setInterval>;
  ticks: number;
  /** Consecutive refused reads of the record. */
  refused: number;
  /** No tick reads before this one. */
  retryAtTick: number;
  readAt: number;
  parked: boolean;
  held: boolean;
  endSeen: boolean;
  /** The stream has begun to tell. */
  heard: boolean;
  /** It began a moment ago: as long as its stream tells of it, nothing has to be asked. */
  readonly isNew: boolean;
  hasTold: boolean;
}

/** The failure kinds that say that a run is over for this person. */
const WITHDRAWN = new Set(['not_found', 'gone', 'forbidden']);

/**
 * Follows runs until they end, over their streams and by reading their records, and tells the page
 * what it sees. All events of the bridge on the web and the phone pass through here.
 */
export class RunWatcher {
  readonly instanceKey: number;
  readonly #api: RunApi;
  readonly #base: string;
  readonly #openStream: EventStreamOpener | undefined;
  readonly #events = new BridgeEvents();
  readonly #account = new AccountAnnouncer(() => this.emit('account:changed', {}));
  readonly #runs = new Map<string, FollowedRun>();
  /** Runs that ended on this page; they are never followed again. */
  readonly #ended = new Set<string>();
  readonly #subscriptions: (() => void)[];
  #watchedThreadId: string | undefined;

  constructor(
    api: RunApi,
    apiBaseUrl: string,
    instanceKey: number,
    openStream: EventStreamOpener | undefined,
  ) {
    this.instanceKey = instanceKey;
    this.#api = api;
    this.#base = apiBaseUrl.replace(/\/+$/, '');
    this.#openStream = openStream;
    this.#subscriptions = [...this.#listenToLive(), this.#listenToPage()];
  }

  on<Name extends string>(event: Name, callback: (payload: PayloadOfEvent<Name>) => void) {
    return this.#events.on(event, callback);
  }

  once<Name extends string>(event: Name, callback: (payload: PayloadOfEvent<Name>) => void): void {
    this.#events.once(event, callback);
  }

  emit<Name extends string>(event: Name, payload: PayloadOfEvent<Name>): void {
    this.#events.emit(event, payload);
  }

  /** As `emit`, for the bridge that owns the watcher. */
  push<Name extends string>(event: Name, payload: PayloadOfEvent<Name>): void {
    this.emit(event, payload);
  }

  /** New runs of this thread are followed as soon as they are told of. */
  attachThread(threadId: string): void {
    this.#watchedThreadId = threadId || undefined;
  }

  detachThread(threadId?: string): void {
    if (threadId === undefined || threadId === this.#watchedThreadId) {
      this.#watchedThreadId = undefined;
    }
  }

  /** `read` is its record, where somebody has just asked for that. */
  startRun(runId: string, { isNew = false, read }: { isNew?: boolean; read?: unknown } = {}): void {
    if (!runId || this.#runs.has(runId) || this.#ended.has(runId)) return;
    const run: FollowedRun = {
      runId,
      startedAt: Date.now(),
      questions: this.#questionsOf(runId),
      ticks: 0,
      refused: 0,
      retryAtTick: 0,
      readAt: -Infinity,
      parked: false,
      held: false,
      endSeen: false,
      heard: false,
      isNew,
      hasTold: false,
    };
    this.#runs.set(runId, run);
    run.stream = this.#follow(run);
    run.timer = setInterval(() => void this.pollRun(runId), RUN_POLICY.tickMs);
    if (isNew && run.stream) return;
    void run.questions.rehydrate();
    const record = readRunRecord(read);
    if (!record) return void this.pollRun(runId);
    run.ticks = 1;
    this.#take(run, record);
  }

  /** Forgets a run without a word; it may be followed again. */
  stopRun(runId: string): void {
    const run = this.#runs.get(runId);
    if (!run) return;
    clearInterval(run.timer);
    run.questions.stop();
    run.stream?.stop();
    this.#runs.delete(runId);
  }

  /** Reads a run's record: on a tick only when its turn has come, `now` in any case. */
  async pollRun(runId: string, now = false): Promise<void> {
    const run = this.#runs.get(runId);
    if (!run || isOffline() || (!now && !takesTick(run))) return;
    run.readAt = Date.now();
    const { res, err } = await this.#api.get(fillAddress('/v1/run/:runId', { runId }));
    // An answer may come after another read has seen the end.
    if (this.#runs.get(runId) !== run) return;
    const record = err ? undefined : readRunRecord(res);
    if (record) this.#take(run, record);
    else this.#readRefused(run, err?.kind ?? 'server');
  }

  #take(run: FollowedRun, record: FollowedRecord): void {
    run.refused = 0;
    run.retryAtTick = 0;
    if (isFinished(record)) {
      const endUnseen = this.#openStream !== undefined && !run.endSeen;
      this.#end(run, endOf(record, run.startedAt, Date.now()), endUnseen);
    } else this.#goesOn(run, record);
  }

  /** Reads at once, unless the run has just been read. */
  readRunNow(runId: string): void {
    const run = this.#runs.get(runId);
    if (run && !isJustRead(run)) void this.pollRun(runId, true);
  }

  readEveryRunNow(): void {
    for (const runId of this.#runs.keys()) this.readRunNow(runId);
  }

  /** Reads the open questions of a run; for one that is not followed it tells them all. */
  async rehydrateInterrupts(runId: string): Promise<void> {
    const followed = this.#runs.get(runId);
    if (followed) return followed.questions.rehydrate();
    const { questions = [] } = await readOpenQuestions(this.#api, runId);
    for (const question of questions) {
      this.emit('agent:interrupt', { agentId: runId, runId, ...question });
    }
  }

  /** Every open question of every followed run; a run that cannot be read has none. */
  async pendingInterrupts(): Promise<(Interrupt & { receivedAt: number })[]> {
    const runIds = [...this.#runs.keys()];
    const answers = await Promise.all(runIds.map((runId) => readOpenQuestions(this.#api, runId)));
    const receivedAt = Date.now();
    return answers.flatMap(({ questions = [] }, index) => {
      const runId = runIds[index] ?? '';
      return questions.map((question) => ({ agentId: runId, runId, ...question, receivedAt }));
    });
  }

  /** The account's threads changed: their lists are to be read again. */
  threadsMoved(): void {
    this.#account.threadsMoved();
  }

  dispose(): void {
    for (const runId of this.#runs.keys()) this.stopRun(runId);
    for (const unsubscribe of this.#subscriptions) unsubscribe();
    this.#watchedThreadId = undefined;
    this.#account.dispose();
    this.#events.clear();
  }

  #listenToLive(): (() => void)[] {
    return [
      onLive('thread.run', ({ threadId, runId }) => {
        if (threadId === this.#watchedThreadId) this.#discoverRun(threadId, runId);
      }),
      onLive('thread.message', ({ threadId, messageId }) =>
        this.emit('thread:changed', { threadId, ...(messageId !== undefined && { messageId }) }),
      ),
      onLive('thread.withheld', ({ threadId }) => this.emit('thread:changed', { threadId })),
      onLive(['thread.changed', 'thread.withheld'], () => this.threadsMoved()),
      onLive('thread.updated', ({ threadId }) => {
        if (threadId === this.#watchedThreadId) this.#readKnownQuestions();
      }),
      onLive('live.ready', (event) => {
        if (isReconnectReady(event)) this.readEveryRunNow();
      }),
    ];
  }

  #listenToPage(): () => void {
    if (typeof window === 'undefined') return () => {};
    const page = new AbortController();
    const { signal } = page;
    const online = () => {
      for (const run of this.#runs.values()) Object.assign(run, { refused: 0, retryAtTick: 0 });
      this.readEveryRunNow();
    };
    const shown = () => {
      if (document.visibilityState === 'visible') this.readEveryRunNow();
    };
    const restored = ({ persisted }: PageTransitionEvent) => {
      if (persisted) this.readEveryRunNow();
    };
    window.addEventListener('online', online, { signal });
    window.addEventListener('pageshow', restored, { signal });
    document.addEventListener('visibilitychange', shown, { signal });
    return () => page.abort();
  }

  #discoverRun(threadId: string, runId: string): void {
    this.emit('thread:run', { threadId, runId });
    this.startRun(runId, { isNew: true });
  }

  /** An answer given elsewhere closes a question here. */
  #readKnownQuestions(): void {
    for (const { questions } of this.#runs.values()) {
      if (questions.anyOpen) void questions.rehydrate();
    }
  }

  #questionsOf(runId: string): RunQuestions {
    return new RunQuestions(this.#api, runId, {
      opened: (question) => this.emit('agent:interrupt', { agentId: runId, runId, ...question }),
      closed: (interruptId) => this.#tell(runId, { eventType: 'interrupt.closed', interruptId }),
    });
  }

  #follow(run: FollowedRun): EventStreamHandle | undefined {
    const { runId } = run;
    try {
      return this.#openStream?.(
        this.#base + fillAddress('/v1/run/:runId/stream', { runId }),
        (name, data) => this.#hear(run, name, data),
        () => this.readRunNow(runId),
      );
    } catch (error) {
      // The run is still read by its record.
      console.warn('[bridge] a run stream could not be opened', error);
      return undefined;
    }
  }

  #hear(run: FollowedRun, name: string, data: string): void {
    if (!run.heard) {
      run.heard = true;
      if (!isStartOfRun(name, data)) this.#catchUp(run);
    }
    if (name === 'end') {
      run.endSeen = true;
      void this.pollRun(run.runId, true);
      return;
    }
    const event = name === 'delta' ? readDelta(data) : name === 'live' && readRunEvent(data);
    if (!event) return;
    run.hasTold = true;
    this.#tell(run.runId, event);
    if (opensQuestion(event)) run.questions.asked();
    this.#showBrowser(run.runId, event);
  }

  /** From here on nothing is missed. What came before stands in the thread's history, or is asked. */
  #catchUp({ runId, questions, isNew }: FollowedRun): void {
    this.emit('agent:followed', { agentId: runId, runId });
    void questions.rehydrate();
    // It was not that new after all.
    if (isNew) this.readRunNow(runId);
  }

  #showBrowser(runId: string, event: HeardRunEvent): void {
    const preview = browserPreviewOf(event);
    if (!preview) return;
    const { shown, phase, frame } = preview;
    this.emit('preview:browser', {
      ...shown,
      runId,
      phase,
      ...(frame && {
        screenshotUrl: this.#base + fillAddress(BROWSER_FRAME_ADDRESS, { runId, frame }),
      }),
    });
  }

  #tell(runId: string, event: HeardRunEvent): void {
    this.emit('agent:event', { agentId: runId, runId, event });
  }

  #goesOn(run: FollowedRun, record: FollowedRecord): void {
    const { runId, ticks } = run;
    const parked = isParked(record);
    if (parked && !run.parked) this.#tell(runId, { eventType: 'channel.run_suspended', runId });
    run.parked = parked;

    const hold = holdEventOf(runId, record);
    if (hold && !run.held) this.#tell(runId, hold);
    if (!hold && run.held) this.#tell(runId, { eventType: 'channel.run_resumed', runId });
    run.held = hold !== undefined;

    if (run.stream?.refused && ticks % RUN_POLICY.streamResumeEveryTicks === 0) run.stream.resume();
    // A refused read of the questions waits for its own retry.
    const due = parked || ticks % RUN_POLICY.questionsEveryTicks === 0;
    if (due && !run.questions.retrying) void run.questions.rehydrate();
  }

  #readRefused(run: FollowedRun, kind: string): void {
    if (WITHDRAWN.has(kind)) this.#end(run, withdrawnEnd(run.startedAt, Date.now()), false);
    else if (kind === 'unauthorized') this.stopRun(run.runId);
    else {
      run.refused += 1;
      run.retryAtTick = retryTick(run.ticks, run.refused);
    }
  }

  #end(run: FollowedRun, outcome: RunEnd, endUnseen: boolean): void {
    const { runId } = run;
    this.#ended.add(runId);
    run.questions.closeAll();
    this.emit('agent:done', { agentId: runId, runId, outcome, ...(endUnseen && { endUnseen }) });
    this.stopRun(runId);
  }
}

function isJustRead({ readAt }: FollowedRun): boolean {
  return Date.now() - readAt < RUN_POLICY.readSpacingMs;
}

/** Counts a tick, and says whether the run is read on it. */
function takesTick(run: FollowedRun): boolean {
  run.ticks += 1;
  if (run.ticks < run.retryAtTick || isJustRead(run)) return false;
  if (run.ticks === 1 && run.isNew && run.hasTold) return false;
  return !skipsTick(run.ticks, run.stream?.open === true, run.parked || run.held);
}
