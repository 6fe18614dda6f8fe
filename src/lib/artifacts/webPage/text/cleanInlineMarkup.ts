import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';

const INLINE = new Set(
  'a abbr b br cite code del em i img ins kbd mark q s small span strong sub sup time u'.split(' '),
);
/** They go with all that stands in them. */
const DROPPED = new Set(['script', 'style', 'template', 'iframe', 'object', 'svg']);
const ATTRIBUTES = new Set(['class', 'id', 'style', 'title', 'lang', 'dir']);
const OF_TAG: Readonly<Record<string, ReadonlySet<string>>> = {
  a: new Set(['href', 'target', 'rel']),
  img: new Set(['src', 'alt', 'width', 'height']),
};

/**
 * What stands in a line of a web page, without what people do not type there. Strictly, null as soon as there is
 * anything of that kind.
 */
export function cleanInlineMarkup(markup: string, strict = false): string | null {
  const template = document.createElement('template');
  template.innerHTML = markup;
  return clean(template.content, strict) ? template.innerHTML : null;
}

/** The same markup with all of its tags closed. */
export function closeTags(markup: string): string {
  const template = document.createElement('template');
  template.innerHTML = markup;
  const ends = (text: string) => text.split('</').length;
  return ends(template.innerHTML) === ends(markup) ? markup : template.innerHTML;
}

function clean(parent: ParentNode & Node, strict: boolean): boolean {
  for (const node of Array.from(parent.childNodes)) {
    if (node instanceof Text) continue;
    if (!(node instanceof Element)) {
      if (strict) return false;
      node.remove();
    } else if (!INLINE.has(node.localName)) {
      if (strict) return false;
      clean(node, strict);
      node.replaceWith(...(DROPPED.has(node.localName) ? [] : node.childNodes));
    } else if (!cleanAttributes(node, strict) || !clean(node, strict)) {
      return false;
    } else if (!strict && node.localName === 'span' && node.attributes.length === 0) {
      node.replaceWith(...node.childNodes);
    }
  }
  return true;
}

function cleanAttributes(element: Element, strict: boolean): boolean {
  for (const { name, value } of Array.from(element.attributes)) {
    if (isAllowed(element.localName, name, value)) continue;
    if (strict) return false;
    element.removeAttribute(name);
  }
  return true;
}

function isAllowed(tag: string, name: string, value: string): boolean {
  if (ATTRIBUTES.has(name) || name.startsWith('aria-')) return true;
  const isOfTag = OF_TAG[tag]?.has(name) ?? false;
  return isOfTag && (name !== 'href' || safeAddress(value, { phone: true }) !== null);
}
