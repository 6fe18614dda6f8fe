import { assistantKind } from './assistant/assistantKind.ts';
import { chipKind } from './chip/chipKind.ts';
import { decisionKind } from './decision/decisionKind.ts';
import type { FeedRow, RowKind, RowOf } from '../feedRow.ts';
import { infoKind } from './info/infoKind.ts';
import type { Kind } from './kind.ts';
import { memoryKind } from './memory/memoryKind.ts';
import { mutationKind } from './mutation/mutationKind.ts';
import { pageKind } from './page/pageKind.ts';
import { pushedKind } from './pushed/pushedKind.ts';
import { questionKind } from './question/questionKind.ts';
import { flowKind } from './flow/flowKind.ts';
import { reasoningKind } from './reasoning/reasoningKind.ts';
import { reportKind } from './report/reportKind.ts';
import { runErrorKind } from './runerror/runErrorKind.ts';
import { scheduleCardKind } from './schedulecard/scheduleCardKind.ts';
import { agentLaunchKind } from './agentlaunch/agentLaunchKind.ts';
import { delegationKind } from './delegation/delegationKind.ts';
import { fileKind } from './file/fileKind.ts';
import { imageKind } from './image/imageKind.ts';
import { matchKind } from './match/matchKind.ts';
import { notificationKind } from './notification/notificationKind.ts';
import { shellKind } from './shell/shellKind.ts';
import { siteKind } from './site/siteKind.ts';
import { subagentsKind } from './subagents/subagentsKind.ts';
import { todoKind } from './todo/todoKind.ts';
import { streamKind } from './stream/streamKind.ts';
import { transportKind } from './transport/transportKind.ts';
import { userKind } from './user/userKind.ts';
import { webCrawlKind } from './webcrawl/webCrawlKind.ts';

export type Kinds = { readonly [K in RowKind]: Kind<RowOf<K>> };

/** Every kind of row in a feed. Events are told to them in this order. */
export const KINDS = {
  flow: flowKind,
  shellop: shellKind,
  fileop: fileKind,
  matchop: matchKind,
  todoop: todoKind,
  imageop: imageKind,
  transport: transportKind,
  pageop: pageKind,
  questionop: questionKind,
  decision: decisionKind,
  site: siteKind,
  subagents: subagentsKind,
  delegation: delegationKind,
  agentlaunch: agentLaunchKind,
  notification: notificationKind,
  // A thought has its place where its step began.
  reasoning: reasoningKind,
  chip: chipKind,
  webcrawl: webCrawlKind,
  user: userKind,
  assistant: assistantKind,
  stream: streamKind,
  info: infoKind,
  memory: memoryKind,
  mutation: mutationKind,
  report: reportKind,
  runerror: runErrorKind,
  schedulecard: scheduleCardKind,
  pushed: pushedKind,
} satisfies Kinds;

const byName: Readonly<Record<RowKind, Kind>> = KINDS;

export function kindOf(row: FeedRow): Kind {
  return byName[row.kind];
}
