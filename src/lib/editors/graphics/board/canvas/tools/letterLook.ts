import { boardFamily } from '@dovrane/engines/graphics/fonts/boardFonts.ts';
import { isCode } from '@dovrane/engines/graphics/typing/looks.ts';
import { lookOf, wears, type Writing } from '@dovrane/engines/graphics/typing/writing.ts';
import { flatRuns } from '@dovrane/engines/graphics/canvas/writeText.ts';
import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';

const TOGGLES = ['bold', 'italic', 'underline', 'strike'] as const;
export type LetterToggle = (typeof TOGGLES)[number];

/** How the chosen letters look, or what is written next; nothing for what differs among them. */
export interface LetterLook {
  on: readonly LetterToggle[];
  family: string | undefined;
  size: number | undefined;
  colour: string | undefined;
  highlight: string | null | undefined;
  script: string;
  isCode: boolean;
  isLink: boolean;
  /** What was said about these words. */
  remark: string | undefined;
  canRemark: boolean;
  align: string;
  /** Lines end at an edge, so that they can stand at the other one. */
  hasEdge: boolean;
}

export function letterLook(writing: Writing): LetterLook {
  const { engine, id, shape, from, caret } = writing;
  const look = engine.editorLook();
  const common = <Value>(name: keyof typeof look, value: Value) =>
    from < caret && !wears(writing, from, caret, { [name]: look[name] }) ? undefined : value;
  return {
    on: TOGGLES.filter((name) => engine.editorHas(name)),
    family: common('fontFamily', boardFamily(look.fontFamily ?? shape.fontFamily)),
    size: common('fontSize', look.fontSize ?? shape.fontSize),
    colour: common('color', look.color ?? shape.fill),
    highlight: common('bg', look.bg ?? null),
    script: look.script ?? '',
    isCode: isCode(look),
    isLink: linkAround(writing) !== undefined,
    remark: lookOf(writing, from)['comment'],
    canRemark: from < caret && !id.includes('|'),
    align: shape.align ?? 'left',
    hasEdge: id.includes('|') || (shape.wrapWidth ?? 0) > 0,
  };
}

/** The link in which the caret or the first chosen letter is. Places are bytes. */
export function linkAround({
  text,
  shape,
  from,
  caret,
}: Writing): { href: string; start: number; end: number } | undefined {
  const places = new ByteOffsets(text);
  const [start, end] = [places.toBytes(from), places.toBytes(caret)];
  const runs = flatRuns(shape.spans);
  const at = runs.findIndex((run) =>
    start === end ? run.start <= start && run.end >= start : run.start < end && run.end > start,
  );
  const href = runs[at]?.href;
  if (!href) return undefined;
  let [first, last] = [at, at];
  // A link may be bold in one half.
  while (runs[first - 1]?.href === href && runs[first - 1]?.end === runs[first]?.start) first -= 1;
  while (runs[last + 1]?.href === href && runs[last + 1]?.start === runs[last]?.end) last += 1;
  return { href, start: runs[first]?.start ?? start, end: runs[last]?.end ?? end };
}
