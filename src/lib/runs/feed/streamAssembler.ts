import type { Fragment } from '#lib/bridge/runs/runFrames.ts';
import { segmentIdOf, stepKey } from '#lib/bridge/runEvents/steps.ts';
import { reasoningRow } from '../kinds/reasoning/reasoningKind.ts';
import { streamRow } from '../kinds/stream/streamKind.ts';
import type { FeedAccessor } from '../feedContext.ts';

/** A fragment whose segment may have begun before anybody listened. */
export type LiveFragment = Omit<Fragment, 'segmentAt'> & { segmentAt?: number };

export interface StreamAssembler {
  fragment(feed: FeedAccessor, fragment: LiveFragment): void;
  /** A tool call began in the step. */
  callBegan(feed: FeedAccessor, stepId: string, at: number): void;
  stepEnded(feed: FeedAccessor, agentId: string, stepId: string, at: number): void;
  /** The agent takes back what it wrote after the first `keep` characters. */
  retracted(feed: FeedAccessor, agentId: string, segmentId: string, keep: number): void;
  /** A run's agent has the run's id. */
  runEnded(feed: FeedAccessor, runId: string): void;
}

/** Puts together the texts that agents are writing, and closes them when the agents go on. */
export function createStreamAssembler(): StreamAssembler {
  /** By agent, the segments of answer text that are being written, with their steps. */
  const openStreams = new Map<string, Map<string, string>>();
  /** By step, the segments of reasoning. */
  const openReasoning = new Map<string, Set<string>>();

  const closeStreams = (
    feed: FeedAccessor,
    agentId: string,
    which: (segmentId: string, stepId: string) => boolean,
  ) => {
    const open = openStreams.get(agentId);
    for (const [segmentId, stepId] of open ?? []) {
      if (!which(segmentId, stepId)) continue;
      open?.delete(segmentId);
      const row = feed.get(`stream:${segmentId}`);
      if (row?.kind === 'stream' && row.streaming) feed.upsert({ ...row, streaming: false });
    }
    if (open?.size === 0) openStreams.delete(agentId);
  };

  const closeReasoning = (feed: FeedAccessor, stepId: string, at: number) => {
    for (const segmentId of openReasoning.get(stepId) ?? []) {
      const row = feed.get(`reasoning:${segmentId}`);
      if (row?.kind !== 'reasoning' || !row.streaming) continue;
      feed.upsert({ ...row, streaming: false, durationMs: Math.max(0, at - row.timestamp) });
    }
    openReasoning.delete(stepId);
  };

  const think = (feed: FeedAccessor, segmentId: string, fragment: LiveFragment) => {
    const { stepId, segment, runId, delta } = fragment;
    const row = feed.get(`reasoning:${segmentId}`);
    if (row?.kind === 'reasoning') {
      const joined = joinDelta(row.text, fragment);
      if (!joined) return;
      feed.upsert({ ...row, ...joined });
    } else {
      const timestamp = fragment.segmentAt ?? stepStartOf(feed, stepId) ?? fragment.at;
      const written = { stepId, segment, timestamp, runId, text: delta };
      const state = { fallbackId: stepId, streaming: true, durable: false };
      feed.upsert(reasoningRow({ ...written, ...state }));
    }
    openReasoning.set(stepId, (openReasoning.get(stepId) ?? new Set()).add(segmentId));
  };

  const write = (feed: FeedAccessor, segmentId: string, fragment: LiveFragment) => {
    const { agentId, stepId, segment, runId, at } = fragment;
    closeReasoning(feed, stepId, at);
    // An agent writes one text at a time.
    closeStreams(feed, agentId, (open) => open !== segmentId);
    const row = feed.get(`stream:${segmentId}`);
    const known = row?.kind === 'stream' ? row : undefined;
    const joined = joinDelta(known?.text, fragment);
    if (!joined) return;
    if (known) feed.upsert({ ...known, ...joined });
    else {
      const timestamp = fragment.segmentAt ?? at;
      const written = { stepId, segment, timestamp, runId, ...joined };
      feed.upsert(streamRow({ ...written, fallbackId: stepId, durable: false }));
    }
    openStreams.set(
      agentId,
      (openStreams.get(agentId) ?? new Map<string, string>()).set(segmentId, stepId),
    );
  };

  return {
    fragment(feed, fragment) {
      const segmentId = segmentIdOf(fragment.stepId, fragment.segment, fragment.stepId);
      if (fragment.kind === 'reasoning') think(feed, segmentId, fragment);
      else write(feed, segmentId, fragment);
    },
    callBegan: closeReasoning,
    stepEnded(feed, agentId, stepId, at) {
      closeStreams(feed, agentId, (_, step) => step === stepId);
      closeReasoning(feed, stepId, at);
    },
    retracted(feed, agentId, segmentId, keep) {
      const row = feed.get(`stream:${segmentId}`);
      // A text that is kept whole is closed like any other, when the agent goes on.
      if (row?.kind === 'stream' && keep > 0 && row.text.length <= keep) return;
      openStreams.get(agentId)?.delete(segmentId);
      if (row?.kind !== 'stream' || row.durable) return;
      if (keep <= 0) feed.remove(`stream:${segmentId}`);
      else feed.upsert({ ...row, text: row.text.slice(0, keep), streaming: false });
    },
    runEnded(feed, runId) {
      closeStreams(feed, runId, () => true);
    },
  };
}

/** A thought belongs to its step, even when it is heard of late. */
function stepStartOf(feed: FeedAccessor, stepId: string): number | undefined {
  const step = feed.get(stepKey(stepId));
  return step?.kind === 'flow' ? (step.startedAt ?? step.timestamp) : undefined;
}

/**
 * Joins a piece to the text so far. Undefined when it changes nothing: it came before, or pieces in
 * front of it are missing, and then the text waits until it is stored.
 */
function joinDelta(
  text: string | undefined,
  { delta, accumulatedLength }: LiveFragment,
): { text: string; streaming: boolean } | undefined {
  const written = text ?? '';
  const from = accumulatedLength - delta.length;
  if (accumulatedLength <= written.length || from > written.length) return undefined;
  return { text: written.slice(0, Math.max(from, 0)) + delta, streaming: true };
}
