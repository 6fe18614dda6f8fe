import { copyTag } from '../../../office/copyElement.ts';
import type { OfficePackage } from '../../../office/officePackage.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { A } from '../../../office/names.ts';
import { partOf } from '../../read/names.ts';
import { placeholderOf } from '../../read/placeholders.ts';
import { textOfParagraph } from '../../read/plainText.ts';
import { putNotes } from '../../write/putNotes.ts';
import { notesOf } from '../held/heldDeck.ts';
import { shapesIn, treeOf } from '../held/slideTrees.ts';
import type { DeckWriter } from '../writer.ts';

/** Writes what the speaker says where somebody has changed it. */
export function saveNotes(
  { changes, now }: DeckWriter,
  saved: OfficePackage,
  { key, part }: { key: string; part: string },
  language: string,
): void {
  if (!changes.made(notesOf(key))) return;
  const text = now.notes(key);
  const notes = saved.related('notesSlide', part);
  const body = partOf(
    shapesIn(treeOf(notes === undefined ? undefined : saved.xml(notes))).find(
      (shape) => placeholderOf(shape)?.get('type') === 'body',
    ),
    'txBody',
  );
  if (body) writeParagraphs(body, text.split('\n'));
  else if (text !== '') putNotes(saved, part, text, language);
}

/** Paragraphs that say the same as before keep their looks. */
function writeParagraphs(body: XmlElement, lines: readonly string[]): void {
  const old = body.elements().filter(({ local }) => local === 'p');
  const free = [...old];
  const written = lines.map((line) => {
    const same = free.findIndex((one) => textOfParagraph(one) === line);
    return same < 0 ? line : (free.splice(same, 1)[0] ?? line);
  });
  for (const one of old) body.remove(one);
  for (const one of written) {
    body.insert(one instanceof XmlElement ? one : paragraphWith(one, old[0]));
  }
}

function paragraphWith(line: string, like: XmlElement | undefined): XmlElement {
  const paragraph = like ? copyTag(like) : new XmlElement(A, 'p');
  if (line === '') return paragraph;
  const run = new XmlElement(A, 'r');
  const letters = new XmlElement(A, 't');
  letters.text = line;
  run.insert(letters);
  paragraph.insert(run);
  return paragraph;
}
