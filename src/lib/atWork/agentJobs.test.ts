import { get } from 'svelte/store';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BridgeEvents } from '#lib/bridge/access/bridgeEvents.ts';
import type { AgentJob } from '#lib/bridge/channels/runs.ts';
import { activeCount, agents, unwatchAgentJobs, watchAgentJobs } from './agentJobs.ts';

const events = new BridgeEvents();
const figures = { exceptionsCount: 0, l2EventsCount: 0, l3EventsCount: 0 };
const job = (id: string, startedAt: number): AgentJob => ({
  ...figures,
  id,
  name: id,
  status: 'running',
  startedAt,
});

let listed: AgentJob[] = [];
const asked: unknown[] = [];

async function invoke(channel: string, payload: { runId?: string }) {
  if (channel === 'agent:list') return listed;
  asked.push(payload.runId);
  return {};
}

const end = (agentId: string, status: string) =>
  events.emit('agent:done', {
    agentId,
    runId: agentId,
    outcome: { status, producedEffects: [], durationMs: 1 },
  });
const tell = (agentId: string, eventType: string) =>
  events.emit('agent:event', { agentId, runId: agentId, event: { eventType } });
const states = () => get(agents).map(({ id, status }) => `${id} ${status}`);
const settle = () => vi.advanceTimersByTimeAsync(1_000);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('window', { dovrane: { invoke, on: events.on.bind(events) } });
});
afterEach(() => {
  unwatchAgentJobs();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('lists the agents at work, and tells how each ended', async () => {
  listed = [job('old', 1), job('new', 2)];
  watchAgentJobs();
  await settle();
  expect(states()).toEqual(['new running', 'old running']);
  expect(asked).toEqual(['old', 'new']);

  listed = [job('old', 1)];
  end('new', 'killed');
  expect(states()).toEqual(['new killed', 'old running']);
  await settle();
  expect(states()).toEqual(['new killed', 'old running']);
  expect(get(activeCount)).toBe(1);

  listed = [job('old', 1), job('third', 3)];
  tell('old', 'channel.stream_delta');
  await settle();
  expect(states()).toHaveLength(2);
  tell('old', 'step.update');
  await settle();
  expect(states()).toEqual(['third running', 'new killed', 'old running']);
});

it('believes the end of an agent, and not a list that was asked for before', async () => {
  listed = [job('quick', 1)];
  watchAgentJobs();
  end('quick', 'completed');
  await settle();
  expect(states()).toEqual(['quick completed']);
});
