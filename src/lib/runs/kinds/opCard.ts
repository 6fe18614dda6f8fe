import type { FileOpCard } from './file/fileKind.ts';
import type { ImageOpCard } from './image/imageKind.ts';
import type { MatchOpCard } from './match/matchKind.ts';
import type { PageOpCard } from './page/pageKind.ts';
import type { QuestionOpCard } from './question/questionKind.ts';
import type { ShellOpCard } from './shell/shellKind.ts';
import type { SiteOpCard } from './site/siteKind.ts';
import type { TodoOpCard } from './todo/todoKind.ts';
import type { TransportCard } from './transport/transportKind.ts';
import type { ToolFacts } from '#lib/bridge/runEvents/toolFacts.ts';

/** A call of a tool, as its card draws it. */
export type OpCard =
  | FileOpCard
  | MatchOpCard
  | ShellOpCard
  | TodoOpCard
  | ImageOpCard
  | TransportCard
  | PageOpCard
  | QuestionOpCard
  | SiteOpCard;

export type OpKind = OpCard['kind'];

/** "action" while the call runs; "trace" when it failed and the agent tries again. */
export type OpStatus = 'action' | 'result' | 'error' | 'trace';

export interface CardBase {
  /** The step, or the call where no step is known. */
  id: string;
  timestamp: number;
  status: OpStatus;
  facts?: ToolFacts;
  errorMessage?: string;
  /** The call was not run. */
  notRun?: boolean;
  /** The person has undone it: where the file that it deleted stands again. */
  broughtBackTo?: string;
}

/** What a finished call reports beside its output. */
export interface ToolResult {
  /** The call was not run; a text says why. */
  notRun?: boolean | string;
  /** "failed" marks a failure. */
  status?: string;
  facts?: ToolFacts;
  /** The first and the last line that it touched. */
  range?: readonly [number, number];
  editHunks?: readonly { startLine?: number; endLine?: number }[];
  gitDiff?: string;
  toolPath?: string;
  /** What the person chose, for a question. */
  answers?: unknown;
}

/** Makes the cards of calls. */
export interface OpCardBuilder {
  /** Null for a tool without a card. */
  opCardOf(
    toolName: string,
    argsJson: string,
    id: string,
    timestamp: number,
    runId?: string,
  ): OpCard | null;
  /** The card with what came of the call. */
  settleOpCard(card: OpCard, output: string, result: ToolResult): OpCard;
}
