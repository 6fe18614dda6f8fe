import { markedElements, MARK } from './marks.ts';

/**
 * The page follows its file. Beside it stands the file as a tree of its own, and what differs between that and the new
 * text is changed in both. All else stays: where somebody has scrolled to, what they typed, and what scripts have made.
 */
export interface FollowedSource {
  /** False when the page has to load anew: a script has changed, or has taken away what changed. */
  take(text: string): boolean;
  /** Puts an element back to what the file says: somebody has typed in it. */
  restore(element: Element): void;
}

/** `text` is that of the file as the page was made of it. */
export function followSource(text: string, page: Document = document): FollowedSource {
  const file = parse(text);
  /** From the nodes of the file to those of the page. */
  const shown = new WeakMap<Node, Node>([[file.documentElement, page.documentElement]]);
  const marked = markedElements(page);
  let isMoved = false;
  eachElement(file, (element, locator) => {
    const found = marked.get(locator);
    if (found) shown.set(element, found);
  });
  pair(file.documentElement);

  /** What has no mark is found by its neighbours. */
  function pair(parent: Element): void {
    const place = shown.get(parent);
    let next = place?.firstChild ?? null;
    for (const node of parent.childNodes) {
      let found = shown.get(node) ?? next;
      while (found && !isSameKind(found, node)) found = found.nextSibling;
      if (found) shown.set(node, found);
      // A script may have moved it.
      if (found?.parentNode === place) next = found?.nextSibling ?? null;
      if (node instanceof Element) pair(node);
    }
  }

  /** A copy for the page of something that is new in the file. */
  function copyOf(node: Node): Node {
    const copy = page.importNode(node, isScript(node));
    shown.set(node, copy);
    isMoved = true;
    if (copy instanceof Element) copy.append(...Array.from(node.childNodes, copyOf));
    return copy;
  }

  function update(old: Node, next: Node): boolean {
    if (old.isEqualNode(next)) return true;
    const place = shown.get(old);
    if (!place?.isConnected || isScript(old) || isScript(next)) return false;
    if (!(old instanceof Element && next instanceof Element && place instanceof Element)) {
      // A script has written something else there.
      if (place.nodeValue !== old.nodeValue) return false;
      place.nodeValue = old.nodeValue = next.nodeValue;
      return true;
    }
    for (const name of new Set([...old.getAttributeNames(), ...next.getAttributeNames()])) {
      const value = next.getAttribute(name);
      if (value === old.getAttribute(name)) continue;
      for (const element of [old, place]) {
        if (value === null) element.removeAttribute(name);
        else element.setAttribute(name, value);
      }
    }
    return updateChildren(old, next);
  }

  function updateChildren(old: Element, next: Element): boolean {
    const [before, after] = [[...old.childNodes], [...next.childNodes]];
    let at = 0;
    for (const [place, node] of after.entries()) {
      const current = before[at];
      if (current?.isEqualNode(node)) {
        at += 1;
        continue;
      }
      const comesLater = (one: Node) =>
        !isBlank(one) && after.slice(place + 1).some((next) => next.isEqualNode(one));
      const same = before.findIndex((one, index) => index > at && one.isEqualNode(node));
      if (same > at && !before.slice(at, same).some(comesLater)) {
        if (!before.slice(at, same).every(remove)) return false;
        at = same + 1;
      } else if (current && isSameKind(current, node) && !comesLater(current)) {
        if (!update(current, node)) return false;
        at += 1;
      } else if (!insert(old, node, current ?? null)) return false;
    }
    return before.slice(at).every(remove);
  }

  function remove(node: ChildNode): boolean {
    if (hasScript(node)) return false;
    isMoved = true;
    const place = shown.get(node);
    if (place instanceof Element || place instanceof CharacterData) place.remove();
    node.remove();
    return true;
  }

  function insert(parent: Element, node: Node, before: ChildNode | null): boolean {
    const place = shown.get(parent);
    if (hasScript(node) || !place) return false;
    const last = before ? before.previousSibling : parent.lastChild;
    parent.insertBefore(node, before);
    const [next, previous] = [before && shown.get(before), last && shown.get(last)];
    const copy = copyOf(node);
    if (next?.parentNode === place) place.insertBefore(copy, next);
    else if (previous?.parentNode === place) place.insertBefore(copy, previous.nextSibling);
    else if (!before && !last) place.appendChild(copy);
    else return false;
    return true;
  }

  /** Everything behind something new, or gone, stands elsewhere in the file now. */
  function mark(): void {
    if (!isMoved) return;
    isMoved = false;
    eachElement(file, (element, locator) => {
      const place = shown.get(element);
      if (place instanceof Element && place.getAttribute(MARK) !== locator) {
        place.setAttribute(MARK, locator);
      }
    });
  }

  return {
    take(text) {
      const next = parse(text);
      const isFollowed =
        templatesOf(file) === templatesOf(next) &&
        update(file.documentElement, next.documentElement);
      if (isFollowed) mark();
      return isFollowed;
    },
    restore(element) {
      eachElement(file, (own) => {
        if (shown.get(own) === element) {
          element.replaceChildren(...Array.from(own.childNodes, copyOf));
        }
      });
      mark();
    },
  };
}

/** Here scripts are off, where `noscript` would be read otherwise than in the page. */
const parse = (text: string) =>
  new DOMParser().parseFromString(
    text
      .replaceAll(/<noscript/gi, '<template data-noscript')
      .replaceAll(/<\/noscript/gi, '</template'),
    'text/html',
  );

/** Comparing nodes leaves out what stands in templates, and scripts build on it. */
const templatesOf = (file: Document) =>
  Array.from(
    file.querySelectorAll('template:not([data-noscript])'),
    ({ innerHTML }) => innerHTML,
  ).join('\n');

/** The elements below `html` with their places, in the order of the file. */
function eachElement(file: Document, tell: (element: Element, locator: string) => void): void {
  const look = (parent: Element, before: string) => {
    let next = parent.firstElementChild;
    for (let at = 0; next; at += 1) {
      tell(next, `${before}${at}`);
      look(next, `${before}${at}/`);
      next = next.nextElementSibling;
    }
  };
  look(file.documentElement, '');
}

const isSameKind = (one: Node, other: Node) => one.nodeName === other.nodeName;
const isBlank = (node: Node) => node.nodeType === Node.TEXT_NODE && !node.nodeValue?.trim();
const isScript = ({ nodeName }: Node) => /^(script|template)$/i.test(nodeName);
const hasScript = (node: Node) =>
  isScript(node) || (node instanceof Element && node.querySelector('script') !== null);
