import type { RiskOperation } from '#lib/bridge/interrupts/operations.ts';
import type { CallingRun, Reach } from './tool.ts';

/** A call about which the person would be asked now. */
export interface JudgedCall {
  run: CallingRun;
  toolName: string;
  args: Readonly<Record<string, unknown>>;
  reach: Reach;
  /** What the question would warn of, such as a loss. */
  risk: RiskOperation | undefined;
}

/** Whether the call may pass, or the person is asked after all. */
export type Judgement = 'pass' | 'ask';
