import type { Block } from './block.ts';

/** Takes the blocks of a file in their order, and makes one of each row of a table. */
export class BlockList {
  readonly blocks: Block[] = [];
  /** The rows under way, each with its cells: a table may stand within another one. */
  readonly #rows: Block[][][] = [];

  add(block: Block): void {
    (this.#rows.at(-1)?.at(-1) ?? this.blocks).push(block);
  }

  beginRow(): void {
    this.#rows.push([]);
  }

  beginCell(): void {
    this.#rows.at(-1)?.push([]);
  }

  endRow(): void {
    const cells = this.#rows.pop() ?? [];
    const [first, ...more] = cells.flat();
    // Else the table only keeps apart what stands on a page.
    const isRow =
      more.length > 0 && cells.every((cell) => cell.length < 2 && cell[0]?.level === undefined);
    if (first && isRow) {
      this.add({ ...first, text: rowText(cells.map(([cell]) => cell?.text ?? '')) });
    } else for (const block of cells.flat()) this.add(block);
  }
}

/** The cells of a row on one line. */
export function rowText(cells: readonly string[]): string {
  const last = cells.findLastIndex((cell) => cell !== '');
  return cells
    .slice(0, last + 1)
    .map((cell) => cell.replace(/\s*\n\s*/g, ' '))
    .join(' | ');
}
