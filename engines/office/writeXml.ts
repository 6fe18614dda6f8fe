import { OUTERMOST, usualNamespace, type Scope } from './namespaces.ts';
import type { XmlFile } from './parseXml.ts';
import { escapeAttribute } from './xmlEscapes.ts';
import { XmlElement, type Origin, type XmlNode } from './xmlNodes.ts';

/** What nobody changed comes out as it was read, to the last blank. */
export function writeXml({ before, root, after }: XmlFile): string {
  return before + writeElement(root) + after;
}

export function writeElement(root: XmlElement, outside: Scope = OUTERMOST): string {
  const written: string[] = [];
  /** The next one last: nodes with what prefixes stand for around them, and tags that close. */
  const waiting: (string | { node: XmlNode; scope: Scope })[] = [{ node: root, scope: outside }];
  for (let next = waiting.pop(); next !== undefined; next = waiting.pop()) {
    if (typeof next === 'string') {
      written.push(next);
      continue;
    }
    const { node, scope } = next;
    if (!(node instanceof XmlElement)) {
      written.push(node.source);
    } else if (node.origin && !node.changed) {
      const { text, start, end } = node.origin;
      written.push(withDeclarations(text.slice(start, end), missing(node.origin, scope)));
    } else {
      const tag =
        node.origin && !node.retagged ? tagAsRead(node.origin, scope) : newTag(node, scope);
      const { children } = node;
      written.push(children.length === 0 ? `${tag.open}/>` : `${tag.open}>`);
      if (children.length === 0) continue;
      waiting.push(`</${tag.name}>`);
      for (const child of children.toReversed()) waiting.push({ node: child, scope: tag.inside });
    }
  }
  return written.join('');
}

interface Tag {
  name: string;
  /** Without its last sign. */
  open: string;
  inside: Scope;
}

/** Prefixes that an element has brought from another place, and that mean nothing or something else here. */
function missing({ outside, text, start, end }: Origin, scope: Scope): Scope {
  const brought = new Map<string, string>();
  if (outside === scope) return brought;
  // A search in all of the text would go to its end for each one.
  const own = text.slice(start, end);
  for (const [prefix, uri] of outside) {
    if ((scope.get(prefix) ?? '') === uri) continue;
    if (own.includes(prefix === '' ? '<' : prefix)) brought.set(prefix, uri);
  }
  return brought;
}

function withDeclarations(source: string, declared: Scope): string {
  if (declared.size === 0) return source;
  const name = nameAt(source, 0);
  const inner = source.slice(name.length + 1);
  // What the element declares itself holds.
  const own = inner.slice(0, inner.indexOf('>'));
  const added = [...declared].filter(([prefix]) => !own.includes(`${xmlns(prefix)}=`));
  return `<${name}${added.map(([prefix, uri]) => declaration(prefix, uri)).join('')}${inner}`;
}

const xmlns = (prefix: string) => (prefix === '' ? 'xmlns' : `xmlns:${prefix}`);
const declaration = (prefix: string, uri: string) => ` ${xmlns(prefix)}="${escapeAttribute(uri)}"`;

function nameAt(text: string, start: number): string {
  return /[^\s/>]+/y.exec(text.slice(start + 1, start + 300))?.[0] ?? '';
}

function tagAsRead(origin: Origin, scope: Scope): Tag {
  const { text, start, content, inside } = origin;
  const brought = missing(origin, scope);
  const open = withDeclarations(text.slice(start, content), brought).replace(/\/?>$/, '');
  return { name: nameAt(text, start), open, inside: joined(scope, brought, inside, origin) };
}

/** The same object as before where nothing was brought along, which spares the comparison below. */
function joined(scope: Scope, brought: Scope, inside: Scope, { outside }: Origin): Scope {
  return scope === outside ? inside : new Map([...scope, ...brought, ...ownOf(inside, outside)]);
}

const ownOf = (inside: Scope, outside: Scope) =>
  [...inside].filter(([prefix, uri]) => outside.get(prefix) !== uri);

function newTag(element: XmlElement, scope: Scope): Tag {
  const { origin } = element;
  const inside = new Map(scope);
  let declared = '';
  const declare = (prefix: string, uri: string) => {
    inside.set(prefix, uri);
    declared += declaration(prefix, uri);
  };
  const named = (namespace: string, local: string, isAttribute: boolean) => {
    if (namespace === '' && isAttribute) return local;
    let prefix = prefixFor(namespace, inside, isAttribute);
    if (prefix === undefined) {
      prefix = namespace === '' ? '' : freePrefix(inside);
      declare(prefix, namespace);
    }
    return prefix === '' ? local : `${prefix}:${local}`;
  };
  if (origin) {
    for (const [prefix, uri] of missing(origin, scope)) declare(prefix, uri);
    for (const [prefix, uri] of ownOf(origin.inside, origin.outside)) inside.set(prefix, uri);
  }
  const name = origin
    ? nameAt(origin.text, origin.start)
    : named(element.namespace, element.local, false);
  const attributes = element.attributes.map((one) => {
    const written = one.name ?? named(one.namespace, one.local, true);
    return ` ${written}="${escapeAttribute(one.value)}"`;
  });
  return { name, open: `<${name}${declared}${attributes.join('')}`, inside };
}

function prefixFor(namespace: string, scope: Scope, isAttribute: boolean): string | undefined {
  for (const [prefix, uri] of scope) {
    if (usualNamespace(uri) === namespace && !(isAttribute && prefix === '')) return prefix;
  }
  return undefined;
}

function freePrefix(scope: Scope): string {
  let number = 1;
  while (scope.has(`ns${number}`)) number += 1;
  return `ns${number}`;
}
