import {
  seenRuns,
  textOf,
  writeInline,
  type Formats,
  type Run,
} from '@dovrane/engines/lessons/markup/inline.ts';
import { Fragment, type Mark, type Node } from '@tiptap/pm/model';
import { lessonSchema } from './schema.ts';

const { marks, nodes } = lessonSchema;

const changesOf = ({ added, deleted }: Formats): readonly Mark[] => [
  ...(added === undefined ? [] : [marks.added.create({ by: added })]),
  ...(deleted === undefined ? [] : [marks.deleted.create({ by: deleted })]),
];

function marksOf(formats: Formats): readonly Mark[] {
  const { link, colour, code, bold, italic } = formats;
  return [
    ...changesOf(formats),
    ...(link === undefined ? [] : [marks.link.create({ href: link })]),
    ...(colour === undefined ? [] : [marks.colour.create({ colour })]),
    ...(italic ? [marks.italic.create()] : []),
    ...(bold ? [marks.bold.create()] : []),
    ...(code ? [marks.code.create()] : []),
  ];
}

/** The text of a block as its editor has it. */
export const inlineContent = (runs: readonly Run[]): Fragment =>
  Fragment.fromArray(
    runs.flatMap(({ text, formats }) => {
      const looks = marksOf(formats);
      return text
        .split(/(\n)/)
        .filter((piece) => piece !== '')
        .map((piece) =>
          piece === '\n'
            ? nodes.line_break.create(null, null, looks)
            : lessonSchema.text(piece, looks),
        );
    }),
  );

/** That of a block whose words learners see as they are. */
export const plainContent = (runs: readonly Run[]): Fragment =>
  Fragment.fromArray(
    runs.flatMap(({ text, formats }) => (text ? lessonSchema.text(text, changesOf(formats)) : [])),
  );

export const markupOf = (block: Node): string => writeInline(runsIn(block));

/** Its words as learners see them. */
export const wordsOf = (block: Node): string => textOf(seenRuns(runsIn(block)));

export function runsIn(block: Node): Run[] {
  const runs: Run[] = [];
  block.forEach((piece) => {
    runs.push({ text: piece.isText ? (piece.text ?? '') : '\n', formats: formatsOf(piece.marks) });
  });
  return runs;
}

function formatsOf(looks: readonly Mark[]): Formats {
  const formats: Formats = {};
  for (const { type, attrs } of looks) {
    if (type === marks.added) formats.added = String(attrs['by']);
    else if (type === marks.deleted) formats.deleted = String(attrs['by']);
    else if (type === marks.link) formats.link = String(attrs['href']);
    else if (type === marks.colour) formats.colour = String(attrs['colour']);
    else if (type === marks.bold) formats.bold = true;
    else if (type === marks.italic) formats.italic = true;
    else if (type === marks.code) formats.code = true;
  }
  return formats;
}
