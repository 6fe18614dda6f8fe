import { personColour } from '../avatars/personColour.ts';
import { readableInk } from '../colours/readableInk.ts';
import type { TextPeer } from './editor.ts';
import type { LetterPlace, TextMirror } from './textMirror.ts';

const CARET = 'absolute w-0.5';
const TAG =
  'absolute left-0 rounded-sm px-1 font-sans text-2xs leading-4 font-medium whitespace-nowrap';
/** A name stands over other words: it goes once its person stays where they are. */
const TAG_MS = 3000;
const FADE_MS = 300;
/** As high as a line of the tag. */
const TAG_HEIGHT = 16;

interface DrawnPeer extends TextPeer {
  /** How long they have been there, in milliseconds. */
  since: number;
}

/** Draws where others are in a text: what they have selected, their carets, and their names. */
export function drawPeers(
  layer: HTMLElement,
  peers: readonly DrawnPeer[],
  mirror: TextMirror,
  length: number,
): void {
  const within = (at: number) => Math.max(0, Math.min(at, length));
  const { width } = mirror.element.getBoundingClientRect();
  const drawn = peers.flatMap(({ name, color, anchor, head, since }) => {
    const ink = personColour(color) ?? 'var(--dv-texte-2)';
    const caret = mirror.placeOf(within(head));
    const other = mirror.placeOf(within(anchor));
    const [from, to] = anchor < head ? [other, caret] : [caret, other];
    return [
      ...(anchor === head ? [] : selectionBoxes(from, to, width).map((box) => shade(box, ink))),
      caretWith({ name, ink, since }, caret, width),
    ];
  });
  layer.replaceChildren(...drawn);
}

/** The rest of the first line, all between, and the beginning of the last one. */
function selectionBoxes(from: LetterPlace, to: LetterPlace, width: number) {
  if (from.top === to.top) return [{ ...from, width: to.left - from.left }];
  const below = from.top + from.height;
  return [
    { ...from, width: width - from.left },
    { left: 0, top: below, width, height: to.top - below },
    { ...to, left: 0, width: to.left },
  ];
}

function shade(box: LetterPlace & { width: number }, ink: string): HTMLElement {
  const element = placed('absolute', box);
  element.style.width = `${box.width}px`;
  element.style.background = `color-mix(in srgb, ${ink} 28%, transparent)`;
  return element;
}

function caretWith(
  { name, ink, since }: { name: string; ink: string; since: number },
  place: LetterPlace,
  width: number,
): HTMLElement {
  const caret = placed(CARET, { ...place, left: place.left - 1 });
  caret.style.background = ink;
  const tag = document.createElement('span');
  tag.className = TAG;
  tag.textContent = name;
  tag.dataset['peerName'] = name;
  Object.assign(tag.style, {
    background: ink,
    color: readableInk(ink),
    // Above the line where there is room, and never beyond the edge.
    [place.top < TAG_HEIGHT ? 'top' : 'bottom']: '100%',
    ...(place.left > width / 2 && { left: 'auto', right: '0' }),
  });
  const fade = { duration: FADE_MS, delay: TAG_MS - since, fill: 'forwards' } as const;
  tag.animate({ opacity: [1, 0] }, fade);
  caret.append(tag);
  return caret;
}

function placed(look: string, { left, top, height }: LetterPlace): HTMLElement {
  const element = document.createElement('div');
  element.className = look;
  Object.assign(element.style, { left: `${left}px`, top: `${top}px`, height: `${height}px` });
  return element;
}
