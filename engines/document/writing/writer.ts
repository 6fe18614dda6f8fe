import type { Changes } from '../../changes/changes.ts';
import { isContentsLine } from '../paragraphRecords.ts';
import type { Opened, Paragraph, Story } from '../story.ts';
import type { Block } from '../text/blocks.ts';
import { isLocked } from '../text/formFields.ts';
import type { CommentsNow } from './commentsNow.ts';
import type { DocumentNow } from './documentNow.ts';
import type { HeldDocument, PartNow } from './heldDocument.ts';
import type { OwnLists } from './ownLists.ts';
import type { OwnStyles } from './ownStyles.ts';
import type { HeldParagraph } from './places.ts';

/** The history that all commands share. */
export const EDIT = 'edit';

/** All that commands need to write in a document. */
export interface Writer {
  opened: Opened;
  held: HeldDocument;
  changes: Changes<readonly PartNow[]>;
  now: DocumentNow;
  lists: OwnLists;
  styles: OwnStyles;
  body: Story;
  comments: CommentsNow;
}

/** A block among those that a command counts. */
export interface BlockPlace {
  story: Story;
  blocks: readonly Block[];
  block: number;
}

/** A paragraph that a command may write in. */
export interface Target {
  id: string;
  paragraph: Paragraph;
  held: HeldParagraph;
  /** The nodes of the file with its text. */
  nodes: readonly string[];
}

/** Whether something stands in a content control that nobody may change. */
export function isShut({ now, held }: Writer, id: string): boolean {
  for (let at = now.holderOf(id); at !== undefined; at = now.holderOf(at)) {
    const element = held.nodes.elementOf(at);
    if (element && isLocked(element)) return true;
  }
  return false;
}

/** Nothing where people may not write, as in a table of contents, which is made anew. */
export function targetAt(writer: Writer, place: BlockPlace): Target | undefined {
  const target = anyTargetAt(writer, place);
  return target && !isContentsLine(target.paragraph) ? target : undefined;
}

/** Also in a table of contents. */
export function anyTargetAt(
  writer: Writer,
  { story, blocks, block }: BlockPlace,
): Target | undefined {
  const { now, held } = writer;
  const paragraph = story.paragraph(blocks[block]?.node);
  if (!paragraph) return undefined;
  const id = now.idOf(paragraph.node);
  if (id === undefined || isShut(writer, id)) return undefined;
  const text = now.paragraph(id) ?? held.partsAsRead(id)[0];
  const nodes = text && new Set([text.end, ...text.segments].map(({ node }) => node));
  return nodes && { id, paragraph, held: text, nodes: [...nodes] };
}
