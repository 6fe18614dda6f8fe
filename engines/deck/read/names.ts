import { MC } from '../../office/names.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';

export const P = 'http://schemas.openxmlformats.org/presentationml/2006/main';

/** A child by its name alone: decks, charts and diagrams write the same things in namespaces of their own. */
export const partOf = (element: XmlElement | undefined, local: string): XmlElement | undefined =>
  element?.elements().find((one) => one.local === local);

/** The children; of what a file says twice, for newer and older programs, the form for older ones. */
export const elementsOf = (element: XmlElement | undefined): XmlElement[] =>
  (element?.elements() ?? []).flatMap(formOf);

export function formOf(element: XmlElement): XmlElement[] {
  if (!element.is(MC, 'AlternateContent')) return [element];
  const older = partOf(element, 'Fallback');
  return elementsOf(older?.elements().length ? older : partOf(element, 'Choice'));
}

export const isOn = (value: string | undefined) => value === '1' || value === 'true';

/** A number that a file writes, a percent sign included: "50%" is 50,000. */
export function numberOf(text: string | undefined): number | undefined {
  const number = Number.parseFloat(text ?? '');
  if (!Number.isFinite(number)) return undefined;
  return text?.trimEnd().endsWith('%') ? number * 1000 : number;
}
