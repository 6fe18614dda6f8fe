import { deleteSlide } from '../slides/editSlides.ts';
import { deleteShape } from '../shapes/placeShapes.ts';
import { EDIT, newName, type DeckWriter } from '../writer.ts';
import type { Author } from './author.ts';

/** The node with slides and shapes that somebody would take away. */
const DELETIONS = 'deletions~';

export interface DeletionRecord {
  id: string;
  slide: number;
  /** 0 for the whole slide. */
  shapeId: number;
  text: string;
  author: string;
  authorId: string;
  authorKind: string;
  date: string;
}

interface Proposed extends Author {
  key: string;
  shape: number;
  text: string;
  at: string;
}

/** Answers its id; "" when the slide is gone. */
export function proposeDeletion(
  { changes, now }: DeckWriter,
  { key, shape, text }: Pick<Proposed, 'key' | 'shape' | 'text'>,
  author: Author,
): string {
  if (now.indexOf(key) < 0) return '';
  const id = newName().slice(1);
  const proposed: Proposed = { ...author, key, shape, text, at: new Date().toISOString() };
  changes.edit(EDIT, [], () => changes.set(DELETIONS, id, JSON.stringify(proposed)));
  return id;
}

/** Those whose slide or shape is still there. */
export function deletionsNow(writer: DeckWriter): DeletionRecord[] {
  const { changes, now } = writer;
  return Object.entries(changes.get(DELETIONS)).flatMap(([id, value]) => {
    if (typeof value !== 'string') return [];
    const { key, shape, text, name, id: authorId, kind, at }: Proposed = JSON.parse(value);
    const slide = now.indexOf(key);
    if (slide < 0 || (shape !== 0 && shapeAt(writer, key, shape) < 0)) return [];
    const who = { author: name, authorId, authorKind: kind };
    return [{ id, slide, shapeId: shape, text, ...who, date: at }];
  });
}

const shapeAt = (writer: DeckWriter, key: string, id: number) =>
  writer.refresh(key)?.scene.shapes.findIndex((shape) => (shape.id || shape.cell?.table) === id) ??
  -1;

export function resolveDeletion(writer: DeckWriter, id: string, accept: boolean): boolean {
  const { changes, now } = writer;
  const found = deletionsNow(writer).find((one) => one.id === id);
  if (changes.get(DELETIONS)[id] === undefined) return false;
  changes.edit(EDIT, [], () => changes.set(DELETIONS, id, undefined));
  const key = found && now.slides()[found.slide]?.key;
  if (!accept || !found || key === undefined) return true;
  if (found.shapeId === 0) return deleteSlide(writer, key);
  return deleteShape(writer, found.slide, shapeAt(writer, key, found.shapeId));
}
