import { SECTION, sectionsNow } from '../now/sections.ts';
import { setProperty, type DeckWriter } from '../writer.ts';

/** Answers its id. It begins with this slide and ends before the next one. */
export function addSection(writer: DeckWriter, key: string, name: string): string {
  return setProperty(writer, key, SECTION, name.trim()) ? key : '';
}

export const renameSection = (writer: DeckWriter, id: string, name: string): boolean =>
  sectionsNow(writer).some((one) => one.id === id) &&
  name.trim() !== '' &&
  addSection(writer, id, name) !== '';

/** Its slides join the section before. */
export const deleteSection = (writer: DeckWriter, id: string): boolean =>
  sectionsNow(writer).some((one) => one.id === id) && setProperty(writer, id, SECTION, '');

/** When the first slide of a section moves away, the section begins with the next one. Within an edit. */
export function keepSection(writer: DeckWriter, key: string): void {
  const section = sectionsNow(writer).find(({ id }) => id === key);
  const next = section?.slides[1];
  if (!section || next === undefined) return;
  writer.changes.set(next, SECTION, section.name);
  writer.changes.set(key, SECTION, '');
}

/** The slides that `keepSection` may touch. */
export const besideIn = (writer: DeckWriter, key: string): string[] => {
  const slides = sectionsNow(writer).find(({ id }) => id === key)?.slides ?? [];
  return slides.slice(0, 2);
};
