import { fetchDiffView } from '@dovrane/ui';
import type { Component } from 'svelte';
import { agenda } from '#lib/agenda/area.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { RowExtras } from '../drawPlan.ts';
import { lazyView } from '#lib/loading/lazyView.svelte.ts';
import { tasks } from '#lib/tasks/area.ts';
import { stripView } from '../attachments/lateViews.ts';
import { answerFiles, mayHaveFiles } from './assistant/answerFiles.ts';
import AssistantView from './assistant/AssistantView.svelte';
import FileView from './file/FileView.svelte';
import type { FeedRow, RowKind, RowOf } from '../feedRow.ts';
import InfoView from './info/InfoView.svelte';
import FlowView from './flow/FlowView.svelte';
import StreamView from './stream/StreamView.svelte';
import UserView from './user/UserView.svelte';

/** What every view of a row is drawn with. */
export interface RowProps<Row extends FeedRow = FeedRow> {
  row: Row;
  extras: RowExtras;
  /** One of several that are drawn together: it stays a line until somebody opens it. */
  grouped?: boolean | undefined;
}

/** Thoughts are drawn together, by `ThinkingRow`, and files under the answer that names them. */
type DrawnKind = Exclude<RowKind, 'reasoning' | 'pushed'>;
type Views = { readonly [K in DrawnKind]: () => Drawn<RowOf<K>> | undefined };

const toolViews = () => import('./toolViews.ts');

/** What most conversations never show: its code comes with the first row. */
const LATE = {
  shellop: lazyView(async () => ({ default: (await toolViews()).ShellView })),
  matchop: lazyView(async () => ({ default: (await toolViews()).MatchView })),
  todoop: lazyView(async () => ({ default: (await toolViews()).TodoView })),
  memory: lazyView(() => import('./memory/MemoryView.svelte')),
  agentlaunch: lazyView(() => import('./agentlaunch/AgentLaunchView.svelte')),
  runerror: lazyView(() => import('./runerror/RunErrorView.svelte')),
  imageop: lazyView(() => import('./image/ImageView.svelte')),
  transport: lazyView(() => import('./transport/TransportView.svelte')),
  pageop: lazyView(() => import('./page/PageView.svelte')),
  questionop: lazyView(() => import('./question/QuestionView.svelte')),
  decision: lazyView(() => import('./decision/DecisionView.svelte')),
  site: lazyView(() => import('./site/SiteView.svelte')),
  subagents: lazyView(() => import('./subagents/SubagentsView.svelte')),
  delegation: lazyView(() => import('./delegation/DelegationView.svelte')),
  notification: lazyView(() => import('./notification/NotificationView.svelte')),
  webcrawl: lazyView(() => import('./webcrawl/WebCrawlView.svelte')),
  report: lazyView(() => import('./report/ReportView.svelte')),
  mutation: lazyView(() => import('./mutation/MutationView.svelte')),
  chip: lazyView(() => import('./chip/ChipView.svelte')),
  schedulecard: lazyView(async () => {
    const [view] = await Promise.all([
      import('./schedulecard/ScheduleCardView.svelte'),
      bringTexts(tasks.texts, agenda.texts),
    ]);
    return view;
  }),
};

const VIEWS = {
  flow: drawnBy(() => FlowView),
  user: drawnBy(() => UserView),
  assistant: drawnBy(() => AssistantView),
  stream: drawnBy(() => StreamView),
  info: drawnBy(() => InfoView),
  memory: drawnBy(LATE.memory),
  shellop: drawnBy(LATE.shellop),
  fileop: drawnBy(() => FileView),
  matchop: drawnBy(LATE.matchop),
  todoop: drawnBy(LATE.todoop),
  imageop: drawnBy(LATE.imageop),
  transport: drawnBy(LATE.transport),
  pageop: drawnBy(LATE.pageop),
  questionop: drawnBy(LATE.questionop),
  decision: drawnBy(LATE.decision),
  site: drawnBy(LATE.site),
  subagents: drawnBy(LATE.subagents),
  delegation: drawnBy(LATE.delegation),
  agentlaunch: drawnBy(LATE.agentlaunch),
  notification: drawnBy(LATE.notification),
  webcrawl: drawnBy(LATE.webcrawl),
  report: drawnBy(LATE.report),
  mutation: drawnBy(LATE.mutation),
  chip: drawnBy(LATE.chip),
  runerror: drawnBy(LATE.runerror),
  schedulecard: drawnBy(LATE.schedulecard),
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

/** An edit shows what it changed, which few other rows do. */
const changes = lazyView(fetchDiffView);
const late: Readonly<Partial<Record<RowKind, Pick<typeof changes, 'fetch'>>>> = LATE;

/** Fetches what draws a row; undefined when nothing of it is to be waited for. */
export function fetchView(row: FeedRow): Promise<void> | undefined {
  if (row.kind === 'fileop' && row.edits?.length) return changes.fetch();
  if (row.kind === 'user' && row.attachments?.length) return stripView.fetch();
  if (row.kind === 'assistant' && mayHaveFiles(row)) return answerFiles.fetch();
  return late[row.kind]?.fetch();
}
