import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';

/** Changes an element as one property says. */
export type Look = (element: XmlElement, value: Value) => void;

/** Lays properties over an element, in the order of the table; it knows nothing of the others. */
export function changeLooks(
  element: XmlElement,
  set: Readonly<Record<string, unknown>>,
  looks: Readonly<Record<string, Look>>,
): XmlElement {
  for (const [name, look] of Object.entries(looks)) {
    const value = set[name];
    if (isValue(value)) look(element, value);
  }
  return element;
}

const isValue = (value: unknown): value is Value =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean';
