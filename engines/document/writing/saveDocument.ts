import type { Scope } from '../../office/namespaces.ts';
import { OfficePackage } from '../../office/officePackage.ts';
import { writeElement } from '../../office/writeXml.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, valueOf, W } from '../file/names.ts';
import { commentsInText } from './commentsInText.ts';
import { filledSplices } from './filledControls.ts';
import { ownPart } from './flow.ts';
import { picturesToSave } from './newPictures.ts';
import { newZones } from './newZones.ts';
import { saveComments } from './saveComments.ts';
import { notesToSave } from './saveNotes.ts';
import { NEW_ID } from './revisionFormats.ts';
import { writeParagraph } from './writeParagraph.ts';
import { textNow, type WriteParagraph } from './writeText.ts';
import type { Writer } from './writer.ts';

/** The file with its changes: what differs is written anew, and all else copied. */
export function saveDocument(writer: Writer, unknown: string): Uint8Array {
  const { opened, lists, styles, held } = writer;
  const { parts, main, body } = opened.file;
  const source = parts.save();
  const saved = new OfficePackage(source);
  const usedLists = new Set<string>();
  const usedStyles = new Set<string>();
  const comments = commentsInText(writer);
  const shared = {
    piecesInRun: held.piecesInRun,
    spans: new Set<XmlElement>(),
  };
  const writeIn = (part: string): WriteParagraph => {
    const writing = { ...shared, relate: (address: string) => relationTo(saved, part, address) };
    return (shown, scope) => {
      const { id } = shown;
      const paragraph = comments.paragraph(id);
      // A newer version of this program can have added what only it can write.
      if (!paragraph || ownPart(shown)?.set['kind'] !== undefined) return sentence(unknown, scope);
      usedStyles.add(valueOf(paragraph.properties, 'pStyle') ?? '');
      usedLists.add(valueOf(childOf(paragraph.properties, 'numPr'), 'numId') ?? '');
      return writeElement(writeParagraph(held.nodes.elementOf(id), paragraph, writing), scope);
    };
  };
  const withIds = idsAfter(body.origin?.text ?? '');
  const writeNew = (part: string): WriteParagraph => {
    const write = writeIn(part);
    return (shown, scope) => withIds(write(shown, scope));
  };
  const zones = newZones(writer, saved, writeNew);
  const notes = notesToSave(writer, saved);
  const withPictures = picturesToSave(writer, saved);
  let isSame = true;
  for (const [part, root] of held.texts) {
    const write = writeIn(part);
    const others = [
      ...filledSplices(writer, root.origin?.text ?? ''),
      ...(root === body ? comments.splices(write) : notes.splices(root, write)),
    ];
    const withNumbers = root === body ? notes.withNumbers : (text: string) => text;
    const now = withPictures(part, textNow(writer, root, write, others));
    const text = withIds(withNumbers(zones.withTheirs(now)));
    if (text === root.origin?.text) continue;
    isSame = false;
    saved.putText(part, text, parts);
  }
  if (comments.now && saveComments(saved, main, comments.now)) isSame = false;
  if (isSame) return source;
  notes.finish(writeNew);
  lists.write(saved, main, usedLists);
  styles.write(saved, main, usedStyles);
  return saved.save();
}

/** Gives new tracked changes numbers that nothing has yet, in the order of the text. */
function idsAfter(source: string): (text: string) => string {
  let last: number | undefined;
  const next = () => {
    last ??= source
      .matchAll(/:id="(\d{1,9})"/g)
      .reduce((most, [, id]) => Math.max(most, Number(id)), 0);
    return (last += 1);
  };
  return (text) => text.replaceAll(`"${NEW_ID}"`, () => `"${next()}"`);
}

function sentence(text: string, scope: Scope): string {
  const letters = new XmlElement(W, 't');
  letters.text = text;
  const run = new XmlElement(W, 'r');
  run.insert(letters);
  const paragraph = new XmlElement(W, 'p');
  paragraph.insert(run);
  return writeElement(paragraph, scope);
}

/** The id of a relationship of this part that leads there. */
function relationTo(parts: OfficePackage, part: string, address: string): string {
  const known = parts.relationships(part).find((one) => one.external && one.target === address);
  return known?.id ?? parts.relate(part, 'hyperlink', address, true);
}
