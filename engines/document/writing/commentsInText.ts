import type { XmlElement } from '../../office/xmlNodes.ts';
import { MARKS } from '../comments.ts';
import { marksIn } from '../places.ts';
import { isCommentMark, marksOf, withComments, type CommentMark } from './commentMarks.ts';
import type { CommentNow } from './commentsNow.ts';
import type { ParagraphNow } from './paragraphNow.ts';
import type { Splice, WriteParagraph } from './writeText.ts';
import type { Writer } from './writer.ts';

/** For saving: puts the comments into the text, in the place of those that stand there. */
export function commentsInText({ now, comments, body }: Writer): {
  now: readonly CommentNow[] | undefined;
  paragraph: (id: string) => ParagraphNow | undefined;
  /** What differs in paragraphs that are else as the file has them. */
  splices: (write: WriteParagraph) => Splice[];
} {
  const all = comments.changed();
  if (!all) return { now: all, paragraph: now.paragraph, splices: () => [] };
  const marks = new Map<XmlElement, readonly CommentMark[]>();
  for (const { paragraph } of marksIn(body, MARKS)) marks.set(paragraph.node, []);
  for (const [node, own] of marksOf(all)) marks.set(node, own);
  const byId = new Map(Array.from(marks.keys(), (node) => [now.idOf(node) ?? '', node]));

  return {
    now: all,
    paragraph(id) {
      const node = byId.get(id);
      const { reading } = body.paragraph(node) ?? {};
      const own = now.paragraph(id);
      const paragraph = node && reading ? (own ?? now.paragraphAsRead(id)) : own;
      return paragraph && node && reading
        ? withComments(paragraph, reading, marks.get(node) ?? [])
        : paragraph;
    },
    splices(write) {
      const untouched = [...byId].flatMap(([id, node]): Splice[] => {
        const { origin } = node;
        if (!origin || now.paragraph(id)) return [];
        const { start, end, outside } = origin;
        return [{ start, end, xml: write({ id, element: node, node: id }, outside) }];
      });
      // They can also stand between paragraphs.
      const between = body
        .blocks()
        .marks.flatMap(({ mark }): Splice[] =>
          mark.origin && isCommentMark(mark) ? [{ ...mark.origin, xml: '' }] : [],
        );
      return [...untouched, ...between];
    },
  };
}
