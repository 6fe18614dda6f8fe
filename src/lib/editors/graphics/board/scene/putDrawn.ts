import type { Drawn } from '@dovrane/engines/graphics/draw/drawn.ts';

const SVG = 'http://www.w3.org/2000/svg';

/** Puts what is drawn into the page. Of an element that stood there before, only what differs is changed. */
export function putDrawn(drawn: Drawn, before?: { drawn: Drawn; element: Element }): Element {
  if (before?.drawn === drawn) return before.element;
  if (before?.drawn.name !== drawn.name) return build(drawn);
  const { element } = before;
  for (const name of Object.keys(before.drawn.attributes)) {
    if (!(name in drawn.attributes)) element.removeAttribute(name);
  }
  for (const [name, value] of Object.entries(drawn.attributes)) {
    if (before.drawn.attributes[name] !== value) element.setAttribute(name, value);
  }
  drawn.children.forEach((child, at) => {
    const old = before.drawn.children[at];
    const node = element.childNodes[at];
    if (
      typeof child === 'string' ||
      typeof old === 'string' ||
      !(node instanceof Element) ||
      !old
    ) {
      if (child !== old || !node) replace(element, node, nodeOf(child));
    } else {
      const next = putDrawn(child, { drawn: old, element: node });
      if (next !== node) node.replaceWith(next);
    }
  });
  while (element.childNodes.length > drawn.children.length) element.lastChild?.remove();
  return element;
}

function build({ name, attributes, children }: Drawn): Element {
  const element = document.createElementNS(SVG, name);
  for (const [key, value] of Object.entries(attributes)) element.setAttribute(key, value);
  element.append(...children.map(nodeOf));
  return element;
}

const nodeOf = (child: Drawn | string): Element | string =>
  typeof child === 'string' ? child : build(child);

function replace(parent: Element, old: ChildNode | undefined, next: Element | string): void {
  if (old) old.replaceWith(next);
  else parent.append(next);
}
