import type { XmlElement } from '../office/xmlNodes.ts';
import { R } from '../office/names.ts';
import {
  attribute,
  childOf,
  flagOf,
  isOn,
  TWIPS_TO_PIXEL,
  twipsOf,
  valueOf,
  W,
  wholeNumber,
} from './file/names.ts';
import type { SectionRecord } from './records.ts';
import type { Opened, Story } from './story.ts';

/** Without a size in the file: A4, and an inch around the text. */
const USUAL = { w: 11_910, h: 16_845, margin: 1440, edge: 720 };

const TYPES: readonly string[] = ['continuous', 'evenPage', 'oddPage', 'nextColumn'];
const isType = (text: string): text is SectionRecord['type'] => TYPES.includes(text);
const MOST_COLUMNS = 45;
const VARIANTS = ['default', 'first', 'even'];

export interface Sections {
  records: SectionRecord[];
  /** The parts of all headers and footers, by their handles. */
  zones: string[];
  /** How wide the text is where a block stands, in twips. */
  roomAt: (block: number) => number;
  /** How high something there can be, in pixels. */
  heightAt: (block: number) => number;
}

/** The sections of the body. Each one's properties stand in its last paragraph, those of the last one at the end. */
export function sectionsOf(opened: Opened, body: Story): Sections {
  const { nodes } = opened;
  const zones: string[] = [];
  const records: SectionRecord[] = [];
  let from = 0;
  const add = (properties: XmlElement | undefined, next: number) => {
    records.push(sectionRecord(opened, properties, { from, before: records.at(-1), zones }));
    from = next;
  };
  const { blocks } = body.blocks();
  for (const [block, { node }] of blocks.entries()) {
    const own = node.is(W, 'p') ? childOf(nodes.properties(node), 'sectPr') : undefined;
    if (own) add(own, block + 1);
  }
  const last = nodes.children(body.root).findLast((node) => node.is(W, 'sectPr'));
  if (last || from < blocks.length || records.length === 0) add(last, blocks.length);
  return {
    records,
    zones,
    heightAt(block) {
      const { h = 0, mt = 0, mb = 0 } = records.findLast((one) => one.from <= block) ?? {};
      return h - mt - mb;
    },
    roomAt(block) {
      const section = records.findLast((one) => one.from <= block);
      if (!section) return 0;
      const { w, ml, mr, cols, colGap } = section;
      return ((w - ml - mr - (cols - 1) * colGap) / cols) * TWIPS_TO_PIXEL;
    },
  };
}

function sectionRecord(
  { file, nodes }: Opened,
  properties: XmlElement | undefined,
  { from, before, zones }: { from: number; before: SectionRecord | undefined; zones: string[] },
): SectionRecord {
  const size = childOf(properties, 'pgSz');
  const margins = childOf(properties, 'pgMar');
  const columns = childOf(properties, 'cols');
  const numbers = childOf(properties, 'pgNumType');
  const lines = childOf(properties, 'lnNumType');
  const every = wholeNumber(attribute(lines, 'countBy'));
  const start = wholeNumber(attribute(numbers, 'start'));
  // A margin below 0 only says that the text never yields to the header.
  const margin = (side: string, usual: number) =>
    pixels(Math.abs(twipsOf(attribute(margins, side)) ?? usual));
  const length = (element: XmlElement | undefined, name: string, usual: number) =>
    pixels(twipsOf(attribute(element, name)) || usual);
  const handles = (kind: string, old: SectionRecord['headers'] | undefined) => {
    const found: SectionRecord['headers'] = old ? [...old] : [-1, -1, -1];
    for (const reference of properties?.elements() ?? []) {
      if (!reference.is(W, `${kind}Reference`)) continue;
      const part = file.target(file.main, reference.get('id', R))?.name ?? '';
      const variant = VARIANTS.indexOf(attribute(reference, 'type') ?? 'default');
      if (variant < 0 || !nodes.text(part)) continue;
      if (!zones.includes(part)) zones.push(part);
      found[variant] = zones.indexOf(part);
    }
    return found;
  };
  const type = valueOf(properties, 'type') ?? '';
  const border = childOf(properties, 'pgBorders')?.elements()[0];
  const isEven = isOn(attribute(columns, 'equalWidth') ?? '1');
  const own = columns?.elements().filter((one) => one.is(W, 'col')) ?? [];
  const gap = isEven ? columns : own[0];
  const evenColumns = wholeNumber(attribute(columns, 'num')) ?? 1;
  return {
    from,
    type: isType(type) ? type : 'nextPage',
    w: length(size, 'w', USUAL.w),
    h: length(size, 'h', USUAL.h),
    mt: margin('top', USUAL.margin),
    mb: margin('bottom', USUAL.margin),
    ml: margin('left', USUAL.margin) + margin('gutter', 0),
    mr: margin('right', USUAL.margin),
    hy: margin('header', USUAL.edge),
    fy: margin('footer', USUAL.edge),
    titlePg: flagOf(properties, 'titlePg') ?? false,
    headers: handles('header', before?.headers),
    footers: handles('footer', before?.footers),
    cols: Math.max(1, Math.min(isEven ? evenColumns : own.length, MOST_COLUMNS)),
    colGap: pixels(twipsOf(attribute(gap, 'space')) ?? USUAL.edge),
    colLine: isOn(attribute(columns, 'sep')),
    ...(start !== undefined && { start }),
    fmt: attribute(numbers, 'fmt') ?? 'decimal',
    ...(every && { lines: { every, pages: attribute(lines, 'restart') !== 'continuous' } }),
    ...(border && { bdr: borderOf(border) }),
  };
}

const pixels = (twips: number) => Math.round(twips / TWIPS_TO_PIXEL);

function borderOf(line: XmlElement) {
  const colour = attribute(line, 'color') ?? 'auto';
  const eighths = Number(attribute(line, 'sz') ?? 4);
  return { c: colour === 'auto' ? '000000' : colour, w: borderPixels(eighths) };
}

/** Widths of lines are eighths of a point. */
export const borderPixels = (eighths: number) => Math.round((eighths * 100) / 6) / 100;
