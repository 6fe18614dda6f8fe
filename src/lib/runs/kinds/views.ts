import type { Component } from 'svelte';
import type { RowExtras } from '../drawPlan.ts';
import { lazyView } from '#lib/loading/lazyView.svelte.ts';
import AssistantView from './assistant/AssistantView.svelte';
import type { FeedRow, RowKind, RowOf } from '../feedRow.ts';
import InfoView from './info/InfoView.svelte';
import MemoryView from './memory/MemoryView.svelte';
import FlowView from './flow/FlowView.svelte';
import RunErrorView from './runerror/RunErrorView.svelte';
import AgentLaunchView from './agentlaunch/AgentLaunchView.svelte';
import FileView from './file/FileView.svelte';
import MatchView from './match/MatchView.svelte';
import ShellView from './shell/ShellView.svelte';
import TodoView from './todo/TodoView.svelte';
import StreamView from './stream/StreamView.svelte';
import UserView from './user/UserView.svelte';

/** What every view of a row is drawn with. */
export interface RowProps<Row extends FeedRow = FeedRow> {
  row: Row;
  extras: RowExtras;
  /** One of several that are drawn together: it stays a line until somebody opens it. */
  grouped?: boolean | undefined;
}

/** Thoughts are drawn together, by `ThinkingRow`. */
type DrawnKind = Exclude<RowKind, 'reasoning'>;
type Views = { readonly [K in DrawnKind]: () => Drawn<RowOf<K>> | undefined };

/** How each kind is drawn. What most conversations never show is fetched with its first row. */
const VIEWS = {
  flow: drawnBy(() => FlowView),
  user: drawnBy(() => UserView),
  assistant: drawnBy(() => AssistantView),
  stream: drawnBy(() => StreamView),
  info: drawnBy(() => InfoView),
  memory: drawnBy(() => MemoryView),
  shellop: drawnBy(() => ShellView),
  fileop: drawnBy(() => FileView),
  matchop: drawnBy(() => MatchView),
  todoop: drawnBy(() => TodoView),
  imageop: drawnBy(lazyView(() => import('./image/ImageView.svelte'))),
  transport: drawnBy(lazyView(() => import('./transport/TransportView.svelte'))),
  pageop: drawnBy(lazyView(() => import('./page/PageView.svelte'))),
  questionop: drawnBy(lazyView(() => import('./question/QuestionView.svelte'))),
  decision: drawnBy(lazyView(() => import('./decision/DecisionView.svelte'))),
  site: drawnBy(lazyView(() => import('./site/SiteView.svelte'))),
  subagents: drawnBy(lazyView(() => import('./subagents/SubagentsView.svelte'))),
  delegation: drawnBy(lazyView(() => import('./delegation/DelegationView.svelte'))),
  agentlaunch: drawnBy(() => AgentLaunchView),
  notification: drawnBy(lazyView(() => import('./notification/NotificationView.svelte'))),
  webcrawl: drawnBy(lazyView(() => import('./webcrawl/WebCrawlView.svelte'))),
  report: drawnBy(lazyView(() => import('./report/ReportView.svelte'))),
  mutation: drawnBy(lazyView(() => import('./mutation/MutationView.svelte'))),
  chip: drawnBy(lazyView(() => import('./chip/ChipView.svelte'))),
  runerror: drawnBy(() => RunErrorView),
  schedulecard: drawnBy(lazyView(() => import('./schedulecard/ScheduleCardView.svelte'))),
} satisfies Views;

/** A component as a method of a record, so that one list can hold those of all kinds. */
interface Drawn<Row extends FeedRow = FeedRow> {
  draw(...args: Parameters<Component<RowProps<Row>>>): ReturnType<Component<RowProps<Row>>>;
}

/** Some kinds look the same whatever their row says; their view takes nothing. */
function drawnBy<Row extends FeedRow>(
  viewNow: () => Component<RowProps<Row>> | Component<object> | undefined,
) {
  return (): Drawn<Row> | undefined => {
    const draw = viewNow();
    return draw && { draw };
  };
}

const byName: Readonly<Partial<Record<RowKind, () => Drawn | undefined>>> = VIEWS;

/** The component that draws a row; undefined while its code is on the way. */
export function viewOf({ kind }: FeedRow): Component<RowProps> | undefined {
  return byName[kind]?.()?.draw;
}
