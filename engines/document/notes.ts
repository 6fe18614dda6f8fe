import type { XmlElement } from '../office/xmlNodes.ts';
import { attribute, childOf, isOn, valueOf, wholeNumber } from './file/names.ts';
import { marksIn } from './places.ts';
import type { NoteRecord } from './records.ts';
import { Story, type Opened } from './story.ts';

const KINDS = ['footnote', 'endnote'] as const;

/** Footnotes and endnotes: both stand at the foot of their page, the ones numbered on from the others. */
export class Notes {
  readonly #opened: Opened;
  readonly #stories = new Map<string, Story>();

  constructor(opened: Opened) {
    this.#opened = opened;
    const { file } = opened;
    for (const kind of KINDS) {
      const part = file.parts.related(`${kind}s`, file.main) ?? '';
      for (const note of file.parts.xml(part)?.elements() ?? []) {
        // The others are the lines that part notes from the text.
        if ((attribute(note, 'type') ?? 'normal') !== 'normal') continue;
        this.#stories.set(keyOf(kind, note), new Story(opened, part, note));
      }
    }
  }

  stories(): Iterable<Story> {
    return this.#stories.values();
  }

  /** Those that the body refers to, in its order. */
  records(body: Story): NoteRecord[] {
    const settings = this.#opened.file.related('settings');
    let number = wholeNumber(valueOf(childOf(settings, 'footnotePr'), 'numStart')) ?? 1;
    // Most documents have none, and need not be searched for them.
    if (this.#stories.size === 0) return [];
    return KINDS.flatMap((kind) => {
      const references = [...marksIn(body, new Set([`${kind}Reference`]))];
      return references.map(({ thing, block, cell, off }): NoteRecord => {
        const id = keyOf(kind, thing);
        // Some are marked by a sign of their own, which stands in the text.
        const isNumbered = !isOn(attribute(thing, 'customMarkFollows'));
        return {
          id,
          number: isNumbered ? number++ : 0,
          block,
          off,
          text: plainText(this.#stories.get(id)).trim(),
          ...(cell && { row: cell.row, col: cell.column }),
        };
      });
    });
  }
}

const keyOf = (kind: string, element: XmlElement) => `${kind} ${attribute(element, 'id')}`;

export const plainText = (story: Story | undefined) =>
  Array.from(story?.paragraphs() ?? [], ({ reading }) => reading.text).join('\n');
