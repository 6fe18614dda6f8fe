import type { XmlElement } from '../../office/xmlNodes.ts';

/** What the first of several properties says that says anything: shape, layout and master, from near to far. */
export function nearest<Found>(
  properties: readonly (XmlElement | undefined)[],
  find: (properties: XmlElement | undefined) => Found | undefined,
): Found | undefined {
  for (const one of properties) {
    const found = find(one);
    if (found !== undefined) return found;
  }
  return undefined;
}
