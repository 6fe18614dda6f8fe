export type BlockKind = 'eyebrow' | 'title' | 'heading' | 'subheading' | 'text' | 'item';

export interface AuditBlock {
  kind: BlockKind;
  text: string;
}

const SKIPPED = new Set(['BUTTON', 'SCRIPT', 'STYLE', 'NAV']);
const KINDS: Readonly<Record<string, BlockKind>> = {
  H1: 'title',
  H2: 'heading',
  H3: 'subheading',
  LI: 'item',
  TR: 'item',
};

/** What is read on a sheet, in its order. */
export function sheetBlocks(sheet: Element): AuditBlock[] {
  return [...sheet.children].flatMap((element) => {
    if (SKIPPED.has(element.tagName) || element.matches('.actions, .no-pdf')) return [];
    const kind =
      element.tagName === 'P'
        ? element.classList.contains('eyebrow')
          ? 'eyebrow'
          : 'text'
        : KINDS[element.tagName];
    if (!kind) return sheetBlocks(element);
    const text = textOf(element);
    return text ? [{ kind, text }] : [];
  });
}

/** In one line. What stands side by side is parted by a dot, unless the words part it. */
export function textOf(node: Node): string {
  if (node instanceof Text) return node.data.replace(/\s+/g, ' ').trim();
  let [line, last] = ['', null as Node | null];
  for (const child of node.childNodes) {
    if (!(child instanceof Element || child instanceof Text)) continue;
    const text = textOf(child);
    if (!text) continue;
    const isApart =
      (last instanceof Element || child instanceof Element) &&
      !/[·:,—→]$/.test(line) &&
      !/^[·:,—→]/.test(text);
    line += last ? (isApart ? ' · ' : ' ') + text : text;
    last = child;
  }
  return line;
}
