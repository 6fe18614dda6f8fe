import { freeName } from '../../../office/freeName.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import { escapeAttribute, escapeText } from '../../../office/xmlEscapes.ts';
import { P } from '../../read/names.ts';
import { commentsNow, hasOwnReview, type CommentRecord } from '../review/comments.ts';
import { OWN, PIXEL } from '../review/fileComments.ts';
import type { DeckWriter } from '../writer.ts';

const TYPE = 'application/vnd.openxmlformats-officedocument.presentationml';
const THREADS = 'http://schemas.microsoft.com/office/powerpoint/2012/main';
const KINDS = ['comments', 'commentAuthors', 'authors'];

const put = (saved: OfficePackage, part: string, kind: string, xml: string) =>
  saved.put(
    part,
    new TextEncoder().encode(`<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n${xml}`),
    `${TYPE}.${kind}+xml`,
  );

/** Writes all comments in the older form, which other programs read, once somebody has changed any. */
export function saveReview(writer: DeckWriter, saved: OfficePackage): void {
  if (!hasOwnReview(writer)) return;
  const { deck, now } = writer;
  const slides = now.slides();
  for (const part of [deck.presentationPart, ...slides.map((slide) => slide.part)]) {
    for (const { id, type } of saved.relationships(part)) {
      if (KINDS.includes(type)) saved.unrelate(part, id);
    }
  }
  const comments = commentsNow(writer);
  if (comments.length === 0) return;
  const names = [...new Set(comments.flatMap((one) => [one.author, ...one.replies.map(nameOf)]))];
  const counts = new Map<string, number>();
  const next = (author: string) => {
    const count = (counts.get(author) ?? 0) + 1;
    counts.set(author, count);
    return { author: names.indexOf(author), index: count };
  };
  for (const [slide, all] of Map.groupBy(comments, (one) => one.slide)) {
    const part = slides[slide]?.part;
    if (part === undefined) continue;
    const own = freeName(saved, 'ppt/comments/comment1.xml');
    const written = all.flatMap((comment) => {
      const first = next(comment.author);
      const parent = `<p15:parentCm authorId="${first.author}" idx="${first.index}"/>`;
      return [
        write(comment, first, ''),
        ...comment.replies.map((reply) =>
          write({ ...reply, x: comment.x, y: comment.y }, next(reply.author), parent),
        ),
      ];
    });
    put(saved, own, 'comments', `<p:cmLst xmlns:p="${P}">${written.join('')}</p:cmLst>`);
    saved.relate(part, 'comments', own);
  }
  const authors = names.map(
    (name, id) =>
      `<p:cmAuthor id="${id}" name="${escapeAttribute(name || '?')}" initials="${escapeAttribute(initialsOf(name))}" lastIdx="${counts.get(name) ?? 0}" clrIdx="${id}"/>`,
  );
  const part = freeName(saved, 'ppt/commentAuthors.xml');
  const list = `<p:cmAuthorLst xmlns:p="${P}">${authors.join('')}</p:cmAuthorLst>`;
  put(saved, part, 'commentAuthors', list);
  saved.relate(deck.presentationPart, 'commentAuthors', part);
}

const nameOf = ({ author }: { author: string }) => author;

const initialsOf = (name: string) =>
  name
    .split(/\s+/)
    .map((word) => [...word][0] ?? '')
    .join('')
    .slice(0, 3) || '?';

function write(
  { id, storedId = id, x, y, date, text, resolved }: Omit<CommentRecord, 'slide' | 'replies'>,
  { author, index }: { author: number; index: number },
  parent: string,
): string {
  const at = new Date(date);
  // Without a zone, as the form has it; the bias beside it says that none is meant.
  const time = Number.isNaN(at.getTime()) ? '' : ` dt="${at.toISOString().slice(0, -1)}"`;
  const threads = `<p:ext uri="{C676402C-5697-4E1C-873F-D02D1690AC5C}"><p15:threadingInfo xmlns:p15="${THREADS}" timeZoneBias="0">${parent}</p15:threadingInfo></p:ext>`;
  const own = `<p:ext uri="{6B6E9C0C-2C0F-4B0C-9B39-0D2F5A3E7C11}"><dv:comment xmlns:dv="${OWN}" id="${escapeAttribute(storedId)}"${resolved ? ' resolved="1"' : ''}/></p:ext>`;
  return `<p:cm authorId="${author}"${time} idx="${index}"><p:pos x="${Math.round(x / PIXEL)}" y="${Math.round(y / PIXEL)}"/><p:text>${escapeText(text)}</p:text><p:extLst>${threads}${own}</p:extLst></p:cm>`;
}
