import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Value } from '../../../together/loro.ts';
import { elementsOf, isOn, P, partOf } from '../../read/names.ts';
import type { Look } from './changeLooks.ts';
import { plainFill } from './fills.ts';
import { newElement } from './newElement.ts';
import { childFor, dropChildren, putChild } from './putChild.ts';

/** What people change of a slide itself. */
export const SLIDE_LOOKS = {
  /** It is passed over when the deck plays. */
  hidden: (slide, value) => slide.set('show', isOn(`${value}`) ? '0' : undefined),
  name: (slide, value) => partOf(slide, 'cSld')?.set('name', `${value}` || undefined),
  /** Six digits; "" for that of the layout. */
  background(slide, value) {
    const sheet = childFor(slide, P, 'cSld');
    const fill = value === '' ? undefined : plainFill(`${value}`);
    if (fill) putChild(sheet, newElement(`<p:bg><p:bgPr>${fill}<a:effectLst/></p:bgPr></p:bg>`));
    else dropChildren(sheet, ['bg']);
  },
  /** "push,l": the kind and direction of scenes; "" for none. */
  transition: setTransition,
} satisfies Readonly<Record<string, Look>>;

const SIDES = 'l u r d';
const CORNERS = 'lu ru ld rd';
const LAID = 'horz vert';

/** The ways to the next slide that the format knows, with their directions. */
const TRANSITIONS: Readonly<Record<string, string>> = {
  blinds: LAID,
  checker: LAID,
  circle: '',
  comb: LAID,
  cover: `${SIDES} ${CORNERS}`,
  cut: '',
  diamond: '',
  dissolve: '',
  fade: '',
  newsflash: '',
  plus: '',
  pull: `${SIDES} ${CORNERS}`,
  push: SIDES,
  random: '',
  randomBar: LAID,
  split: 'in out',
  strips: CORNERS,
  wedge: '',
  wheel: '',
  wipe: SIDES,
  zoom: 'in out',
};

function setTransition(slide: XmlElement, value: Value): void {
  const [kind = '', direction = ''] = `${value}`.split(',');
  const directions = TRANSITIONS[kind];
  if (kind !== '' && directions === undefined) return;
  // When it goes on by itself, and with which sound, is another matter.
  const old = elementsOf(slide).find(({ local }) => local === 'transition');
  const kept = ['advClick', 'advTm'].flatMap((name) => {
    const said = old?.get(name);
    return said === undefined ? [] : [`${name}="${said}"`];
  });
  const sound = partOf(old, 'sndAc');
  dropChildren(slide, ['transition']);
  if (kind === '' && kept.length === 0 && !sound) return;
  const towards = directions?.split(' ').includes(direction) ? ` dir="${direction}"` : '';
  const drawn = kind && `<p:${kind}${towards}/>`;
  const transition = newElement(
    `<p:transition ${['spd="med"', ...kept].join(' ')}>${drawn}</p:transition>`,
  );
  if (sound) transition.insert(sound);
  putChild(slide, transition);
}
