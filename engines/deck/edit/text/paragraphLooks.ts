import type { XmlElement } from '../../../office/xmlNodes.ts';
import { numberOf, partOf } from '../../read/names.ts';
import { referenceTo } from '../../read/references.ts';
import type { ListKind } from '../../scene.ts';
import { tableIn } from '../held/slideTrees.ts';
import { listValue } from '../looks/lists.ts';
import { cellsIn } from '../now/tableNow.ts';
import { keyAt, wholeOf, type DeckWriter } from '../writer.ts';
import { paragraphsOf } from '../held/heldBody.ts';

interface FoundParagraph {
  key: string;
  /** The shape or cell that holds it. */
  shape: XmlElement;
  level: number;
  list: ListKind;
}

/** The paragraph of a run, as it is now. */
function paragraphAt(writer: DeckWriter, slide: number, order: number): FoundParagraph | undefined {
  const key = keyAt(writer, slide);
  const read = key === undefined ? undefined : writer.lastRead(key);
  const run = read?.runs[order];
  const shape = run && holderOf(writer, run.node);
  if (key === undefined || !read || !run || !shape) return undefined;
  const paragraph = paragraphsOf(partOf(shape, 'txBody') ?? shape)[run.paragraph];
  return {
    key,
    shape,
    level: numberOf(partOf(paragraph, 'pPr')?.get('lvl')) ?? 0,
    list: read.scene.shapes[run.shape]?.lk?.[run.paragraph] ?? 0,
  };
}

function holderOf({ now }: DeckWriter, node: string): XmlElement | undefined {
  const whole = wholeOf(node);
  const shape = now.shape(whole);
  const table = shape && shape.nodes.get(shape.element)?.table;
  const rows = shape && tableIn(shape.element);
  if (whole === node || !table || !rows) return shape?.element;
  return [...cellsIn(rows, whole, table)].find(([name]) => name === node)?.[1];
}

export const levelAt = (writer: DeckWriter, slide: number, run: number): number =>
  paragraphAt(writer, slide, run)?.level ?? 0;

export const listAt = (writer: DeckWriter, slide: number, run: number): ListKind =>
  paragraphAt(writer, slide, run)?.list ?? 0;

/** The value of the look `list` where this run stands. */
export function listThere(writer: DeckWriter, slide: number, run: number, kind: string): string {
  const found = paragraphAt(writer, slide, run);
  const context = found && writer.now.contextOf(found.key);
  return found && context ? listValue(kind, { ...found, context }) : kind;
}

/** What stands for a link: an address, "#" and the key of a slide, or nothing. Undefined for one that leads nowhere. */
export function linkTo({ now }: DeckWriter, address: string): string | undefined {
  if (address === '') return '';
  if (address.startsWith('#')) {
    const slide = now.slides().find(({ key }) => key === address.slice(1));
    return slide && referenceTo({ type: 'slide', target: slide.part, external: false });
  }
  return /^(https?|mailto):/i.test(address)
    ? referenceTo({ type: 'hyperlink', target: address, external: true })
    : undefined;
}
