import { untrack } from 'svelte';
import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { FailureKind } from '#lib/bridge/failures/failure.ts';
import { serverClock } from '#lib/bridge/live/hub.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { currentLocale, t } from '#lib/core/translate.svelte.ts';
import { opCardBuilder } from '#lib/runs/opCards.ts';
import { DrawnFeed } from '#lib/runs/drawnFeed.svelte.ts';
import type { FeedContext } from '#lib/runs/feedContext.ts';
import { messageRows } from '#lib/runs/messageRows.ts';
import type { FeedView } from '#lib/runs/groupFeedRows.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { runStateOf } from '#lib/runs/runStates.svelte.ts';
import type { RunSide } from '#lib/tasks/taskRunPlace.ts';
import { feedWording } from '#lib/runs/feedWording.ts';
import { withOlderWindow, type HistoryWindow } from '../history/historyWindow.ts';
import { joinOlderWindow } from '../history/joinOlderWindow.ts';
import { createOlderWindowReader } from '../history/olderWindowReader.ts';
import { DEFAULT_TURNS, readThreadWindow } from '../history/readThreadWindow.ts';
import type { RefreshRefusal } from '../refresh/refreshScheduler.ts';
import { clientSayId, readSayOf, type PendingSay } from '../says/pendingSays.ts';
import { WaitingSays } from '../says/waitingSays.svelte.ts';
import { takePreparedWindow } from './preparedWindow.ts';
import type { ReadingPlace } from './readingPlace.ts';
import { relaunchedRunsOf } from './relaunchedRuns.ts';
import { unansweredQuestion } from './unansweredQuestion.ts';
import { usedMemories } from './usedMemories.svelte.ts';

/** After a long absence so many windows are read to meet what is shown; then the newest stands alone. */
const MOST_WINDOWS_MISSED = 20;

const MOST_TURNS_BACK = 50;

/** The phases in which an agent may write; one that was asked to stop first ends its sentence. */
const WRITING: ReadonlySet<string> = new Set(['running', 'stopping']);

/** The kinds of rows that may stand on this page alone. */
const UNSTORED: ReadonlySet<string> = new Set(['stream', 'reasoning', 'user', 'schedulecard']);

const GONE: ReadonlySet<string> = new Set(['not_found', 'forbidden', 'gone']);

const EMPTY_VIEW: FeedView = {
  liveRuns: new Set(),
  relaunchedRuns: new Set(),
  chosenVariants: new Map(),
  hasOlder: false,
};

/**
 * A conversation as this page knows it. It lives as long as the page, so that whoever comes back to it
 * finds it as it was.
 */
export class OpenThread {
  readonly id: string;
  readonly says = new WaitingSays();
  /** The person has to sign in again before anything can be sent. */
  signInAgain = $state(false);
  /** The person has just begun it, on the start page: even the first answer is news. */
  begunHere = $state(false);
  /** The ids of messages that this page has sent, until it hears that they are stored. */
  readonly sent = new Set<string>();
  /** Where the person read when they went elsewhere; without it, at the newest end. */
  leftAt: ReadingPlace | undefined;
  /** Something may have changed while another thread was in view. */
  stale = false;
  /** Settles when the runs that go on are known; new ones are told from then on. */
  runsFound: Promise<void> | undefined;

  #drawn: DrawnFeed;
  #locale: string;
  #context: FeedContext;
  #view = EMPTY_VIEW;
  #window = $state.raw<HistoryWindow | null>(null);
  #seams = $state.raw<readonly number[]>([]);
  #failure = $state.raw<FailureKind | null>(null);
  #runs = $state.raw<readonly string[]>([]);
  #refusal: RefreshRefusal | null = null;
  #reading = false;
  #readingOlder = $state(false);
  readonly #read = coalesce(() => this.#readNewest());

  readonly #older = createOlderWindowReader({
    window: () => this.#window?.older,
    reading: () => this.#reading || this.#readingOlder,
    setReading: (_, reading) => (this.#readingOlder = reading),
    read: (threadId, cursor) => readThreadWindow(threadId, this.#turnsBack(), cursor),
    join: (_, _2, older) => {
      if (this.#window) this.#show(withOlderWindow(this.#window, older));
    },
  });

  constructor(id: string) {
    this.id = id;
    this.#locale = currentLocale();
    this.#context = contextOf(id);
    this.#drawn = $state.raw(new DrawnFeed(this.#context, this.#view));
  }

  /** What the page draws of it. */
  get drawn(): DrawnFeed {
    return this.#drawn;
  }

  /** Null until the thread has been read once. */
  get window(): HistoryWindow | null {
    return this.#window;
  }

  /** When each part began that was read at once, the oldest first. */
  get seams(): readonly number[] {
    return this.#seams;
  }

  /** Why the last read failed. */
  get failure(): FailureKind | null {
    return this.#failure;
  }

  /** There is no such thread, or it is somebody else's. */
  get isGone(): boolean {
    return GONE.has(this.#failure ?? '') && this.#window === null;
  }

  /** The newest of the runs that go on. */
  get activeRun(): string | undefined {
    return this.#runs.at(-1);
  }

  /** An agent writes: what is stored lags behind what the page has heard. */
  get isWriting(): boolean {
    return this.#runs.some((runId) => WRITING.has(runStateOf(runId)?.phase ?? ''));
  }

  get readingOlder(): boolean {
    return this.#readingOlder;
  }

  /** Rows are written in one language; in another, the same history is told anew. */
  speak(locale: string): void {
    if (locale === this.#locale) return;
    this.#locale = locale;
    const before = untrack(() => this.#drawn);
    this.#context = contextOf(this.id);
    const drawn = new DrawnFeed(this.#context, this.#view);
    for (const row of before.feed.all()) {
      // What is being written or sent is in nobody's language but its own, and stored nowhere yet.
      if (UNSTORED.has(row.kind)) drawn.feed.upsert(row);
    }
    for (const event of before.feed.heard) drawn.feed.hear(event);
    before.dispose();
    this.#drawn = drawn;
    const window = untrack(() => this.#window);
    if (window) drawn.feed.read(window);
    drawn.draw();
  }

  /**
   * Reads the newest turns, and joins them with what is shown. However many ask, one read is under way
   * and one follows, so that each gets what was stored when they asked.
   */
  async rebuildThread(): Promise<RefreshRefusal | null> {
    await this.#read();
    return this.#refusal;
  }

  /** The person is near the start of what is shown. */
  readOlderWindow(): void {
    this.#older.wish(this.id);
  }

  hear(event: HeardRunEvent): void {
    const read = readSayOf(event);
    if (!read) return this.#drawn.feed.hear(event);
    this.says.remove(read.messageId);
    this.says.remove(clientSayId(read.messageId));
    this.showMessage(read);
  }

  /** The words are with the agent, which may have read them before the answer to their sending was here. */
  addSay(say: PendingSay): void {
    if (!this.#shows(say.messageId)) this.says.add(say);
  }

  /** A run goes on in the thread. */
  beginRun(runId: string): void {
    if (this.#runs.includes(runId)) return;
    this.#runs = [...this.#runs, runId];
    this.#look({ liveRuns: new Set(this.#runs) });
  }

  endRun(runId: string): void {
    this.#drawn.feed.endRun(runId);
    this.#runs = this.#runs.filter((id) => id !== runId);
    this.#look({ liveRuns: new Set(this.#runs) });
  }

  /** Shows words of the person before the service has them; gives how to take them back. */
  showTurn(content: string, attachments: readonly MessageAttachment[]): () => void {
    const id = crypto.randomUUID();
    const { feed } = this.drawn;
    const sent = attachments.length > 0 && { attachments };
    feed.upsert({ kind: 'user', id, timestamp: this.#newest(), content, pending: true, ...sent });
    return () => feed.remove(`msg:${id}`);
  }

  /** Shows the card on which a scheduled task is written; one that stands there already comes to the end. */
  showScheduleCard(threadAt: RunSide): void {
    const { id } = this;
    const timestamp = this.#newest();
    this.drawn.feed.upsert({ kind: 'schedulecard', id, timestamp, threadId: id, threadAt });
  }

  showMessage(message: ThreadMessage): void {
    for (const row of messageRows(message, this.#context)) this.#drawn.feed.upsert(row);
  }

  /** Reads whether a message has arrived, when no answer said so. */
  async holds(messageId: string): Promise<boolean> {
    await this.rebuildThread();
    return this.#window?.messages.some((message) => message.messageId === messageId) ?? false;
  }

  /** Shows another answer to the same question. */
  pickAnswer(group: string, place: number): void {
    this.#look({ chosenVariants: new Map(this.#view.chosenVariants).set(group, place) });
  }

  /** What the person asked last, when nobody works on it and nobody has answered. */
  get unanswered(): ThreadMessage | undefined {
    return this.#window && this.#runs.length === 0 ? unansweredQuestion(this.#window) : undefined;
  }

  /** The words to which a run was the answer. */
  questionOf(runId: string) {
    return this.#window?.messages.find(
      (message) => message.role === 'user' && message.runId === runId && !message.said,
    );
  }

  /** The time of what comes now: the clock may have been set back, and what is new stands at the end. */
  #newest(): number {
    const times = Array.from(this.drawn.feed.all(), (row) => row.timestamp);
    return times.reduce((one, other) => Math.max(one, other), serverClock.now(Date.now()));
  }

  #shows(messageId: string): boolean {
    return this.#drawn.feed.get(`msg:${messageId}`) !== undefined;
  }

  async #readNewest(): Promise<void> {
    this.#reading = true;
    const saidBefore = this.says.all;
    const prepared = takePreparedWindow(this.id);
    // What is here already is drawn with the page, and not after it.
    const isHere = prepared && !(prepared instanceof Promise);
    const fresh = isHere ? prepared : await this.#readUntilShown(prepared);
    this.#reading = false;
    const { failure, eventsFailure, retryAfterMs } = fresh;
    const kind = failure ?? eventsFailure;
    this.#refusal = kind && { kind, retryAfterMs };
    this.#failure = failure;
    if (failure === null) {
      this.says.join(fresh.messages, saidBefore, (id) => this.#shows(id));
      this.#show(joinOlderWindow(fresh, this.#window));
    } else console.warn(`[chat] thread ${this.id}: rebuild failed — ${failure}`);
    this.#older.retry(this.id);
  }

  /** After an absence the newest turns may lie far from what is shown; those between are read as well. */
  async #readUntilShown(prepared?: Promise<HistoryWindow>): Promise<HistoryWindow> {
    const shownUntil = this.#window?.messages[0]?.createdAt;
    let fresh = await (prepared ?? readThreadWindow(this.id));
    for (let windows = 1; windows < MOST_WINDOWS_MISSED; windows += 1) {
      const from = fresh.messages.at(-1)?.createdAt;
      if (!fresh.older || !shownUntil || !from || from <= shownUntil) break;
      const older = await readThreadWindow(this.id, DEFAULT_TURNS, fresh.older);
      if (older.failure !== null) break;
      fresh = withOlderWindow(fresh, older);
    }
    return fresh;
  }

  /** Whoever has looked back for long is on the way to something that lies further back. */
  #turnsBack(): number {
    return Math.min(Math.max(this.#window?.turns ?? 0, DEFAULT_TURNS), MOST_TURNS_BACK);
  }

  #show(window: HistoryWindow): void {
    this.#window = window;
    const oldest = window.messages.at(-1);
    const from = oldest ? messageTimeOf(oldest) : 0;
    this.#seams = [from, ...this.#seams.filter((seam) => seam > from)];
    this.#drawn.feed.read(window);
    this.#look({
      hasOlder: window.older !== null,
      relaunchedRuns: relaunchedRunsOf(window.messages),
    });
    this.#drawn.draw();
  }

  #look(change: Partial<FeedView>): void {
    this.#view = { ...this.#view, ...change };
    this.#drawn.view = this.#view;
  }
}

function contextOf(threadId: string): FeedContext {
  return {
    threadId,
    wording: feedWording(t, currentLocale(), pageZone),
    cards: opCardBuilder(t),
    memories: usedMemories,
    artifactTitles: new Map(),
  };
}
