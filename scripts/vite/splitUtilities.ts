import { parse, type AtRule, type Rule } from 'postcss';

interface Utility {
  rule: Rule;
  /** The conditions around the rule, the outermost first. */
  around: AtRule[];
  names: string[];
  properties: Set<string>;
  isKept: boolean;
  level: number;
}

/**
 * Divides the utilities of a built style sheet into those to keep and those for a later sheet. Their order decides which
 * of two wins on an element, and two sheets can't keep it: what wins over a utility of the other sheet stands in a
 * higher layer now.
 */
export function splitUtilities(css: string, keeps: (name: string) => boolean) {
  const sheet = parse(css);
  const layer = sheet.nodes.find(
    (node) => node.type === 'atrule' && node.name === 'layer' && node.params === 'utilities',
  );
  if (layer?.type !== 'atrule') throw new Error('The style sheet has no layer of utilities.');
  const utilities = inLevels(layer, keeps);
  const count = Math.max(...utilities.map(({ level }) => level)) + 1;
  const order = `@layer ${Array.from({ length: count }, (_, level) => `u${level}`).join()};`;
  const layered = (some: readonly Utility[]) => `@layer utilities{${order}${inLayers(some)}}`;
  const rest = utilities.filter(({ isKept }) => !isKept);
  layer.replaceWith(layered(utilities.filter(({ isKept }) => isKept)));
  return {
    kept: sheet.toString(),
    later: layered(rest),
    laterNames: new Set(rest.flatMap(({ names }) => names)),
  };
}

function inLevels(layer: AtRule, keeps: (name: string) => boolean): Utility[] {
  const utilities: Utility[] = [];
  layer.walkRules((rule) => {
    if (rule.parent?.type === 'rule') return;
    const utility = read(rule, layer, keeps);
    for (const earlier of utilities) {
      const level = earlier.level + (utility.isKept === earlier.isKept ? 0 : 1);
      if (level > utility.level && !utility.properties.isDisjointFrom(earlier.properties))
        utility.level = level;
    }
    utilities.push(utility);
  });
  return utilities;
}

function read(rule: Rule, layer: AtRule, keeps: (name: string) => boolean): Utility {
  const around: AtRule[] = [];
  for (let node = rule.parent; node !== layer && node?.type === 'atrule'; node = node.parent)
    around.unshift(node as AtRule);
  const names = [...rule.selector.matchAll(/\.((?:\\.|[\w-])+)/g)].map(([, name = '']) =>
    name.replace(/\\(.)/g, '$1'),
  );
  const properties = new Set<string>();
  let isKept = names.some(keeps);
  rule.walkDecls(({ prop, important }) => {
    if (!important) properties.add(wholeOf(prop));
    // Among these the lowest layer wins: all stay together in the first.
    else isKept = true;
  });
  return { rule, around, names, properties, isKept, level: 0 };
}

/** The property that sets this one too: `padding` for `padding-left`. */
function wholeOf(property: string): string {
  if (property.startsWith('--')) return property;
  const plain = property.replace(/^-(webkit|moz)-/, '');
  return WHOLES.exec(plain)?.[0] ?? (/^(top|right|bottom|left)$/.test(plain) ? 'inset' : plain);
}

const WHOLES =
  /^(align|animation|background|border|flex|font|grid|inset|justify|margin|mask|outline|overflow|padding|place|scroll|text-decoration|transition)(?=-)/;

function inLayers(utilities: readonly Utility[]): string {
  const levels = Map.groupBy(utilities, ({ level }) => level);
  return [...levels]
    .toSorted(([one], [other]) => one - other)
    .map(([level, inIt]) => `@layer u${level}{${together(inIt)}}`)
    .join('');
}

/** The rules as text; neighbours under the same conditions share them. */
function together(utilities: readonly Utility[]): string {
  let text = '';
  let open: readonly AtRule[] = [];
  for (const { rule, around } of utilities) {
    if (conditions(around) !== conditions(open)) {
      text += '}'.repeat(open.length) + conditions(around);
      open = around;
    }
    text += rule.toString();
  }
  return text + '}'.repeat(open.length);
}

const conditions = (around: readonly AtRule[]) =>
  around.map(({ name, params }) => `@${name} ${params}{`).join('');
