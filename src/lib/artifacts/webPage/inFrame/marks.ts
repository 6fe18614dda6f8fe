import { LOCATOR_ATTRIBUTE as MARK } from '@dovrane/engines/pages/locatorAttribute.ts';

export { MARK };

export const locatorOf = (element: Element) => element.getAttribute(MARK) ?? '';

/** The elements of the page by their place in its file. */
export function markedElements(page: Document = document): Map<string, Element> {
  const elements = [...page.querySelectorAll(`[${MARK}]`)].toReversed();
  // Browsers repeat some elements, such as a `b` that is never closed. The first one counts.
  return new Map(elements.map((element) => [locatorOf(element), element]));
}
