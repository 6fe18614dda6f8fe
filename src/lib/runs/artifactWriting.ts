import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  given,
  isRecord,
  listAt,
  numberAt,
  payloadOf,
  recordAt,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { factTextIn, joined, phrase, type FactText } from './sentences/factText.ts';

/** How far a step has come with an artefact that it writes. */
export interface ArtifactWriting {
  stepId: string;
  artifactId: string;
  /** The last two are final. */
  phase: 'writing' | 'done' | 'failed';
  /** In their order. */
  pages: readonly WrittenPage[];
  /** How many there will be. */
  pageCount?: number;
  /** What is being written. */
  unit?: WritingUnit;
  version?: number;
  etag?: string;
  summary?: { sections?: number };
  reason?: string;
  /** The step is done, and another one goes on with it. */
  more?: true;
}

export interface WrittenPage {
  /** Counted from 0. */
  index: number;
  width: number;
  height: number;
  label?: string;
  headings?: readonly string[];
  preview: Readonly<Record<string, unknown>>;
  unit?: WritingUnit;
}

export interface WritingUnit {
  /** "sheet", "heading" … */
  kind: string;
  index: number;
  count?: number;
  title: string;
}

/** The writing after one more `artifact.writing` event of its step; undefined before the first. */
export function applyWritingEvent(
  writing: ArtifactWriting | undefined,
  event: RunEvent,
): ArtifactWriting | undefined {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const artifactId = textAt(payload, 'artifactId');
  const begun =
    writing ??
    (stepId !== undefined && artifactId !== undefined
      ? { stepId, artifactId, phase: 'writing' as const, pages: [] }
      : undefined);
  if (begun?.phase !== 'writing') return begun;
  switch (event.eventType) {
    case 'artifact.writing.page':
      return withPage(begun, payload);
    case 'artifact.writing.ended':
      return {
        ...begun,
        phase: 'done',
        ...given({
          pageCount: numberAt(payload, 'pageCount'),
          version: numberAt(payload, 'version'),
          etag: textAt(payload, 'etag'),
          summary: summaryOf(payload),
          more: payload['more'] === true || undefined,
        }),
      };
    case 'artifact.writing.failed':
      return { ...begun, phase: 'failed', ...given({ reason: textAt(payload, 'reason') }) };
    default:
      return begun;
  }
}

/** What several steps write one after the other, with all their pages. */
export function joinWritings(before: ArtifactWriting, next: ArtifactWriting): ArtifactWriting {
  const isNew = ({ index }: WrittenPage) => next.pages.every((page) => page.index !== index);
  const pages = [...before.pages.filter(isNew), ...next.pages];
  const { pageCount = before.pageCount } = next;
  return {
    ...next,
    ...given({ pageCount }),
    pages: pages.toSorted((one, other) => one.index - other.index),
  };
}

function withPage(writing: ArtifactWriting, payload: Payload): ArtifactWriting {
  const unit = unitOf(payload);
  const index = numberAt(payload, 'index');
  const preview = recordAt(payload, 'preview');
  const news = given({ stepId: textAt(payload, 'stepId'), unit });
  // Such a page is only announced; its picture comes later.
  if (preview['kind'] === 'page') return { ...writing, ...news };
  const announced = numberAt(payload, 'pageCount') ?? writing.pageCount;
  const next = (writing.pages.at(-1)?.index ?? -1) + 1;
  if (index === undefined || index >= (announced ?? next + 1)) return writing;
  const headings = listAt(payload, 'headings').filter((heading) => typeof heading === 'string');
  const page: WrittenPage = {
    index,
    width: numberAt(preview, 'width') ?? 0,
    height: numberAt(preview, 'height') ?? 0,
    preview,
    ...given({
      label: textAt(payload, 'label'),
      headings: headings.length > 0 ? headings : undefined,
      unit,
    }),
  };
  const pages = [...writing.pages.filter((other) => other.index !== index), page]
    .filter((one) => announced === undefined || one.index < announced)
    .toSorted((one, other) => one.index - other.index);
  return { ...writing, ...news, ...given({ pageCount: announced }), pages };
}

function unitOf(payload: Payload): WritingUnit | undefined {
  const { unit } = payload;
  if (!isRecord(unit)) return undefined;
  const kind = textAt(unit, 'kind');
  if (kind === undefined) return undefined;
  const index = numberAt(unit, 'index') ?? 0;
  const title = textAt(unit, 'title') ?? '';
  return { kind, index, title, ...given({ count: numberAt(unit, 'count') }) };
}

function summaryOf({ summary }: Payload): { sections?: number } | undefined {
  return isRecord(summary) ? given({ sections: numberAt(summary, 'sections') }) : undefined;
}

export interface WrittenSheet {
  name: string;
  state: 'planned' | 'writing' | 'written';
  pages: readonly WrittenPage[];
}

/** The sheets of a workbook that is being written: those planned, and those that came unplanned. */
export function sheetsOfWriting(
  planned: readonly string[] | undefined,
  { phase, pages }: ArtifactWriting,
): WrittenSheet[] {
  const written = Map.groupBy(
    pages.filter(({ unit }) => unit?.kind === 'sheet'),
    ({ unit }) => unit?.title ?? '',
  );
  const names = new Set([...(planned ?? []), ...written.keys()]);
  const current = [...names].find((name) => !written.has(name));
  return [...names].map((name) => {
    const own = written.get(name);
    if (own) return { name, state: 'written', pages: own };
    return {
      name,
      state: phase === 'writing' && name === current ? 'writing' : 'planned',
      pages: [],
    };
  });
}

/** How far it has come, for an artefact of a kind such as "deck"; undefined when that says nothing. */
export function writingProgressText(writing: ArtifactWriting, kind: string): FactText | undefined {
  if (writing.phase === 'failed') return undefined;
  if (writing.phase === 'done') return writtenText(writing, kind);
  const { unit, pages, pageCount: count } = writing;
  const unitKind = UNITS.find((known) => known === unit?.kind);
  if (unit && unitKind) {
    const place = unit.count !== undefined && { n: unit.index + 1, count: unit.count };
    return joined([
      phrase(`artifactWriting.unit.${unitKind}`, { title: unit.title }),
      place ? phrase('artifactWriting.placeOf', place) : undefined,
    ]);
  }
  const last = pages.at(-1);
  if (kind === 'document' || !last) return undefined;
  const isDeck = kind === 'deck';
  const n = last.index + 1;
  if (count === undefined) return phrase(`artifactWriting.${isDeck ? 'slide' : 'page'}`, { n });
  return isDeck && last.label
    ? phrase('artifactWriting.slideOfNamed', { n, count, title: last.label })
    : phrase(`artifactWriting.${isDeck ? 'slideOf' : 'pageOf'}`, { n, count });
}

/** The same in words. */
export function writingProgressIn(
  locale: string,
  writing: ArtifactWriting,
  kind: string,
): string | undefined {
  const text = writingProgressText(writing, kind);
  return text && factTextIn(locale, text);
}

const UNITS = ['heading', 'sheet', 'slide', 'board', 'page'] as const;

function writtenText({ unit, pages, pageCount, summary }: ArtifactWriting, kind: string) {
  if (kind === 'document') {
    const n = summary?.sections;
    return n ? phrase('artifactWriting.doneSections', { n }) : undefined;
  }
  if (unit?.kind === 'heading') return undefined;
  const n = pageCount ?? pages.length;
  // What is written in one go tells of no pages.
  if (n === 0) return undefined;
  if (unit?.kind === 'sheet') return phrase('chat.facts.sheets', { n });
  if (kind === 'deck') return phrase('artifactWriting.doneSlides', { n });
  return phrase(kind === 'graphic' ? 'artifactWriting.doneBoards' : 'artifactWriting.donePages', {
    n,
  });
}
