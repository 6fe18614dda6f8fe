import * as v from 'valibot';
import {
  anchorSchema,
  PAGE_ANCHOR_MAX_ELEMENTS,
  pageElementSchema,
  type CommentAnchor,
} from '#lib/bridge/wire/anchors.ts';
import type { FrameElement } from '#lib/bridge/wire/pageFrame.ts';
import type { Box } from '#lib/collab/anchorResolver.ts';
import { decodedSegment } from '#lib/core/routes/address.ts';
import { framePathOf } from './anchorPlaces.ts';
import type { PageCommentWords } from './pageCommentWords.ts';

export type PageAnchor = Extract<CommentAnchor, { type: 'page' }>;

export const isPageAnchor = (anchor: CommentAnchor | null): anchor is PageAnchor =>
  anchor?.type === 'page';

/** Why an element belongs to no file of the page. */
type Without = 'no_source' | 'elsewhere' | 'not_in_this_artefact';

export type ElementInFile = FrameElement &
  ({ file: string; without: null } | { file: null; without: Without });

/** Finds the file that each element stands in. */
export function elementFilesOf(
  elements: readonly FrameElement[],
  files: readonly string[],
  origin: string,
): ElementInFile[] {
  const paths = new Set(files.map((path) => path.replace(/^\.?\/+/, '')));
  return elements.map((element) => {
    const { source } = element;
    if (source === undefined) return { ...element, file: null, without: 'no_source' };
    const path = decodedSegment(framePathOf(source, origin) ?? '').replace(/^\/+/, '');
    if (path === '') return { ...element, file: null, without: 'elsewhere' };
    if (!paths.has(path)) return { ...element, file: null, without: 'not_in_this_artefact' };
    return { ...element, file: path, without: null };
  });
}

interface Pick {
  elements: readonly { locator: string; tag: string; file?: string | null }[];
  zone: Box | null;
  /** The width of the page when the area was drawn. */
  pageWidth: number;
  path: string;
  quote?: string | undefined;
}

/** What a comment can hold of what somebody has pointed at, and how many elements it cannot. */
export function pageAnchorFromPick({ elements, zone, pageWidth, path, quote }: Pick): {
  anchor: PageAnchor | null;
  leftOut: number;
} {
  const kept = elements
    .map(({ locator, tag, file }) => ({ locator, tag, ...(file && { file }) }))
    .filter((element) => v.is(pageElementSchema, element))
    .slice(0, PAGE_ANCHOR_MAX_ELEMENTS);
  const anchor = v.safeParse(anchorSchema, {
    type: 'page',
    path,
    elements: kept,
    ...(zone &&
      pageWidth > 0 && {
        zone: { x: zone.x, y: zone.y, w: zone.width, h: zone.height, width: pageWidth },
      }),
    ...(quote && { quote }),
  });
  return anchor.success && isPageAnchor(anchor.output)
    ? { anchor: anchor.output, leftOut: elements.length - kept.length }
    : { anchor: null, leftOut: elements.length };
}

const LONGEST_QUOTE = 60;

/** What an anchor is about, in a few words. `deployment` is the version of a site that is shown. */
export function pageAnchorLabel(
  anchor: CommentAnchor | null,
  words: PageCommentWords,
  leftOut = 0,
  deployment?: string,
): string {
  if (!isPageAnchor(anchor)) return words.page;
  const { quote = '', elements } = anchor;
  const letters = Array.from(quote);
  const isLong = letters.length > LONGEST_QUOTE;
  const short = isLong ? `${letters.slice(0, LONGEST_QUOTE - 1).join('')}…` : quote;
  const first = quote.trim() ? words.quote(short) : words.tag(elements[0]?.tag ?? '');
  const parts = [
    elements.length > 1 ? words.more(first, elements.length - 1) : first,
    ...(leftOut > 0 ? [words.leftOut(leftOut)] : []),
    ...versionOf(anchor, words, deployment),
  ];
  return parts.join(' · ');
}

export const anchorPathLabel = (anchor: PageAnchor, words: PageCommentWords, deployment?: string) =>
  [anchor.path, ...versionOf(anchor, words, deployment)].join(' · ');

const versionOf = ({ deployment }: PageAnchor, words: PageCommentWords, shown?: string) =>
  deployment !== undefined && deployment !== shown ? [words.version(deployment)] : [];
