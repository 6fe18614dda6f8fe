import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import * as v from 'valibot';
import {
  eventTimeOf,
  given,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind, ReadEvent } from '../kind.ts';

export interface ReportRow extends RowBase {
  kind: 'report';
  report: ReportFold;
}

export interface ReportSection {
  index: number;
  title?: string;
  text: string;
}

export interface ReportSource {
  mark: string;
  url: string;
  /** The section that cites it. */
  index: number;
  /** The person asked for it. */
  asked?: true;
}

/** The report that a node of a run writes. */
export interface ReportFold {
  nodeId: string;
  /** Empty when the run does not say which skill writes. */
  skillId: string;
  state: 'writing' | 'done' | 'stopped';
  sections: readonly ReportSection[];
  sources: readonly ReportSource[];
  words: number;
  /** How many sources it cites. */
  cited: number;
  /** Pages read and not read, and the domains they stand on; told at the end. */
  read?: number;
  notRead?: number;
  domains?: number;
  verdict?: ReportVerdict;
  ms?: number;
  /** Where the report was written. */
  path?: string;
  numbered?: readonly NumberedSource[];
  at?: number;
  runId?: string;
}

/** What the report says of itself. */
export interface ReportVerdict {
  /** The key of a text, such as "supported". */
  key: string;
  params?: Readonly<Record<string, number | string>>;
}

export interface NumberedSource {
  n: number;
  url: string;
  title?: string;
}

const tell: ReadEvent = (feed, event) => {
  const nodeId = reportNodeOf(event);
  if (nodeId === undefined) return;
  const id = `report:${nodeId}`;
  const before = feed.get(id);
  const known = before?.kind === 'report' ? before : undefined;
  const report = foldReportEvent(known?.report, event);
  if (!report) return;
  const timestamp = known?.timestamp ?? eventTimeOf(event) ?? Date.now();
  const { runId = null } = report;
  feed.upsert({ kind: 'report', id, timestamp, runId, report });
};

const REPORT_EVENTS = {
  'report.section_started': 'section',
  'report.text_appended': 'text',
  'report.source_cited': 'source',
  'report.checkpoint': 'checkpoint',
  'report.finished': 'finished',
} as const;

export const reportKind: Kind<ReportRow> = {
  look: 'card',
  key: ({ id }) => id,
  isRunning: ({ report }) => report.state === 'writing',
  // The run tells itself how its report ended.
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: Object.fromEntries(Object.keys(REPORT_EVENTS).map((eventType) => [eventType, tell])),
};

export type ReportEventKind = (typeof REPORT_EVENTS)[keyof typeof REPORT_EVENTS];

const verdictSchema = v.object({
  key: v.pipe(v.string(), v.nonEmpty()),
  params: v.optional(v.record(v.string(), v.union([v.string(), v.number()]))),
});

const numberedSchema = v.array(
  v.object({ n: v.number(), url: v.string(), title: v.optional(v.string()) }),
);

/** The reports that runs write, in the order in which they were begun. */
export function reportFolds(events: Iterable<RunEvent>): ReportFold[] {
  const folds = new Map<string, ReportFold>();
  for (const event of events) {
    const nodeId = reportNodeOf(event);
    const fold = nodeId === undefined ? undefined : foldReportEvent(folds.get(nodeId), event);
    if (fold) folds.set(fold.nodeId, fold);
  }
  return [...folds.values()];
}

/** The node whose report an event tells of. */
export function reportNodeOf(event: RunEvent): string | undefined {
  if (!isReportEvent(event.eventType)) return undefined;
  const { nodeId } = payloadOf(event);
  return typeof nodeId === 'string' ? nodeId : undefined;
}

export function foldReportEvent(
  fold: ReportFold | undefined,
  event: RunEvent,
): ReportFold | undefined {
  if (!isReportEvent(event.eventType)) return fold;
  const applied = applyReportEvent(fold, REPORT_EVENTS[event.eventType], payloadOf(event));
  const at = eventTimeOf(event) ?? fold?.at;
  const runId = fold?.runId ?? event.runId;
  return { ...applied, ...given({ at, runId }) };
}

export function applyReportEvent(
  fold: ReportFold | undefined,
  kind: ReportEventKind,
  payload: Payload,
): ReportFold {
  const before = fold ?? emptyFold(payload);
  if (kind === 'finished') return finish(before, payload);
  const index = numberAt(payload, 'index') ?? 0;
  const title = kind === 'section' ? textAt(payload, 'title') : undefined;
  const text = kind === 'text' ? (textAt(payload, 'text') ?? '') : '';
  const counted = kind === 'text' || kind === 'checkpoint';
  const next = {
    ...before,
    sections: withSection(before.sections, index, title, text),
    words: (counted ? numberAt(payload, 'words') : undefined) ?? before.words,
  };
  return kind === 'source' ? cite(next, index, payload) : next;
}

function emptyFold(payload: Payload): ReportFold {
  const skillId = textAt(payload, 'skillId') ?? '';
  const nodeId = textAt(payload, 'nodeId') ?? '';
  return { nodeId, skillId, state: 'writing', sections: [], sources: [], words: 0, cited: 0 };
}

/** The same list when the event brings nothing new to the section. */
function withSection(
  sections: readonly ReportSection[],
  index: number,
  title: string | undefined,
  text: string,
): readonly ReportSection[] {
  const place = sections.findIndex((section) => section.index === index);
  const before = sections[place] ?? { index, text: '' };
  if (place !== -1 && title === undefined && text === '') return sections;
  const section = { ...before, ...given({ title }), text: before.text + text };
  return place === -1 ? [...sections, section] : sections.with(place, section);
}

function cite(fold: ReportFold, index: number, payload: Payload): ReportFold {
  const url = textAt(payload, 'url');
  // Sources are marked with numbers as well as with words.
  const mark = textAt(payload, 'mark') ?? numberAt(payload, 'mark')?.toString();
  if (url === undefined || mark === undefined) return fold;
  if (fold.sources.some((source) => source.mark === mark && source.index === index)) return fold;
  const asked = payload['becauseAsked'] === true;
  const sources = [...fold.sources, { mark, url, index, ...(asked && { asked: true as const }) }];
  if (fold.state !== 'writing') return { ...fold, sources };
  return { ...fold, sources, cited: new Set(sources.map((source) => source.url)).size };
}

function finish(fold: ReportFold, payload: Payload): ReportFold {
  const verdict = v.safeParse(verdictSchema, payload['verdict']);
  const numbered = v.safeParse(numberedSchema, payload['sources']);
  return {
    ...fold,
    state: payload['stoppedByPerson'] === true ? 'stopped' : 'done',
    ...given({
      words: numberAt(payload, 'words'),
      cited: numberAt(payload, 'sourcesCited'),
      read: numberAt(payload, 'pagesRead'),
      notRead: numberAt(payload, 'pagesUnread'),
      domains: numberAt(payload, 'domains'),
      ms: numberAt(payload, 'ms'),
      path: textAt(payload, 'path'),
      verdict: verdict.success ? verdict.output : undefined,
      numbered: numbered.success ? numbered.output : undefined,
    }),
  };
}

function isReportEvent(eventType: string): eventType is keyof typeof REPORT_EVENTS {
  return Object.hasOwn(REPORT_EVENTS, eventType);
}
