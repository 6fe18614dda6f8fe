import { newList } from './ownLists.ts';
import { NEW_PAGE } from './paragraphProperties.ts';
import { EDIT, targetAt, type BlockPlace, type Writer } from './writer.ts';

// Commands on how a paragraph stands.

/**
 * "style" takes the names of `paragraphPropsJson`, "align" those of `paragraphAlign`; "indentLeft", "indentRight" and
 * "firstLine" take twips, "listLevel" a number from 0, "newPage" is "true" or "false".
 */
export function applyParaProp(
  writer: Writer,
  place: BlockPlace,
  key: string,
  value: string,
): boolean {
  const target = targetAt(writer, place);
  const chosen = target && heldProperty(writer, key, value, target.paragraph.look.format.rtl);
  if (!chosen) return false;
  writer.changes.edit(EDIT, target.nodes, () => writer.changes.set(target.id, ...chosen));
  return true;
}

/** As the changes hold it: the file counts from the side where lines begin. */
function heldProperty(
  { styles }: Writer,
  key: string,
  value: string,
  rtl = false,
): [name: string, value: string] | undefined {
  const mirrored = (side: string) => (rtl ? (SIDES[side] ?? side) : side);
  switch (key) {
    case 'style': {
      const style = styles.idOf(value);
      return style === undefined ? undefined : ['style', style];
    }
    case 'align':
      return ['align', value === 'justify' ? 'both' : mirrored(value)];
    case 'indentLeft':
      return [mirrored('left'), value];
    case 'indentRight':
      return [mirrored('right'), value];
    case 'firstLine':
      return ['first', value];
    case 'newPage':
      return [NEW_PAGE, value];
    case 'listLevel':
      return ['level', value];
    default:
      return undefined;
  }
}

const SIDES: Readonly<Record<string, string>> = { left: 'right', right: 'left' };

/**
 * "bullet", "none", or any other kind for numbers. The paragraphs up to `last` join a list of that kind beside them, or
 * begin one together.
 */
export function applyList(
  writer: Writer,
  place: BlockPlace,
  kind: string,
  last = place.block,
): boolean {
  const { changes, lists } = writer;
  const targets = Array.from({ length: last - place.block + 1 }, (_, more) =>
    targetAt(writer, { ...place, block: place.block + more }),
  ).filter((target) => target !== undefined);
  if (targets.length === 0) return false;
  const beside = [place.block - 1, last + 1].map((block) => {
    const { format, level } = targetAt(writer, { ...place, block })?.paragraph.look ?? {};
    const isAlike = level && (level.kind === 'bullet') === (kind === 'bullet');
    return isAlike && format?.list ? lists.nameOf(format.list) : undefined;
  });
  const list = kind === 'none' ? '0' : (beside.find((name) => name !== undefined) ?? newList(kind));
  const nodes = targets.flatMap((target) => target.nodes);
  changes.edit(EDIT, [...new Set(nodes)], () => {
    for (const { id } of targets) changes.set(id, 'list', list);
  });
  return true;
}
