import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readableSigns } from '../../../text/symbolFonts.ts';
import type { SceneRun } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { elementsOf, partOf } from '../names.ts';
import { fieldText } from './fieldText.ts';
import { runLook, type RunLook } from './runLook.ts';
import { attributeOf, nearer } from './textSources.ts';

const LINE_BREAK = '\u000B';
const PIECES = new Set(['r', 'br', 'fld']);

/** The runs of a paragraph; the sources are what its letters take from where they say nothing themselves. */
export function paragraphRuns(
  paragraph: XmlElement,
  from: readonly XmlElement[],
  context: SlideContext,
): SceneRun[] {
  const { watch } = context;
  const runs: SceneRun[] = [];
  const fields = new Set<SceneRun>();
  for (const piece of elementsOf(paragraph)) {
    if (!PIECES.has(piece.local)) continue;
    const before = runs.at(-1);
    const open = before && !fields.has(before) ? before : undefined;
    if (piece.local === 'br' && open) {
      open.t += LINE_BREAK;
      watch?.letters(open, piece, 1);
      continue;
    }
    const sources = nearer(partOf(piece, 'rPr'), from);
    const look = runLook(sources, context);
    const t = textOf(piece, sources, look, context);
    if (t === '') continue;
    const run = { t, ...look };
    if (piece.local === 'fld') fields.add(run);
    else if (open && lookOf(open) === lookOf(run)) {
      open.t += t;
      watch?.letters(open, piece, t.length);
      continue;
    }
    runs.push(run);
    watch?.letters(run, piece, t.length);
  }
  if (runs.length > 0) return runs;
  // It has the look of letters that somebody would write there.
  const empty = { t: '', ...runLook(nearer(partOf(paragraph, 'endParaRPr'), from), context) };
  watch?.letters(empty, paragraph, 0);
  return [empty];
}

function textOf(
  piece: XmlElement,
  from: readonly XmlElement[],
  look: RunLook,
  context: SlideContext,
): string {
  if (piece.local === 'br') return LINE_BREAK;
  const said = piece.local === 'fld' ? fieldText(piece, context) : (partOf(piece, 't')?.text ?? '');
  const symbols = partOf(partOf(piece, 'rPr'), 'sym')?.get('typeface');
  const text = readableSigns(said, /[\uf020-\uf0ff]/.test(said) ? (symbols ?? '') : (look.f ?? ''));
  return attributeOf(from, 'cap') === 'all' ? text.toUpperCase() : text;
}

/** Files mark words as of another language when they only mean that nobody should check their spelling. */
const lookOf = (run: SceneRun) => JSON.stringify({ ...run, t: '', lang: undefined });
