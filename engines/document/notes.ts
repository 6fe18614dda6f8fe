import type { XmlElement } from '../office/xmlNodes.ts';
import { attribute, childOf, isOn, valueOf, wholeNumber } from './file/names.ts';
import { marksIn, type MarkPlace } from './places.ts';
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

  /** By the id of its record. */
  story(id: string): Story | undefined {
    const known = this.#stories.get(id);
    if (known) return known;
    const [kind = '', name = ''] = id.split(' ');
    const root = this.#opened.nodes.text(name);
    if (!root) return undefined;
    const { parts, main } = this.#opened.file;
    const story = new Story(this.#opened, parts.related(`${kind}s`, main) ?? '', root);
    this.#stories.set(id, story);
    return story;
  }

  /** Where the body refers to them, in its order. */
  references(body: Story): NoteReference[] {
    // Most documents have none, and need not be searched for them.
    if (this.#stories.size === 0 && !this.#opened.nodes.hasNewNotes()) return [];
    const marks = [...marksIn(body, new Set(KINDS.map((kind) => `${kind}Reference`)))];
    return KINDS.flatMap((kind) =>
      marks
        .filter(({ thing }) => thing.local === `${kind}Reference`)
        .map((mark) => ({ ...mark, id: keyOf(kind, mark.thing) })),
    );
  }

  records(references: readonly NoteReference[]): NoteRecord[] {
    const settings = this.#opened.file.related('settings');
    let number = wholeNumber(valueOf(childOf(settings, 'footnotePr'), 'numStart')) ?? 1;
    return references.map(({ thing, id, block, cell, off }): NoteRecord => {
      // Some are marked by a sign of their own, which stands in the text.
      const isNumbered = !isOn(attribute(thing, 'customMarkFollows'));
      return {
        id,
        number: isNumbered ? number++ : 0,
        block,
        off,
        text: plainText(this.story(id)).trim(),
        ...(cell && { row: cell.row, col: cell.column }),
      };
    });
  }
}

export interface NoteReference extends MarkPlace {
  id: string;
}

const keyOf = (kind: string, element: XmlElement) => `${kind} ${attribute(element, 'id')}`;

export const plainText = (story: Story | undefined) =>
  Array.from(story?.paragraphs() ?? [], ({ reading }) => reading.text).join('\n');
