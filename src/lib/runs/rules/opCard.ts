import type { FileOp } from '@dovrane/ui';
import type { ToolFacts } from './toolFacts.ts';

/** A call of a tool, as its card draws it. The builders in `runs/cards` make and settle them. */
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

interface CardBase {
  /** The step, or the call where no step is known. */
  id: string;
  timestamp: number;
  status: OpStatus;
  facts?: ToolFacts;
  errorMessage?: string;
  /** The call was not run. */
  notRun?: boolean;
}

export interface FileOpCard extends CardBase {
  kind: 'fileop';
  action: FileOp;
  path: string;
  srcPath?: string;
  targetLine?: number;
  targetLineEnd?: number;
  lines?: number;
  preview?: string;
  additionalLines?: number;
  edits?: readonly EditHunk[];
  /** Why the failed call is not the last word. */
  pendingHint?: string;
}

/** One place of an edited file; lines count from 1 and are those before the change. */
export interface EditHunk {
  /** The first lines of what was removed, and of what was added. */
  findLines: readonly string[];
  replaceLines: readonly string[];
  /** How many lines the previews leave out. */
  findExtraLines?: number;
  replaceExtraLines?: number;
  findFull: string;
  replaceFull: string;
  deletion: boolean;
  startLine?: number;
  endLine?: number;
  mode?: 'find' | 'range';
}

export interface MatchOpCard extends CardBase {
  kind: 'matchop';
  action: 'grep' | 'glob' | 'ls';
  scope: string;
  regex?: string;
  keywords?: string;
  pattern?: string;
  caseSensitive?: boolean;
  outputMode?: 'files_only' | 'content';
  fileTypes?: string;
  hits: readonly MatchHit[];
  totalHits?: number;
}

export interface MatchHit {
  path: string;
  line?: number;
  snippet?: string;
}

export interface ShellOpCard extends CardBase {
  kind: 'shellop';
  action: 'exec' | 'view' | 'wait' | 'send' | 'kill';
  session: string;
  command?: string;
  input?: string;
  output?: string;
  failed?: boolean;
}

export interface TodoOpCard extends CardBase {
  kind: 'todoop';
  runId?: string | null;
  items: readonly TodoItem[];
}

export interface TodoItem {
  content: string;
  activeForm?: string;
  status: 'pending' | 'in_progress' | 'completed';
}

export interface ImageOpCard extends CardBase {
  kind: 'imageop';
  action: 'generate';
  subject: string;
  prompt: string;
  size?: string;
  model?: string;
  path?: string;
  pendingHint?: string;
}

type VerbState = 'running' | 'done' | 'error';

/** A question to a timetable. */
export interface TransportCard extends CardBase {
  kind: 'transport';
  /** "stop-search" or "departures". */
  subKind: string;
  /** What was searched for, or the stop. */
  query?: string;
  verbState: VerbState;
  data?: unknown;
  page?: OpPage;
}

/** Something done on a page of a browser. */
export interface PageOpCard extends CardBase {
  kind: 'pageop';
  verbState: VerbState;
  said: PageActionSaid;
  page?: OpPage;
}

export interface OpPage {
  url: string;
  title?: string;
}

export interface PageActionSaid {
  /** Names the text `chat.pageAction.<key>`. */
  key: string;
  object: string | null;
  /** The object is a text of the page, and stands in quotes. */
  quoted: boolean;
  meta: { key: string; n: number } | null;
}

export interface QuestionOpCard extends CardBase {
  kind: 'questionop';
  questions: readonly string[];
  answers?: unknown;
}

export interface SiteOpCard extends CardBase {
  kind: 'site';
  runId?: string | null;
  /** Null while it is not known yet. */
  siteId: string | null;
  built?: SiteBuild;
}

export interface SiteBuild {
  slug?: string;
  status?: string;
  deploymentId?: string;
  href?: string;
  reason?: string;
  details?: readonly string[];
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

/** Makes the cards of calls; `runs/cards` does. */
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
