import { copyElement } from '../../office/copyElement.ts';
import { relationshipsOf } from '../../office/partNames.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { changesOver } from '../../together/changesOver.ts';
import { openDocumentFile, type DocumentFile } from '../file/documentFile.ts';
import { R } from '../../office/names.ts';
import { attribute, OWN, W } from '../file/names.ts';
import { isCommentMark } from '../writing/commentMarks.ts';
import { blockKey } from './blockKey.ts';
import { bothChanged, versionOf, type Both, type Version } from './bothChanged.ts';
import { joinParagraphs } from './joinParagraphs.ts';

/**
 * Joins what two have made of one Word file: what either wrote, block by block, stands in the answer, and word by word
 * where both wrote in one paragraph. Null where both changed the same word or table, or the same of what the text refers
 * to. Load the library of shared documents first. Throws `UnreadableFile`.
 */
export function joinDocuments(
  base: Uint8Array,
  ours: Uint8Array,
  theirs: Uint8Array,
): Uint8Array | null {
  // Letters can be written into any paragraph, a picture or a note stays where it is.
  return writeInto(base, ours, theirs) ?? writeInto(base, theirs, ours);
}

function writeInto(base: Uint8Array, ours: Uint8Array, theirs: Uint8Array): Uint8Array | null {
  const [before, own, other] = [
    openDocumentFile(base),
    openDocumentFile(ours),
    openDocumentFile(theirs),
  ] as const;
  const [first, mine, their] = [before, own, other].map((file) => versionOf(blocksOf(file)));
  if (!first || !mine || !their) return null;
  const { paragraphs, filled } = bothChanged(first, mine, their);
  // What is joined word by word counts as one block that nobody has changed.
  const keysOver = (version: Version, side: keyof Both) => {
    const keys = [...version.keys];
    for (const [order, both] of paragraphs.entries()) keys[both[side]] = `joined ${order}`;
    return keys;
  };
  const changes = changesOver(
    keysOver(first, 'before').filter((_, place) => !filled.has(place)),
    keysOver(mine, 'own'),
    keysOver(their, 'other'),
  );
  if (!changes || !takeParts(before, own, other)) return null;
  const bring = bringing(own, other);
  for (const { before, put } of changes) {
    for (const at of put) {
      const block = mine.blocks[at] && bring(mine.blocks[at]);
      if (!block) return null;
      other.body.insert(block, their.blocks[before]);
    }
  }
  for (const at of changes.flatMap(({ gone }) => gone)) {
    if (their.blocks[at]) other.body.remove(their.blocks[at]);
  }
  const both = paragraphs.flatMap((one) => {
    const [was, now, theirs] = [
      first.blocks[one.before],
      mine.blocks[one.own],
      their.blocks[one.other],
    ];
    return was && now && theirs ? [{ before: was, now, theirs }] : [];
  });
  if (both.length === 0) return other.parts.save();
  return joinParagraphs(other, both, ours, { ours: bring, before: (to) => bringing(before, to) });
}

/** Whether two versions of a file differ in nothing but their comments. Throws `UnreadableFile`. */
export function sayTheSame(one: Uint8Array, other: Uint8Array): boolean {
  const [first, second] = [openDocumentFile(one), openDocumentFile(other)];
  const names = new Set([...namesIn(first), ...namesIn(second)]);
  const [blocks, others] = [blocksOf(first).map(blockKey), blocksOf(second).map(blockKey)];
  return (
    blocks.length === others.length &&
    blocks.every((key, at) => key === others[at]) &&
    [...names].every((name) => isSame(first.parts.bytes(name), second.parts.bytes(name)))
  );
}

const blocksOf = ({ body }: DocumentFile) => body.elements().filter((one) => !isCommentMark(one));

/** They are kept elsewhere, and each save writes all of them. */
const COMMENTS = /^comments/;

/** All parts but those that are joined piece by piece, and the comments. */
function namesIn({ main, parts }: DocumentFile): string[] {
  const related = parts.relationships(main).filter(({ type }) => COMMENTS.test(type));
  const apart = new Set(related.map(({ target }) => target));
  for (const name of [main, relationshipsOf(main), '[Content_Types].xml']) apart.add(name);
  return parts.names.filter((name) => !apart.has(name));
}

/** Takes over headers, notes, lists and what else only we have changed; false where both did. */
function takeParts(before: DocumentFile, own: DocumentFile, other: DocumentFile): boolean {
  for (const name of namesIn(own)) {
    const [was, our, their] = [before, own, other].map((file) => file.parts.bytes(name));
    if (!our || isSame(our, was) || isSame(our, their)) continue;
    if (!isSame(their, was)) return false;
    other.parts.put(name, our, own.parts.contentType(name));
  }
  return true;
}

const isSame = (one: Uint8Array | undefined, other: Uint8Array | undefined) =>
  one?.length === other?.length && (one?.every((byte, at) => byte === other?.[at]) ?? true);

/** Copies blocks of ours for their file, where what they refer to can have other names; nothing when it is not there. */
function bringing(own: DocumentFile, other: DocumentFile) {
  const targets = new Map<string, string>();
  const known = other.parts.relationships(other.main);
  for (const { id, type, target, external } of own.parts.relationships(own.main)) {
    const same = known.find(
      (one) => one.type === type && one.target === target && one.external === external,
    );
    if (same) targets.set(id, same.id);
    else if (!COMMENTS.test(type) && (external || other.parts.has(target)))
      targets.set(id, other.parts.relate(other.main, type, target, external));
  }
  const said = new Map([...commentsIn(other)].map(([id, comment]) => [comment, id]));
  const comments = new Map([...commentsIn(own)].map(([id, comment]) => [id, said.get(comment)]));

  return (block: XmlElement): XmlElement | undefined => {
    const copy = copyElement(block);
    const elements = [...copy.all()];
    for (const element of elements) {
      for (const { namespace, local, value } of element.attributes) {
        if (namespace !== R) continue;
        const target = targets.get(value);
        if (target === undefined) return undefined;
        element.set(local, target, R);
      }
      if (!isCommentMark(element)) continue;
      const comment = comments.get(attribute(element, 'id') ?? '');
      if (comment === undefined) element.parent?.remove(element);
      else element.set('id', comment, W);
    }
    return copy;
  };
}

/** What tells the comments of a file from each other, by their numbers there. */
const commentsIn = (file: DocumentFile) =>
  new Map(
    (file.related('comments')?.elements() ?? []).map((comment) => [
      attribute(comment, 'id') ?? '',
      comment.get('id', OWN) ?? `${attribute(comment, 'date')} ${comment.text}`,
    ]),
  );
