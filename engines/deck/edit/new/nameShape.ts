import { treeOf } from '../held/slideTrees.ts';
import type { DeckWriter } from '../writer.ts';

/** What a shape is for those who name it; any other kind is the name of a preset form. */
const KINDS = {
  textBox: 'Text box',
  picture: 'Picture',
  video: 'Film',
  audio: 'Sound',
  chart: 'Chart',
  table: 'Table',
  group: 'Group',
};
type NewKind = keyof typeof KINDS;

/** With a number, so that lists of objects and assistive technology tell it from the others of its slide. */
export function nameShape(
  { now, nameOf }: Pick<DeckWriter, 'now' | 'nameOf'>,
  key: string | undefined,
  kind: string,
): string {
  const name = nameOf?.(kind) ?? (isKind(kind) ? KINDS[kind] : nameOfForm(kind));
  const root = key === undefined ? undefined : now.root(key);
  const taken = new Set(
    Array.from(treeOf(root)?.all() ?? [], (one) => (one.local === 'cNvPr' ? one.get('name') : '')),
  );
  let number = 1;
  while (taken.has(`${name} ${number}`)) number += 1;
  return `${name} ${number}`;
}

const isKind = (kind: string): kind is NewKind => kind in KINDS;

const FORMS: Readonly<Record<string, string>> = {
  rect: 'Rectangle',
  roundRect: 'Rounded rectangle',
  rtTriangle: 'Right triangle',
  plus: 'Cross',
  star5: 'Star',
  straightConnector1: 'Arrow',
  bentConnector3: 'Elbow connector',
  curvedConnector3: 'Curved connector',
};

/** What a preset form is called. */
const nameOfForm = (form: string): string =>
  FORMS[form] ??
  form
    .replaceAll(/(?<=[a-z])[A-Z]/g, (letter) => ` ${letter.toLowerCase()}`)
    .replace(/\d+$/, '')
    .replace(/^./, (letter) => letter.toUpperCase());
