import type { PushedFile } from '#lib/bridge/wire/workspaceFiles.ts';
import type { SearchPlace } from './kinds/webcrawl/webCrawlKind.ts';
import { feedKeyOf } from './askRow.ts';
import type { FeedRow, RowOf } from './feedRow.ts';
import { companionsOf, isRereading, NO_COMPANIONS, type SubStep } from './kinds/flow/flowKind.ts';
import { kindOf } from './kinds/all.ts';
import type { VariantSwitcher } from './kinds/assistant/answerVariants.ts';
import type { Burst } from './folding/bursts.ts';
import type { FeedGroups, FeedView } from './groupFeedRows.ts';
import type { ThinkingItem } from './folding/thinking.ts';
import { stepsToldByCards } from './folding/toldSteps.ts';
import type { ToolRun } from './folding/toolRuns.ts';

/** How a row of the feed is drawn; a feed has one entry for every row, in its order. */
export type DrawEntry = { key: string; msg: FeedRow; switcher?: VariantSwitcher } & Drawing;

type Drawing =
  | { draw: 'none' }
  | { draw: 'rereading' }
  | { draw: 'burst'; burst: Burst; cut: boolean; members: readonly BurstMember[] }
  | { draw: 'toolRun'; toolRun: ToolRun }
  | { draw: 'thinking'; thinking: readonly ThinkingItem[] }
  | { draw: 'row'; extras: RowExtras };

export type BurstMember =
  | { key: string; row: FeedRow; thinking: readonly ThinkingItem[] }
  | { key: string; row: FeedRow; beside: StepCompanions };

/** What is drawn under the line of a step. */
export interface StepCompanions {
  checklist: readonly SubStep[];
  subagents: readonly RowOf<'subagents'>[];
  delegations: readonly RowOf<'delegation'>[];
}

/** What a row is drawn with beside itself; each kind has its own. */
export interface RowExtras {
  beside?: StepCompanions;
  /** The newest call with a card in its run. */
  latestOfRun?: boolean;
  /** What the list of its run holds by now, which began with the row. */
  newestList?: RowOf<'todoop'>;
  /** All calls of the site whose card the row is. */
  siteCalls?: readonly RowOf<'site'>[];
  standalone?: boolean;
  searchPlace?: SearchPlace;
  searchLive?: boolean;
  /** The links that the answer holds. */
  heldChips?: readonly RowOf<'chip'>[];
  /** What the run of the answer gave to the conversation. */
  pushed?: readonly PushedFile[];
}

/** Says of every row how it is drawn. */
export function drawPlan(
  rows: readonly FeedRow[],
  groups: FeedGroups,
  view: Pick<FeedView, 'liveRuns'>,
): DrawEntry[] {
  const byKey = new Map(rows.map((row) => [feedKeyOf(row), row]));
  const told = stepsToldByCards(rows);
  return rows.map((msg) => {
    const key = feedKeyOf(msg);
    const switcher = groups.variants.switchers.get(msg.id);
    const drawing = placeFeedRow(msg, key, byKey, groups, view);
    const isTold =
      told.has(key) && drawing.draw === 'row' && drawing.extras.beside === NO_COMPANIONS;
    return { key, msg, ...(switcher && { switcher }), ...(isTold ? NOT_DRAWN : drawing) };
  });
}

const NOT_DRAWN = { draw: 'none' } as const;

/** The first rule that applies wins. */
function placeFeedRow(
  row: FeedRow,
  key: string,
  byKey: ReadonlyMap<string, FeedRow>,
  groups: FeedGroups,
  view: Pick<FeedView, 'liveRuns'>,
): Drawing {
  const { bursts, memberOf } = groups.bursts;
  if (groups.hidden.has(key) || groups.toolRuns.folded.has(key)) return { draw: 'none' };
  if (isRereading(row)) return { draw: row.live ? 'rereading' : 'none' };
  const burst = bursts.get(key);
  if (burst) {
    const members = burst.members.flatMap((member) => memberOfBurst(member, byKey, groups) ?? []);
    return { draw: 'burst', burst, cut: groups.cutBurst === key, members };
  }
  if (memberOf.has(key)) return { draw: 'none' };
  const toolRun = groups.toolRuns.runs.get(key);
  if (toolRun) return { draw: 'toolRun', toolRun };
  if (groups.thinking.folded.has(key)) return { draw: 'none' };
  const thinking = groups.thinking.runs.get(key);
  if (thinking) return { draw: 'thinking', thinking };
  return { draw: 'row', extras: extrasOf(row, key, groups, view) };
}

function memberOfBurst(
  key: string,
  byKey: ReadonlyMap<string, FeedRow>,
  groups: FeedGroups,
): BurstMember | undefined {
  const row = byKey.get(key);
  const thinking = groups.thinking.runs.get(key);
  if (!row) return undefined;
  return thinking ? { key, row, thinking } : { key, row, beside: companionsOf(row, groups) };
}

function extrasOf(
  row: FeedRow,
  key: string,
  groups: FeedGroups,
  view: Pick<FeedView, 'liveRuns'>,
): RowExtras {
  const alone = groups.latestOps.has(key) ? LATEST : PLAIN;
  return kindOf(row).extras?.(row, groups, view) ?? alone;
}

// What most rows have is one record, which is quickly compared.
const LATEST: RowExtras = { latestOfRun: true };
const PLAIN: RowExtras = {};
