import type { OfficePackage } from '../../office/officePackage.ts';
import { escapeAttribute, escapeText } from '../../office/xmlEscapes.ts';
import { MC } from '../../office/names.ts';
import { OWN, W, W14, W15 } from '../file/names.ts';
import type { CommentNow } from './commentsNow.ts';

const TYPES = 'application/vnd.openxmlformats-officedocument.wordprocessingml';
const RELATED = 'http://schemas.microsoft.com/office/2011/relationships/commentsExtended';
const HEAD = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';
/** They name the comments of the file as it was. */
const OTHERS = ['commentsIds', 'commentsExtensible'];

/** Writes the texts of all comments; who answers whom, and what is done, stands in a part of its own. False when both are there already. */
export function saveComments(
  saved: OfficePackage,
  main: string,
  comments: readonly CommentNow[],
): boolean {
  const texts = `${HEAD}<w:comments xmlns:w="${W}" xmlns:w14="${W14}" xmlns:mc="${MC}" xmlns:own="${OWN}" mc:Ignorable="w14 own">${comments.map(commentXml).join('')}</w:comments>`;
  const more = `${HEAD}<w15:commentsEx xmlns:w15="${W15}" xmlns:mc="${MC}" mc:Ignorable="w15">${comments.map(moreXml).join('')}</w15:commentsEx>`;
  const isSame = [
    putPart(saved, main, 'comments', 'comments', texts),
    putPart(saved, main, 'commentsExtended', RELATED, more),
  ].every((one) => one);
  for (const { id, type, target } of saved.relationships(main)) {
    if (!OTHERS.includes(type)) continue;
    saved.unrelate(main, id);
    saved.drop(target);
  }
  return !isSame;
}

function putPart(
  saved: OfficePackage,
  main: string,
  kind: string,
  relationship: string,
  text: string,
): boolean {
  const known = saved.related(kind, main);
  const name = known ?? `${main.slice(0, main.lastIndexOf('/') + 1)}${kind}.xml`;
  if (known && new TextDecoder().decode(saved.bytes(name)) === text) return true;
  saved.put(name, new TextEncoder().encode(text), `${TYPES}.${kind}+xml`);
  if (!known) saved.relate(main, relationship, name);
  return false;
}

/** Names its last paragraph, by which the other part knows it. */
const nameOf = (id: number) => (0x60000000 + id).toString(16).toUpperCase();

function commentXml({ id, author, date, text, storedId }: CommentNow): string {
  const lines = text.split('\n');
  const paragraphs = lines.map((line, at) => {
    const name = at === lines.length - 1 ? ` w14:paraId="${nameOf(id)}"` : '';
    const letters = line.replaceAll('\t', ' ');
    return `<w:p${name}><w:r><w:t xml:space="preserve">${escapeText(letters)}</w:t></w:r></w:p>`;
  });
  const initials = Array.from(author.matchAll(/(?<!\S)\S/gu), ([letter]) => letter).join('');
  const own = storedId ? ` own:id="${escapeAttribute(storedId)}"` : '';
  return `<w:comment w:id="${id}" w:author="${escapeAttribute(author)}" w:date="${escapeAttribute(date.replace(/\.\d+/, ''))}" w:initials="${escapeAttribute(initials)}"${own}>${paragraphs.join('')}</w:comment>`;
}

function moreXml({ id, parent, resolved }: CommentNow): string {
  const to = parent === undefined ? '' : ` w15:paraIdParent="${nameOf(parent)}"`;
  return `<w15:commentEx w15:paraId="${nameOf(id)}"${to} w15:done="${resolved ? 1 : 0}"/>`;
}
