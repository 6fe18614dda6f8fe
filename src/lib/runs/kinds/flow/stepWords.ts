import type { FlowRow } from './flowKind.ts';
import type { PathMention } from '#lib/bridge/runEvents/pathMention.ts';
import { factTextIn } from '../../sentences/factText.ts';
import { composeStepFact } from '../../sentences/stepFact.ts';
import type { ToolGlyph } from '../../sentences/toolGlyphs.ts';
import type { StepState } from '../../sentences/toolWords.ts';

/** What the line of a step says, in the language in use. */
export interface ShownFact extends ToolGlyph {
  verb: string;
  object?: string | undefined;
  /** The object is a path. */
  mono?: boolean;
  meta?: string | undefined;
  state: StepState;
  note?: string | undefined;
  tail?: string | undefined;
}

export function stepFact(row: FlowRow, locale: string, now: number): ShownFact {
  const { verb, object, meta, note, tail, ...sign } = composeStepFact(row, now);
  return {
    ...sign,
    ...OWN_SIGNS.get(row.toolName ?? ''),
    verb: factTextIn(locale, verb),
    object: object && factTextIn(locale, object),
    meta: meta && factTextIn(locale, meta),
    note: note && factTextIn(locale, note),
    tail: tail && factTextIn(locale, tail),
  };
}

/** Tools that the table of all signs leaves to the feed. */
const OWN_SIGNS = new Map<string, ToolGlyph>([
  ['web_search', { glyph: 'search', family: 'recherche' }],
  ['web_fetch', { glyph: 'web', family: 'web' }],
  ['clean_table', { glyph: 'stats', family: 'ecriture' }],
  ['note_date', { glyph: 'scheduled', family: 'ecriture' }],
  ['draw_chart', { glyph: 'image', family: 'ecriture' }],
]);

/** The fact with the file as its object, wherever it was named before. */
export function factWithPath(fact: ShownFact, { path }: PathMention): ShownFact {
  const { verb, object, meta } = fact;
  const named = { ...fact, object: path, mono: true };
  const inObject = split(object, path);
  if (inObject) return { ...named, verb: joined(verb, inObject.before) ?? verb };
  if (meta?.includes(path)) return { ...named, meta: undefined };
  const inVerb = split(verb, path);
  if (inVerb) {
    return { ...named, verb: inVerb.before || verb, meta: joined(inVerb.after, meta) };
  }
  return { ...named, object: path.split('/').at(-1) ?? path };
}

/** What stands around the path in a text that names it. */
function split(text: string | undefined, path: string) {
  const at = text?.indexOf(path) ?? -1;
  if (text === undefined || at === -1) return undefined;
  return { before: text.slice(0, at).trim(), after: text.slice(at + path.length).trim() };
}

function joined(...parts: (string | undefined)[]): string | undefined {
  return parts.filter(Boolean).join(' ') || undefined;
}

/** What kind of artefact a step writes, as far as its tool or its skill says. */
export function writtenKind({ toolName = '', skillId = '' }: FlowRow): string {
  const name = `${toolName} ${skillId}`;
  return KINDS.find(([words]) => words.test(name))?.[1] ?? 'page';
}

const KINDS: readonly (readonly [RegExp, string])[] = [
  [/deck|presentation|slide/i, 'deck'],
  [/document|report|lesson/i, 'document'],
  [/graphic|image|board/i, 'graphic'],
];
