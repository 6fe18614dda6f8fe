import { copyElement } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { R } from '../../office/names.ts';
import { attribute, childOf, W } from '../file/names.ts';
import type { Variant } from '../records.ts';
import { putProperty } from './putProperty.ts';

// What people changed in a section is held with the paragraph that ends it, or with the body for the last one.

const SIDES = ['top', 'right', 'bottom', 'left'] as const;
export type Side = (typeof SIDES)[number];

/** The property that holds a margin, in twips. */
export const marginOf = (side: Side) => `margin ${side}`;

const ZONES = ['header', 'footer'].flatMap((kind) =>
  ([0, 1, 2] as const).map((variant) => ({ kind, variant, name: zoneOf(kind, variant) })),
);
/** The property that says that a section has a header or footer which the file lacks. */
export function zoneOf(kind: string, variant: Variant): string {
  return `${kind} ${variant}`;
}
const TYPES = ['default', 'first', 'even'];

/** Names a header or footer that people made. Whoever makes the same one writes in the same text. */
export const newZone = (owner: string, property: string) =>
  `z${owner}-${property.replace(' ', '-')}`;
/** Stands in the place of a relationship until it is saved; nobody can have written it in a text. */
export const NEW = `new-${crypto.randomUUID()}:`;

/** The properties of a section with what was changed in them. */
export function sectionNow(
  section: XmlElement | undefined,
  owner: string,
  set: Readonly<Record<string, unknown>>,
): XmlElement | undefined {
  const margins = SIDES.filter((side) => set[marginOf(side)] !== undefined);
  const zones = ZONES.filter(({ name }) => set[name] === true);
  if (!margins.length && !zones.length) return section;
  const now = section ? copyElement(section) : new XmlElement(W, 'sectPr');
  if (margins.length > 0) {
    const old = childOf(now, 'pgMar');
    const given = Object.entries(USUAL_MARGINS)
      .filter(([side]) => attribute(old, side) === undefined)
      .map(([side, length]) => [side, `${length}`]);
    const chosen = margins.map((side) => [side, String(set[marginOf(side)])]);
    putProperty(now, 'pgMar', Object.fromEntries([...given, ...chosen]));
  }
  for (const { kind, variant, name } of zones) {
    const reference = new XmlElement(W, `${kind}Reference`);
    reference.set('type', TYPES[variant], W);
    reference.set('id', NEW + newZone(owner, name), R);
    // It led nowhere, or there would be no new one.
    const old = now
      .elements()
      .find((one) => one.is(W, reference.local) && attribute(one, 'type') === TYPES[variant]);
    if (old) now.remove(old);
    now.insert(reference, now.elements()[0]);
  }
  return now;
}

/** Where the file says nothing, in twips. */
export const USUAL_MARGINS = {
  top: 1440,
  right: 1440,
  bottom: 1440,
  left: 1440,
  header: 720,
  footer: 720,
  gutter: 0,
};
