import { crc32 } from '../office/crc32.ts';
import type { XmlElement } from '../office/xmlNodes.ts';
import { W14 } from './file/names.ts';
import type { Story } from './story.ts';

/**
 * Names paragraphs: as the file does, else by their place in it. Whoever opens the same file finds the same names, and
 * they hold for as long as it is open. Some files name two paragraphs alike: then the first one keeps the name.
 */
export class ParagraphIds {
  readonly #ids = new WeakMap<XmlElement, string>();
  readonly #taken = new Set<string>();
  readonly #first: number;

  constructor(digest: number, part: string) {
    this.#first = digest ^ crc32(new TextEncoder().encode(part));
  }

  /** Looks at what is new in a story. */
  take(story: Story): void {
    for (const { node } of story.paragraphs()) {
      if (this.#ids.has(node)) continue;
      const own = node.get('paraId', W14);
      const id = own && !this.#taken.has(own) ? own : this.#made(node);
      this.#ids.set(node, id);
      this.#taken.add(id);
    }
  }

  of(node: XmlElement): string {
    return this.#ids.get(node) ?? '';
  }

  #made(node: XmlElement): string {
    let id = '';
    let number = this.#first + (node.origin?.start ?? 0);
    do {
      // Programs take only those whose first bit is 0, and none that is 0 as a whole.
      id = (number & 0x7fffffff || 1).toString(16).toUpperCase().padStart(8, '0');
      number += 1;
    } while (this.#taken.has(id));
    return id;
  }
}
