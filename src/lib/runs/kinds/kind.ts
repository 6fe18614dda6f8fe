import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { RowExtras } from '../drawPlan.ts';
import type { FeedGroups, FeedView } from '../groupFeedRows.ts';
import type { ThinkingItem } from '../folding/thinking.ts';
import type { FeedContext, FeedRows } from '../feedContext.ts';
import type { FeedRow } from '../feedRow.ts';

/**
 * What the feed has to know of one kind of row. `all.ts` lists the kinds, `views.ts` how they are
 * drawn, and `askRow.ts` puts the questions. Members are methods, so that one list holds all kinds.
 */
export interface Kind<Row extends FeedRow = FeedRow> {
  /** Words that somebody said, a card that stands apart, or a line of what was done. */
  readonly look: 'words' | 'card' | 'line';
  /** What the row is known by for as long as it lives: live, stored, and after every reload. */
  key(row: Row): string;
  /** What the row tells of is still going on. */
  isRunning(row: Row): boolean;
  /** The row once its run has ended: nothing in it goes on. */
  atRunEnd(row: Row): Row;
  standing(row: Row): Standing;
  /** What makes rows of this kind, and changes them. Kinds that share one record are told once. */
  readonly events: EventReaders;
  /** The part of an agent's thoughts that the row is; most kinds have none. */
  thought?(row: Row): Omit<ThinkingItem, 'key'> | undefined;
  /** What the row is drawn with beside itself, where that is more than the row. */
  extras?(row: Row, groups: FeedGroups, view: Pick<FeedView, 'liveRuns'>): RowExtras;
}

/** How a row stands among its neighbours, which may be drawn as one with it. */
export type Standing =
  /** It has nothing to show. */
  | 'hidden'
  /** It stands between the steps of a group without ending it. */
  | 'between'
  /** It ends every group. */
  | 'apart'
  | StepKind
  | ToolGroup;

/** What a step counts as in a burst. */
export type StepKind = 'read' | 'search' | 'command' | 'step';

/** Calls that say more together than one by one. */
export type ToolGroup = 'timetables' | 'page';

/** By the type of the event. */
export type EventReaders = Readonly<Record<string, ReadEvent>>;

/**
 * Puts what an event tells into the rows of its thread. Everything that it goes by stands in the rows
 * themselves, so that stored events and live ones come to the same feed.
 */
export type ReadEvent = (feed: FeedRows, event: RunEvent, context: FeedContext) => void;
