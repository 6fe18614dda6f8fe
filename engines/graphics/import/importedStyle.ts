import { numberOf, type SvgNode } from './svgNode.ts';

export type Declarations = Readonly<Record<string, string>>;
/** What a drawing says of each of its classes. */
export type ClassStyles = ReadonlyMap<string, Declarations>;

export interface ImportStyle {
  stroke: string;
  fill: string;
  strokeWidth: number;
  /** Of all groups around it, in one. */
  opacity: number;
  /** Whatever else elements take over from those around them. */
  inherited: Declarations;
}

/** How a drawing looks that says nothing. */
export const ROOT_STYLE: ImportStyle = {
  stroke: 'none',
  fill: '#000000',
  strokeWidth: 1,
  opacity: 1,
  inherited: {},
};

const INHERITED = [
  'fill-opacity',
  'stroke-opacity',
  'fill-rule',
  'stroke-dasharray',
  'stroke-linecap',
  'stroke-linejoin',
  'color',
  'visibility',
  'font-family',
  'font-size',
  'font-weight',
  'font-style',
  'text-anchor',
];
const OWN = ['fill', 'stroke', 'stroke-width', 'opacity', 'display', 'stop-color', 'stop-opacity'];

/** What is said of an element itself: by its classes, then by its attributes, then by its "style". */
export function declarationsOf(node: SvgNode, classes: ClassStyles): Declarations {
  const { class: names = '', style = '' } = node.attributes;
  const declared: Record<string, string> = {};
  for (const name of names.split(/\s+/)) Object.assign(declared, classes.get(name));
  for (const name of [...INHERITED, ...OWN]) {
    const value = node.attributes[name];
    if (value !== undefined) declared[name] = value;
  }
  return { ...declared, ...readDeclarations(style) };
}

export function importedStyle(
  node: SvgNode,
  parent: ImportStyle,
  classes: ClassStyles,
): ImportStyle {
  const declared = declarationsOf(node, classes);
  const inherited = { ...parent.inherited };
  for (const name of INHERITED) {
    const value = declared[name]?.trim();
    if (value && value !== 'inherit') inherited[name] = value;
  }
  const paint = (name: 'fill' | 'stroke') => {
    const value = declared[name]?.trim();
    if (!value || value === 'inherit') return parent[name];
    return /^currentcolor$/i.test(value) ? (inherited['color'] ?? '#000000') : value;
  };
  const width = numberOf(declared['stroke-width']);
  const opacity = numberOf(declared['opacity']) ?? 1;
  return {
    // A line of no width is none.
    stroke: width === 0 ? 'none' : paint('stroke'),
    fill: paint('fill'),
    strokeWidth: width !== undefined && width > 0 ? width : parent.strokeWidth,
    opacity: parent.opacity * Math.min(1, Math.max(0, opacity)),
    inherited,
  };
}

function readDeclarations(text: string): Declarations {
  const declared: Record<string, string> = {};
  for (const part of text.split(';')) {
    const colon = part.indexOf(':');
    const value = part.slice(colon + 1).replace(/!important/i, '');
    if (colon > 0) declared[part.slice(0, colon).trim().toLowerCase()] = value.trim();
  }
  return declared;
}

/** The classes of a style sheet. Rules for anything else are not taken over. */
export function readClassStyles(sheet: string): ClassStyles {
  const classes = new Map<string, Declarations>();
  const rules = sheet.replace(/\/\*[\s\S]*?\*\//g, '').matchAll(/([^{}]+)\{([^{}]*)\}/g);
  for (const [, selectors = '', body = ''] of rules) {
    for (const selector of selectors.split(',')) {
      const [, name] = /^\s*\.([\w-]+)\s*$/.exec(selector) ?? [];
      if (name) classes.set(name, { ...classes.get(name), ...readDeclarations(body) });
    }
  }
  return classes;
}
