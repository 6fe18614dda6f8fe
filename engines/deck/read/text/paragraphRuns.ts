import { equationText } from '../../../office/equationText.ts';
import { A, MATH } from '../../../office/names.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readableSigns } from '../../../text/symbolFonts.ts';
import type { SceneRun } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { formOf, partOf } from '../names.ts';
import { fieldText } from './fieldText.ts';
import { runLook, type RunLook } from './runLook.ts';
import { attributeOf, nearer } from './textSources.ts';

const LINE_BREAK = '\u000B';
/** Letters, line breaks, fields and equations. */
const PIECES = new Set(['r', 'br', 'fld', 'm']);

/** The runs of a paragraph; the sources are what its letters take from where they say nothing themselves. */
export function paragraphRuns(
  paragraph: XmlElement,
  from: readonly XmlElement[],
  context: SlideContext,
): SceneRun[] {
  const { watch } = context;
  const runs: SceneRun[] = [];
  /** Nobody writes in these, so letters beside them stay apart. */
  const whole = new Set<SceneRun>();
  for (const piece of paragraph.elements()) {
    const forms = formOf(piece).filter(({ local }) => PIECES.has(local));
    const [first] = forms;
    if (!first) continue;
    const before = runs.at(-1);
    const open = before && !whole.has(before) ? before : undefined;
    if (piece.local === 'br' && open) {
      open.t += LINE_BREAK;
      watch?.letters(open, piece, 1);
      continue;
    }
    const sources = nearer(ownLook(first), from);
    const look = runLook(sources, context);
    const t = forms.map((form) => textOf(form, sources, look, context)).join('');
    if (t === '') continue;
    const run = { t, ...look };
    if (piece.local !== 'r' && piece.local !== 'br') whole.add(run);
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

/** An equation looks like its first letters. */
const ownLook = (piece: XmlElement) =>
  piece.local === 'm'
    ? [...piece.all()].find((one) => one.is(MATH, 'r'))?.child(A, 'rPr')
    : partOf(piece, 'rPr');

function textOf(
  piece: XmlElement,
  from: readonly XmlElement[],
  look: RunLook,
  context: SlideContext,
): string {
  if (piece.local === 'br') return LINE_BREAK;
  if (piece.local === 'm') return equationText(piece);
  const said = piece.local === 'fld' ? fieldText(piece, context) : (partOf(piece, 't')?.text ?? '');
  const symbols = partOf(partOf(piece, 'rPr'), 'sym')?.get('typeface');
  const text = readableSigns(said, /[\uf020-\uf0ff]/.test(said) ? (symbols ?? '') : (look.f ?? ''));
  return attributeOf(from, 'cap') === 'all' ? text.toUpperCase() : text;
}

/** Files mark words as of another language when they only mean that nobody should check their spelling. */
const lookOf = (run: SceneRun) => JSON.stringify({ ...run, t: '', lang: undefined });
