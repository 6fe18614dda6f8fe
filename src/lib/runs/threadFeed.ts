import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import { fragmentSchema } from '#lib/bridge/runs/runFrames.ts';
import * as v from 'valibot';
import { eventTimeOf, numberAt, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import { mergeLiveRows } from './feed/mergeLiveRows.ts';
import { feedKeyOf, settleRowAtRunEnd } from './askRow.ts';
import { shareStructure } from './feed/shareStructure.ts';
import type { FeedRow } from './feedRow.ts';
import { segmentIdOf, stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { createStreamAssembler } from './feed/streamAssembler.ts';
import type { FeedContext, FeedRows } from './feedContext.ts';
import { applyRunEvent } from './feed/applyRunEvent.ts';
import { layOutRows } from './feed/layOutRows.ts';
import { newerEvents, storedRows, type StoredHistory } from './storedRows.ts';

/**
 * The feed of one thread: what is stored of it, joined with what its runs tell live. Rows that stay
 * the same are the same records, however often the feed is laid out.
 */
export class ThreadFeed implements FeedRows {
  readonly #context: FeedContext;
  readonly #changed: () => void;
  readonly #assembler = createStreamAssembler();
  /** The step in which each agent writes. */
  readonly #writing = new Map<string, string>();
  /** The keys of everything that the last read held. */
  #stored: ReadonlySet<string> = new Set();
  /** What was heard since, in its order. */
  #heard: HeardRunEvent[] = [];
  /** What this page knows beyond that. */
  #live = new Map<string, FeedRow>();
  #rows = new Map<string, FeedRow>();
  #laidOut: readonly FeedRow[] = [];

  /** Calls `changed` after every change; a page then draws once per frame. */
  constructor(context: FeedContext, changed: () => void = () => {}) {
    this.#context = context;
    this.#changed = changed;
  }

  /** Takes what was read of the thread; live rows stay until something stored covers them. */
  read({ messages, events }: StoredHistory): void {
    // An answer may be older than what was heard; and what was heard may lack what came before it.
    this.#heard = newerEvents(this.#heard, events);
    const stored = storedRows({ messages, events: [...events, ...this.#heard] }, this.#context);
    this.#rows = mergeLiveRows(stored, this.#live, this.#stored);
    this.#live = new Map([...this.#live].filter(([key, row]) => this.#rows.get(key) === row));
    this.#stored = new Set(stored.keys());
    this.#changed();
  }

  /** Takes an event of one of the thread's runs as it happens. */
  hear(event: HeardRunEvent): void {
    if (event.eventType === 'channel.stream_delta') {
      const { success, output } = v.safeParse(fragmentSchema, event.payload);
      if (!success) return;
      this.#writing.set(output.agentId, output.stepId);
      this.#assembler.fragment(this, output);
    } else {
      this.#heard.push(event);
      applyRunEvent(this, event, this.#context);
      if (event.eventType === 'step.update') this.#moveOn(event);
      if (event.eventType === 'planner.final_sent_back') this.#takeBack(event);
    }
  }

  /** Settles everything of a run that has ended. */
  endRun(runId: string): void {
    this.#writing.delete(runId);
    this.#assembler.runEnded(this, runId);
    for (const row of this.all()) {
      const settled = row.runId === runId ? settleRowAtRunEnd(row) : row;
      if (settled !== row) this.upsert(settled);
    }
  }

  /** The rows in feed order; `relaunched` are failed runs that were started again. */
  layOut(relaunched: ReadonlySet<string> = new Set()): readonly FeedRow[] {
    const rows = layOutRows(this.all(), relaunched, this.#context.wording);
    this.#laidOut = shareStructure(this.#laidOut, rows);
    return this.#laidOut;
  }

  /** The events that the last read did not hold yet. */
  get heard(): readonly HeardRunEvent[] {
    return this.#heard;
  }

  get(feedKey: string): FeedRow | undefined {
    return this.#rows.get(feedKey);
  }

  upsert(row: FeedRow): void {
    const feedKey = feedKeyOf(row);
    const keyed = row.feedKey === undefined ? { ...row, feedKey } : row;
    this.#live.set(feedKey, keyed);
    this.#rows.set(feedKey, keyed);
    this.#changed();
  }

  remove(feedKey: string): void {
    this.#live.delete(feedKey);
    if (this.#rows.delete(feedKey)) this.#changed();
  }

  all(): Iterable<FeedRow> {
    return [...this.#rows.values()];
  }

  /** Closes the texts that an agent leaves behind when it goes on to something else. */
  #moveOn(event: HeardRunEvent): void {
    const payload = payloadOf(event);
    const stepId = textAt(payload, 'stepId');
    const agentId = event.agentId ?? event.runId;
    if (stepId === undefined || agentId === undefined) return;
    const at = numberAt(payload, 'completedAt') ?? eventTimeOf(event) ?? Date.now();
    const written = this.#writing.get(agentId);
    if (stepStateOf(textAt(payload, 'status')) !== 'running') {
      this.#assembler.stepEnded(this, agentId, stepId, at);
    } else if (written !== undefined && written !== stepId) {
      this.#assembler.stepEnded(this, agentId, written, at);
    } else if (textAt(payload, 'toolName') !== undefined) {
      this.#assembler.callBegan(this, stepId, at);
    }
  }

  /** An answer that did not hold is written again, and what was wrong with it goes. */
  #takeBack(event: HeardRunEvent): void {
    const payload = payloadOf(event);
    const stepId = textAt(payload, 'stepId');
    const agentId = event.agentId ?? event.runId;
    if (stepId === undefined || agentId === undefined) return;
    const segmentId = segmentIdOf(stepId, numberAt(payload, 'segment'), stepId);
    this.#assembler.retracted(this, agentId, segmentId, numberAt(payload, 'keep') ?? 0);
  }
}
