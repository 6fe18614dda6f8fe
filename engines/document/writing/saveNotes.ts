import { OUTERMOST } from '../../office/namespaces.ts';
import type { OfficePackage } from '../../office/officePackage.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { attribute, W, wholeNumber } from '../file/names.ts';
import { NEW } from './sectionNow.ts';
import { newText, type Splice, type WriteParagraph } from './writeText.ts';
import type { Writer } from './writer.ts';

const TYPE = 'application/vnd.openxmlformats-officedocument.wordprocessingml.footnotes+xml';
/** The lines that part notes from the text; programs want them. */
const LINES = ['separator', 'continuationSeparator'].map(
  (type, at) =>
    `<w:footnote w:type="${type}" w:id="${at - 1}"><w:p><w:r><w:${type}/></w:r></w:p></w:footnote>`,
);

/** Gives notes that people made a number, and takes away those to which the text no longer refers. */
export function notesToSave(writer: Writer, saved: OfficePackage) {
  const { file } = writer.opened;
  const { main, body } = file;
  const root = file.related('footnotes');
  const numbers = new Map<string, number>();
  let last = Math.max(
    0,
    ...(root?.elements() ?? []).map((note) => wholeNumber(attribute(note, 'id')) ?? 0),
  );
  let gone = new Set<string>();

  function numberOf(id: string): number {
    const number = numbers.get(id) ?? (last += 1);
    numbers.set(id, number);
    return number;
  }
  const made = (write: WriteParagraph, scope: ReadonlyMap<string, string>, prefix: string) =>
    [...numbers].map(([id, number]) => {
      const name = `${prefix}footnote`;
      const content = newText(writer, id, write, scope);
      return `<${name} ${prefix}id="${number}">${content}</${name}>`;
    });

  return {
    /** For the text that refers to them, before all others. */
    withNumbers(text: string): string {
      const hasNotes = root ?? file.related('endnotes');
      const known = hasNotes ? referencesIn(body.origin?.text ?? '') : new Set<string>();
      gone = known.difference(hasNotes ? referencesIn(text) : known);
      return text.replaceAll(new RegExp(`"${NEW}(n[^"]+)"`, 'g'), (_, id) => `"${numberOf(id)}"`);
    },
    splices(part: XmlElement, write: WriteParagraph): Splice[] {
      const notes = part.elements().flatMap((note): Splice[] => {
        const isGone = gone.has(`${note.local} ${attribute(note, 'id')}`);
        return isGone && note.origin ? [{ ...note.origin, xml: '' }] : [];
      });
      const { contentEnd, inside, text = '', start = 0 } = part.origin ?? {};
      if (part !== root || contentEnd === undefined || !inside) return notes;
      const [, prefix = ''] = /^<([^\s:>]+:)?/.exec(text.slice(start, start + 100)) ?? [];
      const xml = made(write, inside, prefix).join('');
      return xml ? [...notes, { start: contentEnd, end: contentEnd, xml }] : notes;
    },
    /** A part for them, when the file has none. */
    finish(writeIn: (part: string) => WriteParagraph): void {
      if (root || numbers.size === 0) return;
      const name = `${main.slice(0, main.lastIndexOf('/') + 1)}footnotes.xml`;
      const scope = new Map([...OUTERMOST, ['w', W], ['r', R]]);
      const put = (text: string) => saved.put(name, new TextEncoder().encode(text), TYPE);
      // Its text can lead somewhere, and the part must be there for that.
      put('');
      const notes = [...LINES, ...made(writeIn(name), scope, 'w:')].join('');
      put(`<w:footnotes xmlns:w="${W}" xmlns:r="${R}">${notes}</w:footnotes>`);
      saved.relate(main, 'footnotes', name);
    },
  };
}

const REFERENCE = /<(?:[^\s:>]+:)?((?:foot|end)note)Reference\b[^>]*?:id="([^"]*)"/g;

const referencesIn = (text: string) =>
  new Set(Array.from(text.matchAll(REFERENCE), ([, kind, id]) => `${kind} ${id}`));
