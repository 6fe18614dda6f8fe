/** What a text document holds, without a word about how its file is written. */
export type Block =
  | { kind: 'heading'; level: number; words: Words }
  | { kind: 'paragraph'; words: Words }
  | { kind: 'quote'; inside: readonly Block[] }
  | {
      kind: 'list';
      /** The first number, where there are numbers. */
      start: number | undefined;
      items: readonly (readonly Block[])[];
    }
  | {
      kind: 'table';
      columns: readonly ('left' | 'center' | 'right')[];
      /** The first one names the columns. */
      rows: readonly (readonly Words[])[];
    }
  | { kind: 'code'; text: string }
  | { kind: 'picture'; path: string; alt: string; caption: string };

export type Words = readonly Piece[];

/** Words that look alike, or a footnote about those before it. */
export type Piece = (Look & { text: string }) | { note: Words };

export interface Look {
  bold?: true;
  italic?: true;
  struck?: true;
  code?: true;
  href?: string;
}

/** What is there to be read, without footnotes. */
export function plainTextOf(words: Words): string {
  return words.map((piece) => ('note' in piece ? '' : piece.text)).join('');
}

/** Parts of a document, each of which begins with a main heading; what stands before the first one belongs to it. */
export function sectionsOf(blocks: readonly Block[]): Block[][] {
  const isBegin = (block: Block) => block.kind === 'heading' && block.level === 1;
  const sections: Block[][] = [];
  for (const block of blocks) {
    const last = sections.at(-1);
    if (last && !(isBegin(block) && last.some(isBegin))) last.push(block);
    else sections.push([block]);
  }
  return sections;
}

/** The paths of all pictures. */
export function picturesIn(blocks: readonly Block[]): string[] {
  return blocks.flatMap((block) => {
    if (block.kind === 'picture') return block.path;
    if (block.kind === 'quote') return picturesIn(block.inside);
    return block.kind === 'list' ? block.items.flatMap(picturesIn) : [];
  });
}
