import { numberOf, numbersOf, type SvgNode } from './svgNode.ts';

/** A drawing that repeats itself without end is not followed. */
const MOST = 20_000;

/** The same drawing in fewer words: what refers to something holds it, and every turn is about the origin. */
export function rewriteSvg(root: SvgNode, byId: ReadonlyMap<string, SvgNode>): SvgNode | undefined {
  let count = 0;

  function rewrite(node: SvgNode, depth: number): SvgNode {
    count += 1;
    if (count > MOST || depth > 100) return { name: 'defs', attributes: {}, children: [] };
    const { transform } = node.attributes;
    const attributes: SvgNode['attributes'] = {
      ...node.attributes,
      ...(transform && { transform: aboutOrigin(transform) }),
    };
    const within = (children: readonly SvgNode[]) => children.map((one) => rewrite(one, depth + 1));
    switch (node.name) {
      case 'use': {
        const target = byId.get((attributes['href'] ?? attributes['xlink:href'] ?? '').slice(1));
        const { x = '0', y = '0' } = attributes;
        return {
          name: 'g',
          attributes: {
            ...attributes,
            transform: `${attributes['transform'] ?? ''} translate(${x} ${y})`,
          },
          children: target ? within([target.name === 'symbol' ? asGroup(target) : target]) : [],
        };
      }
      case 'switch':
        return {
          name: 'g',
          attributes,
          children: within(node.children.filter(isDrawn).slice(0, 1)),
        };
      case 'a':
        return { name: 'g', attributes, children: within(node.children) };
      case 'text':
        return linesOf({ ...node, attributes });
      case 'svg':
        return depth === 0
          ? { ...node, children: within(node.children) }
          : (within([asGroup(node)])[0] ?? node);
      case 'g':
        return { ...node, attributes, children: within(node.children) };
      default:
        return { ...node, attributes };
    }
  }

  const rewritten = rewrite(root, 0);
  return count > MOST ? undefined : rewritten;
}

const isDrawn = ({ name, attributes }: SvgNode) =>
  name !== '#text' && name !== 'foreignObject' && !attributes['requiredExtensions'];

/** `rotate(angle x y)` as three steps. */
const aboutOrigin = (transform: string) =>
  transform.replace(/rotate\s*\(([^)]*)\)/g, (whole, given: string) => {
    const [angle, x, y] = numbersOf(given);
    return x === undefined || y === undefined
      ? whole
      : `translate(${x} ${y}) rotate(${angle}) translate(${-x} ${-y})`;
  });

/** A drawing within a drawing, at its place. */
function asGroup(node: SvgNode): SvgNode {
  const { x = '0', y = '0', viewBox, width, height } = node.attributes;
  const [left = 0, top = 0, w, h] = numbersOf(viewBox);
  const scale = w && h ? Math.min((numberOf(width) ?? w) / w, (numberOf(height) ?? h) / h) : 1;
  const { class: names, style, ...others } = node.attributes;
  return {
    name: 'g',
    attributes: {
      ...(others['fill'] && { fill: others['fill'] }),
      ...(names && { class: names }),
      ...(style && { style }),
      transform: `translate(${x} ${y}) scale(${scale}) translate(${-left} ${-top})`,
    },
    children: node.children,
  };
}

/** Lines that say where they stand become texts of their own. */
function linesOf(node: SvgNode): SvgNode {
  const lines = node.children.filter(({ name }) => name !== '#text');
  if (!lines.some(({ attributes }) => attributes['x'] || attributes['y'])) return node;
  const { x = '0', y = '0', ...attributes } = node.attributes;
  return {
    name: 'g',
    attributes,
    children: lines.map((line) => ({
      ...line,
      name: 'text',
      attributes: { x, y, ...line.attributes },
    })),
  };
}
