import { t } from '#lib/core/translate.svelte.ts';

export interface SlideSummary {
  id: string;
  title: string | null;
  template: string | null;
}

/** The deck that is open beside a conversation. */
export interface DeckSummary {
  /** In deck order. */
  slides: readonly SlideSummary[];
  selectedSlideIndex: number | null;
}

/** A slide that a text points to with "@". */
export interface SlideReference {
  /** As it was typed. */
  raw: string;
  /** What follows the "@", in lower case. */
  body: string;
}

export interface ResolvedReference {
  raw: string;
  slide: SlideSummary | null;
  /** Counted from 1. */
  position: number | null;
  /** How the agent is told of it. */
  label: string;
}

export interface SlideReferenceChoice {
  /** What is put behind the "@". */
  token: string;
  label: string;
  sublabel?: string;
  kind: 'special' | 'slide';
}

/** At the start of a word, so that no e-mail address counts. */
const REFERENCE = /(?<![^\s([{“"'«])@([\p{L}\p{N}](?:[\p{L}\p{N}_-]*[\p{L}\p{N}])?)/gu;

/** The references that a message makes. */
export function slideReferencesIn(message: string): SlideReference[] {
  return [...message.matchAll(REFERENCE)].map(([raw, body = '']) => ({
    raw,
    body: body.toLowerCase(),
  }));
}

export function resolveSlideReference(
  { raw, body }: SlideReference,
  { slides, selectedSlideIndex }: DeckSummary,
): ResolvedReference {
  const index = indexOfReference(body, slides, selectedSlideIndex);
  const slide = slides[index];
  if (slide) {
    const position = index + 1;
    return { raw, slide, position, label: `${raw} = ${slide.id} (${nameAt(slide, position)})` };
  }
  const why = body === 'selection' ? 'no selection' : 'no such slide';
  return { raw, slide: null, position: null, label: `${raw} (${why})` };
}

/** What the palette offers for what was typed behind the "@". */
export function slideReferenceChoices(
  typed: string,
  { slides, selectedSlideIndex }: DeckSummary,
): SlideReferenceChoice[] {
  const query = typed.toLowerCase();
  const special = (token: string, index: number): SlideReferenceChoice[] => {
    if (!token.startsWith(query)) return [];
    const slide = slides[index];
    const sublabel = slide ? nameAt(slide, index + 1) : t('refPalette.noSlide');
    return [{ token, label: token, sublabel, kind: 'special' }];
  };
  return [
    ...(selectedSlideIndex === null ? [] : special('selection', selectedSlideIndex)),
    ...(slides.length > 0 ? [...special('first', 0), ...special('last', slides.length - 1)] : []),
    ...slides.flatMap((slide, index): SlideReferenceChoice[] => {
      const token = `slide-${index + 1}`;
      const matches =
        token.startsWith(query) ||
        slide.id.toLowerCase().startsWith(query) ||
        slide.title?.toLowerCase().includes(query);
      const sublabel = slideName(slide, '(untitled)');
      return matches ? [{ token, label: token, sublabel, kind: 'slide' }] : [];
    }),
  ];
}

/** The slides that a message points to, for the agent; empty when it points to none. */
export function referencesBlock(references: readonly ResolvedReference[]): string {
  const labels = new Map<string, string>();
  for (const { slide, label } of references) {
    if (slide && !labels.has(slide.id)) labels.set(slide.id, label);
  }
  if (labels.size === 0) return '';
  return [
    'References (resolved by the chat at send time — use these ids directly, skip slide_inspect for them):',
    ...[...labels.values()].map((label) => `- ${label}`),
  ].join('\n');
}

/** A slide's title in quotes, or what else it is known by. */
export function slideName({ title, template }: SlideSummary, untitled: string): string {
  return title ? `“${title}”` : template || untitled;
}

function nameAt(slide: SlideSummary, position: number): string {
  return `${position}, ${slideName(slide, 'untitled')}`;
}

/** Where the slide stands that is meant; -1 when there is none. */
function indexOfReference(
  body: string,
  slides: readonly SlideSummary[],
  selected: number | null,
): number {
  if (body === 'selection') return selected ?? -1;
  if (body === 'first') return 0;
  if (body === 'last') return slides.length - 1;
  const position = /^slide-(\d+)$/.exec(body)?.[1];
  if (position !== undefined) return Number(position) - 1;
  const byId = slides.findIndex(({ id }) => id.toLowerCase().startsWith(body));
  if (byId !== -1) return byId;
  const byTitle = slides.findIndex(({ title }) => title?.toLowerCase() === body);
  if (byTitle !== -1) return byTitle;
  return slides.findIndex(({ title }) => title?.toLowerCase().includes(body));
}
