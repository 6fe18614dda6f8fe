import * as v from 'valibot';
import type { RunEventType } from '#lib/bridge/runs/runEventTypes.ts';
import type { Locale } from '#lib/core/texts/locale.ts';
import type { Service } from '../common/service.ts';

/** A call under way. */
export interface ToolCall {
  service: Service;
  run: CallingRun;
  stepId: string;
}

/** The run whose agent makes the call. It works on the files of its thread. */
export interface CallingRun {
  id: string;
  accountId: string;
  threadId: string;
  /** The language of the person. */
  locale: Locale;
}

/** An event that a tool tells beside its outcome. */
export interface ToldEvent {
  type: RunEventType;
  payload: Record<string, unknown>;
}

/** What came of a call. */
export type ToolResult =
  | {
      ok: true;
      /** What the agent gets to read. */
      output: string;
      /** In numbers and names, for the line in the conversation. */
      facts?: Record<string, unknown>;
      /** The change of a file, as hunks that each begin with "@@". */
      gitDiff?: string;
      tells?: readonly ToldEvent[];
    }
  | { ok: false; output: string; runErrorKind?: string; tells?: readonly ToldEvent[] };

export interface Tool {
  /** What there is to tell when a call begins. */
  begins(call: ToolCall, args: unknown): readonly ToldEvent[];
  /** Does the work; what it stores belongs to the transaction that tells of it. */
  act(call: ToolCall, args: unknown): ToolResult;
}

/** Declares a tool with the arguments that it takes. */
export function tool<Args>(
  args: v.GenericSchema<unknown, Args>,
  act: (call: ToolCall, args: Args) => ToolResult,
  begins: (call: ToolCall, args: Args) => readonly ToldEvent[] = () => [],
): Tool {
  return {
    begins: (call, given) => begins(call, v.parse(args, given)),
    act: (call, given) => act(call, v.parse(args, given)),
  };
}
