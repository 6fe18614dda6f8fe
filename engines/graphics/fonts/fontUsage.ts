import type { Drawn } from '../draw/drawn.ts';

/** What a drawing needs of a family. */
export interface FontUsage {
  codePoints: Set<number>;
  weights: Set<number>;
  italic: boolean;
}

/** Which letters stand in which fonts, by family. */
export function collectFontUsage(root: Element | Drawn): Map<string, FontUsage> {
  const usages = new Map<string, FontUsage>();
  collect('nodeType' in root ? drawnFrom(root) : root, undefined, usages);
  return usages;
}

const drawnFrom = (element: Element): Drawn => ({
  name: element.localName,
  attributes: Object.fromEntries([...element.attributes].map(({ name, value }) => [name, value])),
  children: [...element.childNodes].map((node) =>
    node instanceof Element ? drawnFrom(node) : (node.textContent ?? ''),
  ),
});

interface Look {
  family: string;
  weight: number;
  italic: boolean;
}

/** Parts of a text with a look of their own count for that. */
function collect(
  { name, attributes, children }: Drawn,
  around: Look | undefined,
  usages: Map<string, FontUsage>,
): void {
  const look = around || name === 'text' ? lookOf(attributes, around) : undefined;
  for (const child of children) {
    if (typeof child !== 'string') collect(child, look, usages);
    else if (look?.family && child !== '') addLetters(child, look, usages);
  }
}

function lookOf(attributes: Drawn['attributes'], around: Look | undefined): Look {
  const given = (name: string) => attributes[name]?.trim();
  const [family, weight, style] = ['font-family', 'font-weight', 'font-style'].map(given);
  return {
    family: family === undefined ? (around?.family ?? '') : firstFamily(family),
    weight: weight === undefined ? (around?.weight ?? 400) : Number.parseInt(weight, 10) || 400,
    italic: style === undefined ? (around?.italic ?? false) : style === 'italic',
  };
}

/** The one that a list of fonts begins with. */
export const firstFamily = (stack: string) =>
  (/"([^"]*)"|'([^']*)'/.exec(stack)?.slice(1).find(Boolean) ?? stack.split(',')[0] ?? '').trim();

function addLetters(text: string, look: Look, usages: Map<string, FontUsage>): void {
  const known = usages.get(look.family);
  const usage = known ?? { codePoints: new Set(), weights: new Set(), italic: false };
  if (!known) usages.set(look.family, usage);
  for (const letter of text) usage.codePoints.add(letter.codePointAt(0) ?? 0);
  usage.weights.add(look.weight);
  usage.italic ||= look.italic;
}
