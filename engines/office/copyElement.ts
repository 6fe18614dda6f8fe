import { XmlElement, XmlText } from './xmlNodes.ts';

/** The same element once more, to change or to put elsewhere while the first one stays as it is. */
export function copyElement(element: XmlElement): XmlElement {
  const copy = copyTag(element);
  for (const child of element.children) {
    copy.adopt(child instanceof XmlText ? new XmlText(child.source) : copyElement(child));
  }
  copy.changed = element.changed;
  return copy;
}

/** Without its content. */
export function copyTag(element: XmlElement): XmlElement {
  const copy = new XmlElement(element.namespace, element.local, element.origin);
  copy.changed = true;
  if (element.origin && !element.retagged) return copy;
  for (const { local, namespace } of [...copy.attributes, ...element.attributes]) {
    copy.set(local, element.get(local, namespace), namespace);
  }
  return copy;
}
