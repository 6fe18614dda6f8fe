import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { afterTime, type Timer } from './editorGates.ts';

/** A run that is older, or a room that was silent for longer, holds nobody up. */
const RUN_WINDOW_MS = 10_000;

/** An engine that may note which changes an agent made in one go. Each offers some of these. */
export interface StampingEngine {
  openAgentRun?(now: number, earliest: number, latest: number): number;
  recordAgentRun?(stamp: number, time: string): string;
  closeAgentRun?(stamp: number, time: string): void;
  localCounter?(): number;
}

export function stampsAgentRuns(engine: StampingEngine): boolean {
  return engine.openAgentRun !== undefined || engine.recordAgentRun !== undefined;
}

/** Begins a run; what it answers closes the run again. */
export function openRunStamp(engine: StampingEngine, now = Date.now()): number {
  if (engine.openAgentRun) {
    return engine.openAgentRun(now, now - RUN_WINDOW_MS, now + RUN_WINDOW_MS);
  }
  return engine.localCounter?.() ?? 0;
}

/** The record of the run, for engines that keep one. */
export function closeRunStamp(engine: StampingEngine, stamp: number, time: string): string {
  if (engine.recordAgentRun) return engine.recordAgentRun(stamp, time);
  engine.closeAgentRun?.(stamp, time);
  return '';
}

interface Landing {
  lastPieceAt: number | null;
  now: number;
  roomClosed?: boolean;
}

const openRunsSchema = v.array(v.unknown());
const openRunSchema = v.object({ t: v.pipe(v.number(), v.finite()) });

/** Whether an agent is writing into the room right now; `openRuns` is the engine's list of runs. */
export function holdsLanding(openRuns: string, { lastPieceAt, now, roomClosed }: Landing): boolean {
  if (roomClosed || lastPieceAt === null || now - lastPieceAt >= RUN_WINDOW_MS) return false;
  const runs = v.safeParse(openRunsSchema, jsonIn(openRuns));
  if (!runs.success) return false;
  return runs.output.some(
    (run) =>
      v.is(openRunSchema, run) && now - run.t < RUN_WINDOW_MS && run.t - now <= RUN_WINDOW_MS,
  );
}

export interface LandingHold {
  /** A piece has arrived; whether an editor holds still now. */
  piece(): boolean;
  roomClosed(): void;
  holding(): boolean;
  lastPieceAt(): number | null;
  reset(): void;
}

interface LandingOptions {
  openRuns(): string;
  /** The run has landed: the editor goes on. */
  onRelease(): void;
  after?: Timer;
  now?: () => number;
}

/** Lets an editor hold still while an agent writes. */
export function createLandingHold(options: LandingOptions): LandingHold {
  const { openRuns, onRelease, after = afterTime, now = Date.now } = options;
  let isHolding = false;
  let lastPieceAt: number | null = null;
  let cancel = () => {};

  const lands = () => holdsLanding(openRuns(), { lastPieceAt, now: now() });
  const checkLater = () => {
    cancel();
    cancel = after(RUN_WINDOW_MS, () => (lands() ? checkLater() : release()));
  };
  const release = () => {
    cancel();
    if (!isHolding) return;
    isHolding = false;
    onRelease();
  };

  return {
    piece() {
      lastPieceAt = now();
      isHolding = lands();
      if (isHolding) checkLater();
      else cancel();
      return isHolding;
    },
    roomClosed: release,
    holding: () => isHolding,
    lastPieceAt: () => lastPieceAt,
    reset() {
      cancel();
      isHolding = false;
      lastPieceAt = null;
    },
  };
}

/** An engine that names whoever changes something. */
interface SigningEngine {
  setAuthor(name: string, id: string, kind: string): void;
}

export interface Author {
  name: string;
  id?: string;
  kind?: 'agent';
}

export function applyAuthor(engine: SigningEngine, { name, id = '', kind }: Author): void {
  engine.setAuthor(name, id, kind ?? '');
}

export function mentionListJson(mentions: readonly object[] = []): string {
  return JSON.stringify(mentions);
}
