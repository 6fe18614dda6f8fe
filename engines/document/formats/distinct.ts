import { writeElement } from '../../office/writeXml.ts';
import type { Scope } from '../../office/namespaces.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';

/**
 * Properties come by the thousand and are few: each piece of XML has one number here, whatever it stands at, and what
 * follows from it is found once. 0 is for none.
 */
export class Distinct {
  readonly #elements: (XmlElement | undefined)[] = [undefined];
  /** Equal texts mean the same where the same prefixes hold. */
  readonly #numbers = new Map<Scope | undefined, Map<string, number>>();

  /** Of those that people changed: whoever has read one finds it unchanged. */
  readonly #changed = new WeakMap<XmlElement, number>();

  numberOf(element: XmlElement | undefined): number {
    if (!element) return 0;
    const known = this.#changed.get(element);
    if (known !== undefined) return known;
    const { origin, changed } = element;
    const isRead = origin && !changed;
    const text = isRead ? origin.text.slice(origin.start, origin.end) : writeElement(element);
    const scope = isRead ? origin.outside : undefined;
    const numbers = this.#numbers.get(scope) ?? new Map<string, number>();
    this.#numbers.set(scope, numbers);
    let number = numbers.get(text);
    if (number === undefined) {
      number = this.#elements.push(element) - 1;
      // A slice would keep the whole part in memory, but so do its elements.
      numbers.set(text, number);
    }
    if (!isRead) this.#changed.set(element, number);
    return number;
  }

  at(number: number): XmlElement | undefined {
    return this.#elements[number];
  }
}
