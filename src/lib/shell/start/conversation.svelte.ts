import { SvelteMap, SvelteSet } from 'svelte/reactivity';
import type { HeardRunEvent, Interrupt } from '#lib/bridge/access/bridgeEvents.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import { isActiveRunStatus } from '#lib/bridge/wire/runStatus.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import { entryOfEvent, entryOfMessage, type Entry } from './entries.ts';

const opened = new Map<string, Conversation>();

/** The conversation of a thread; it goes on listening for as long as the page lives. */
export function conversationOf(threadId: string): Conversation {
  const conversation = opened.get(threadId) ?? new Conversation(threadId);
  opened.set(threadId, conversation);
  return conversation;
}

/** A thread's messages with what its agents do, kept up to date. */
export class Conversation {
  readonly threadId: string;
  readonly #entries = new SvelteMap<string, Entry>();
  readonly #active = new SvelteSet<string>();
  readonly #runs = new Set<string>();

  /** The question that a run waits on. */
  question = $state.raw<Interrupt | null>(null);
  failed = $state(false);
  /** Reads what is stored; entries that are being written stay as they are. */
  readonly refresh = coalesce(() => this.#read());

  constructor(threadId: string) {
    this.threadId = threadId;
    const bridge = getBridge();
    bridge.on('agent:event', ({ runId, event }) => this.#hear(runId, event));
    bridge.on('agent:interrupt', (question) => {
      if (this.#runs.has(question.runId)) this.question = question;
    });
    bridge.on('agent:done', ({ runId }) => {
      if (this.#active.delete(runId)) void this.refresh();
    });
    bridge.on('thread:run', ({ threadId, runId }) => {
      if (threadId === this.threadId) this.#follow(runId);
    });
    bridge.on('thread:changed', ({ threadId }) => {
      if (threadId === this.threadId) void this.refresh();
    });
    onLive(['live.ready', 'resync'], (event) => {
      if (event.type === 'resync' || isReconnectReady(event)) void this.refresh();
    });
    void this.refresh();
  }

  get entries(): Entry[] {
    return [...this.#entries.values()].toSorted((a, b) => a.at - b.at);
  }

  get working(): boolean {
    return this.#active.size > 0;
  }

  async start(objective: string): Promise<void> {
    const { threadId } = this;
    const locale = currentLocale();
    this.#follow(await getBridge().invoke('agent:start', { objective, threadId, locale }));
    await this.refresh();
  }

  async answer(inputValue: string): Promise<void> {
    if (!this.question) return;
    const { agentId, interruptId } = this.question;
    await getBridge().invoke('agent:resolve', { agentId, response: { interruptId, inputValue } });
  }

  async stop(): Promise<void> {
    const stops = [...this.#active].map((agentId) => getBridge().invoke('agent:stop', { agentId }));
    await Promise.all(stops);
  }

  #follow(runId: string): void {
    this.#runs.add(runId);
    this.#active.add(runId);
  }

  #hear(runId: string, event: HeardRunEvent): void {
    if (!this.#runs.has(runId)) return;
    if (event.eventType === 'interrupt.closed' && event.interruptId === this.question?.interruptId)
      this.question = null;
    const entry = entryOfEvent(event, (key) => this.#entries.get(key));
    if (entry) this.#entries.set(entry.key, entry);
  }

  async #read(): Promise<void> {
    const { threadId } = this;
    const bridge = getBridge();
    try {
      const [runs, messages, events] = await Promise.all([
        bridge.invoke('thread:runs', { threadId, limit: 20 }),
        bridge.invoke('thread:messages', { threadId, limit: 100 }),
        bridge.invoke('thread:events', { threadId, limit: 200 }),
      ]);
      for (const run of runs) {
        const isNew = !this.#runs.has(run.id);
        this.#runs.add(run.id);
        if (!isActiveRunStatus(run.status)) this.#active.delete(run.id);
        else if (isNew) {
          this.#follow(run.id);
          void bridge.invoke('agent:attach', { runId: run.id });
        }
      }
      for (const event of events.rows) this.#hear(event.runId ?? '', event);
      for (const entry of messages.rows.map(entryOfMessage)) this.#entries.set(entry.key, entry);
      this.failed = false;
    } catch {
      // The next live event, or the stream's return, reads again; the page says that it waits.
      this.failed = true;
    }
  }
}
