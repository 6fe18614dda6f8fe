import { writable, type Readable } from 'svelte/store';
import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { serverClock } from '#lib/bridge/live/hub.ts';

/** Something that an agent told. */
export interface AgentLogEntry extends HeardRunEvent {
  agentId: string;
  /** "L1", "L2", "L3", "exception" or "info". */
  level: string;
  /** In epoch milliseconds. */
  timestamp: number;
  message?: string;
  traceId?: string;
}

export type AgentLog = ReadonlyMap<string, readonly AgentLogEntry[]>;

/** So many entries are kept of each agent. */
export const AGENT_LOG_CAP = 1000;

const log = writable<AgentLog>(new Map());

/** What each agent told, as it came. */
export const eventMap: Readable<AgentLog> = log;

let leave: (() => void) | undefined;
let heard: AgentLogEntry[] = [];
let frame: number | undefined;

export function watchAgentEvents(): void {
  if (!hasBridge() || leave) return;
  leave = getBridge().on('agent:event', ({ agentId, event }) => {
    if (isTextFragment(event)) return;
    heard.push(logEntry(agentId, event, serverClock.now(Date.now())));
    // A page out of sight has no frames.
    if (heard.length >= AGENT_LOG_CAP) publish();
    else frame ??= requestAnimationFrame(publish);
  });
}

export function unwatchAgentEvents(): void {
  leave?.();
  leave = undefined;
}

const FRAGMENTS = new Set(['channel.stream_delta', 'report.text_appended']);

/** A piece of a text that is being written: hundreds of them would push everything else out. */
export function isTextFragment({ eventType }: HeardRunEvent): boolean {
  return FRAGMENTS.has(eventType);
}

/** An event with all that the log needs; `arrival` is its time when it names none. */
export function logEntry(agentId: string, event: HeardRunEvent, arrival: number): AgentLogEntry {
  const own: HeardRunEvent & Partial<AgentLogEntry> = event;
  const message = own.message ?? own.text;
  return {
    ...own,
    agentId: own.agentId ?? agentId,
    level: own.level ?? 'info',
    eventType: own.eventType ?? 'unknown',
    timestamp: own.timestamp ?? (Date.parse(own.createdAt ?? '') || arrival),
    ...(message && { message }),
  };
}

/** The log with newer entries, and without what is too old by now. */
export function withEntries(known: AgentLog, entries: readonly AgentLogEntry[]): AgentLog {
  const news = Map.groupBy(entries, ({ agentId }) => agentId);
  const next = new Map(known);
  for (const [agentId, told] of news) {
    next.set(agentId, [...(known.get(agentId) ?? []), ...told].slice(-AGENT_LOG_CAP));
  }
  return next;
}

function publish(): void {
  if (frame !== undefined) cancelAnimationFrame(frame);
  frame = undefined;
  const news = heard;
  heard = [];
  log.update((known) => withEntries(known, news));
}
