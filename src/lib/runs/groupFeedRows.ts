import type { PushedFile } from '#lib/bridge/wire/workspaceFiles.ts';
import { searchPlaces, type SearchPlace } from './kinds/webcrawl/webCrawlKind.ts';
import {
  chipsToldByRows,
  foldedChips,
  holdChipsInAnswers,
  type HeldChips,
} from './kinds/chip/chipPlaces.ts';
import { feedKeyOf, isAgentSpeaking, isHiddenRow } from './askRow.ts';
import type { FeedRow } from './feedRow.ts';
import { isOpRow } from './kinds/call.ts';
import { answerVariants, type AnswerVariants } from './kinds/assistant/answerVariants.ts';
import { bursts, stretchBursts, type Bursts } from './folding/bursts.ts';
import { foldNotRunCalls } from './folding/notRunCalls.ts';
import { pushedFiles } from './kinds/pushed/pushedKind.ts';
import { siteCards, type SiteCards } from './kinds/site/siteKind.ts';
import { isAgentGroup, splitStepGroups, type AgentGroup } from './kinds/subagents/subagentsKind.ts';
import { thinkingRuns, type ThinkingRuns } from './folding/thinking.ts';
import { todoLists, type TodoLists } from './kinds/todo/todoKind.ts';
import { toolRuns, type ToolRuns } from './folding/toolRuns.ts';

/** What a feed is grouped by, beside its rows. */
export interface FeedView {
  /** The runs that are going on. */
  liveRuns: ReadonlySet<string>;
  /** Failed runs that were started again: nothing is said of their failure. */
  relaunchedRuns: ReadonlySet<string>;
  /** The answers that the person chose, by their group. */
  chosenVariants: ReadonlyMap<string, number>;
  /** Older rows exist than those that are shown. */
  hasOlder: boolean;
}

/** Which rows of a feed are drawn together, and which not at all. */
export interface FeedGroups {
  /** The keys of the rows that are not drawn. */
  hidden: ReadonlySet<string>;
  toolRuns: ToolRuns;
  sites: SiteCards;
  bursts: Bursts;
  thinking: ThinkingRuns;
  chips: HeldChips;
  /** What each run gave to the conversation. */
  files: ReadonlyMap<string, readonly PushedFile[]>;
  variants: AnswerVariants;
  agents: ReadonlyMap<string, readonly AgentGroup[]>;
  searches: ReadonlyMap<string, SearchPlace>;
  lists: TodoLists;
  /** The keys of each run's newest call with a card. */
  latestOps: ReadonlySet<string>;
  /** The burst whose beginning lies before the rows. */
  cutBurst: string | undefined;
}

export function groupFeedRows(rows: readonly FeedRow[], view: FeedView): FeedGroups {
  const toldChips = chipsToldByRows(rows, view.liveRuns);
  const chipRows = rows.filter((row) => row.kind === 'chip').filter(({ id }) => !toldChips.has(id));
  const chips = holdChipsInAnswers(
    chipRows,
    rows.filter((row) => row.kind === 'assistant' || row.kind === 'stream'),
  );
  const variants = answerVariants(rows, view.chosenVariants);
  const sites = siteCards(rows);
  const agents = splitStepGroups(rows.filter(isAgentGroup), stepsOf(rows)).insideStep;
  const looseChips = foldedChips(chipRows, runsOf(chipRows, chips.held));
  const lists = todoLists(rows, view.hasOlder);
  const hidden = new Set([...foldNotRunCalls(rows), ...sites.folded]);
  for (const row of rows) {
    const isAway =
      isHiddenRow(row) ||
      variants.hidden.has(row.id) ||
      (row.kind === 'chip' &&
        (chips.held.has(row.id) || looseChips.has(row.id) || toldChips.has(row.id))) ||
      (isAgentGroup(row) && agents.has(row.parentStepId));
    if (isAway) hidden.add(feedKeyOf(row));
  }

  const passedOver = updatesBeforeWords(rows, lists);
  const work = rows.filter((row) => !hidden.has(feedKeyOf(row)) && !passedOver.has(feedKeyOf(row)));
  for (const key of lists.updates) hidden.add(key);
  const shown = work.filter((row) => !hidden.has(feedKeyOf(row)));
  const thinking = thinkingRuns(shown);
  const steps = bursts(work, {
    eligible: (row) => !isAgentGroup(row) || !agents.has(row.parentStepId),
    // Agents at work, and the parts of a step, are not hidden behind a count.
    breaks: (row) =>
      row.kind === 'flow' && (agents.has(row.stepId ?? '') || Boolean(row.subSteps?.length)),
    openAtEnd: view.liveRuns.size > 0,
  });
  const blocks = stretchBursts(steps, shown, (row) => thinking.runs.has(feedKeyOf(row)));
  return {
    hidden,
    toolRuns: toolRuns(work),
    sites,
    bursts: blocks,
    thinking,
    chips,
    files: pushedFiles(rows),
    variants,
    agents,
    lists,
    searches: searchPlaces(
      rows.flatMap((row) =>
        row.kind === 'webcrawl' && row.card
          ? { key: row.card.key, card: row.card, runId: row.runId }
          : [],
      ),
    ),
    latestOps: latestOpsOf(shown),
    cutBurst: view.hasOlder ? cutBurstOf(shown, blocks) : undefined,
  };
}

function stepsOf(rows: readonly FeedRow[]): ReadonlySet<string> {
  return new Set(rows.flatMap((row) => (row.kind === 'flow' && row.stepId) || []));
}

function runsOf(rows: readonly FeedRow[], ids: ReadonlySet<string>): ReadonlySet<string> {
  return new Set(rows.flatMap(({ id, runId }) => (runId && ids.has(id) ? runId : [])));
}

/**
 * While an agent works, each thing that it has done is a line: what it notes in its list ends the steps
 * before. Once it speaks, everything that led to its words is one.
 */
function updatesBeforeWords(rows: readonly FeedRow[], { updates }: TodoLists): ReadonlySet<string> {
  const spoke = new Set<string>();
  const passedOver = new Set<string>();
  for (const row of updates.size > 0 ? rows.toReversed() : []) {
    if (!row.runId) continue;
    if (isAgentSpeaking(row)) spoke.add(row.runId);
    else if (spoke.has(row.runId) && updates.has(feedKeyOf(row))) passedOver.add(feedKeyOf(row));
  }
  return passedOver;
}

function latestOpsOf(rows: readonly FeedRow[]): ReadonlySet<string> {
  const latest = new Map<string, string>();
  for (const row of rows) if (isOpRow(row) && row.runId) latest.set(row.runId, feedKeyOf(row));
  return new Set(latest.values());
}

/** A window of the history begins in the middle of a run when no question stands before its steps. */
function cutBurstOf(rows: readonly FeedRow[], { bursts: found }: Bursts): string | undefined {
  for (const row of rows) {
    if (row.kind === 'user') return undefined;
    const key = feedKeyOf(row);
    if (found.has(key)) return key;
  }
  return undefined;
}
