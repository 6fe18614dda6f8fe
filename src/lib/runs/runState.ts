import type { SkillPhase } from '#lib/bridge/runEvents/skillPhase.ts';
import type { ToolStalled } from '#lib/bridge/runEvents/toolStalled.ts';
import type { SubStep } from './kinds/flow/flowKind.ts';
import type { TodoItem } from './kinds/todo/todoKind.ts';
import type { RunErrorLine } from './runFailure.ts';
import type { ArtifactWriting } from './artifactWriting.ts';

/** What a page knows of a run that goes on. Times are epoch milliseconds. */
export interface RunState {
  /** The id of the run, too. */
  agentId: string;
  runId: string;
  phase: string;
  /** Set while the run waits for a place; any news of the run ends that. */
  queuedSince?: number;
  /** The server of its model is busy until then; any news of the run ends that, too. */
  waitsUntil?: number;
  hold?: Readonly<Record<string, unknown>> | null;
  stepOrder: string[];
  steps: Map<string, StepProgress>;
  todos: TodoItem[];
  todoSummary?: string;
  /** By step. */
  subSteps: Map<string, readonly SubStep[]>;
  plan?: RunPlan;
  progress?: { phase: string; percent: number };
  thought?: string;
  streamSegments: StreamSegment[];
  /** By step; `writing` is the newest of them. */
  writingSteps?: ReadonlyMap<string, ArtifactWriting>;
  writing?: ArtifactWriting;
  infos: string[];
  errors: RunErrorLine[];
  failureLines: string[];
  result?: { content: string; durationMs?: number };
  endLine?: string;
  startedAt?: number;
}

export interface StepProgress {
  done?: boolean;
  toolName?: string;
  titleKind?: string;
  skillPhase?: SkillPhase & { since: number };
  toolInput?: ToolInput;
  stalled?: ToolStalled & { seenAt: number };
}

/** What an agent is handing to a tool, as it writes it. */
export interface ToolInput {
  tool: string;
  path?: string;
  lines?: number;
  since: number;
  seenAt: number;
  /** Its end has not come yet. */
  open: boolean;
}

export interface StreamSegment {
  stepId: string | null;
  kind: 'text' | 'reasoning';
  streaming: boolean;
}

export interface RunPlan {
  summary?: string;
  nodes: readonly { id: string; title: string; skillId?: string }[];
}

export function newRunState(runId: string): RunState {
  return {
    agentId: runId,
    runId,
    phase: 'running',
    stepOrder: [],
    steps: new Map(),
    todos: [],
    subSteps: new Map(),
    streamSegments: [],
    infos: [],
    errors: [],
    failureLines: [],
  };
}

/**
 * The state after a change, which may write into the collections that it is given. What stays the same
 * keeps its identity, up to the state itself, so that only what differs is drawn again.
 */
export function changedRunState(state: RunState, change: (copy: RunState) => void): RunState {
  const copy: RunState = {
    ...state,
    queuedSince: undefined,
    waitsUntil: undefined,
    stepOrder: [...state.stepOrder],
    steps: new Map(state.steps),
    todos: [...state.todos],
    subSteps: new Map(state.subSteps),
    streamSegments: [...state.streamSegments],
    infos: [...state.infos],
    errors: [...state.errors],
    failureLines: [...state.failureLines],
  };
  change(copy);
  const next: RunState = {
    ...copy,
    stepOrder: keptList(state.stepOrder, copy.stepOrder),
    steps: keptMap(state.steps, copy.steps),
    todos: keptList(state.todos, copy.todos),
    subSteps: keptMap(state.subSteps, copy.subSteps),
    streamSegments: keptList(state.streamSegments, copy.streamSegments),
    infos: keptList(state.infos, copy.infos),
    errors: keptList(state.errors, copy.errors),
    failureLines: keptList(state.failureLines, copy.failureLines),
  };
  return hasSameFields(state, next) ? state : next;
}

function keptList<Item>(old: Item[], now: Item[]): Item[] {
  return old.length === now.length && old.every((item, index) => item === now[index]) ? old : now;
}

function keptMap<Value>(old: Map<string, Value>, now: Map<string, Value>): Map<string, Value> {
  const same = old.size === now.size && [...old].every(([key, value]) => now.get(key) === value);
  return same ? old : now;
}

function hasSameFields<Fields extends object>(old: Fields, now: Fields): boolean {
  for (const name in { ...old, ...now }) if (old[name] !== now[name]) return false;
  return true;
}
