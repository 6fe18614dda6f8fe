import type { List } from '../formats/numbering.ts';
import { writeNumber } from '../../text/writeNumber.ts';

/** Counts the paragraphs of all lists, in the order of the text. */
export class ListCounters {
  readonly #numbers = new Map<string, (number | undefined)[]>();
  readonly #begun = new Set<string>();

  /** What stands before the next paragraph of that level. */
  next(id: number, list: List, at: number): string {
    const level = list.levels.get(at);
    if (!level) return '';
    const numbers = this.#numbers.get(list.counter) ?? [];
    this.#numbers.set(list.counter, numbers);
    const start = list.begins.get(at);
    const last = numbers[at];
    const begins = start !== undefined && !this.#begun.has(`${id} ${at}`);
    this.#begun.add(`${id} ${at}`);
    numbers[at] = begins ? start : last === undefined ? (start ?? level.start) : last + 1;
    for (const [deeper, { restart }] of list.levels) {
      if (deeper > at && (restart ?? deeper) > at) numbers[deeper] = undefined;
    }
    if (level.kind === 'bullet') return level.text;
    return level.text.replaceAll(/%(\d)/g, (_, digit: string) => {
      const named = list.levels.get(Number(digit) - 1);
      const number = numbers[Number(digit) - 1] ?? named?.start ?? 1;
      return writeNumber(number, level.digits ? 'decimal' : (named?.kind ?? 'decimal'));
    });
  }
}
