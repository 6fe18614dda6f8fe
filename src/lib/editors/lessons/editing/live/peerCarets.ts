import type { LessonSeat } from '@dovrane/engines/lessons/together/carets.ts';
import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import type { EditorView } from '@tiptap/pm/view';
import { presenceColorFor } from '#lib/collab/presence.ts';
import { caretRectAt } from './caretPlace.ts';
import { placeOfBlock } from './alignDoc.ts';

/** Where somebody has the caret, in letters; "block" is the id of one. */
export interface PeerCaret {
  block: string;
  offset: number;
  name: string;
  color: string;
}

export const caretsIn = (crdt: FlowCrdt, others: Iterable<LessonSeat>): PeerCaret[] =>
  [...others].flatMap(({ caret = '', name, color }) => {
    const place = crdt.placeOfCaret(caret);
    if (!place) return [];
    const before = crdt.lesson.textOf(place.block)?.slice(0, place.at) ?? '';
    return { block: place.block, offset: [...before].length, name, color };
  });

/** What people get who have chosen no colour. */
const NO_COLOUR = '#f3a752';

export function drawPeerCarets(
  view: EditorView,
  layer: HTMLElement,
  peers: readonly PeerCaret[],
  unnamed: string,
): void {
  const { left, top } = layer.getBoundingClientRect();
  const carets = peers.flatMap(({ block, offset, name, color }) => {
    const place = placeOfBlock(view.state.doc, block);
    const element = place === undefined ? null : view.nodeDOM(place);
    if (!(element instanceof HTMLElement)) return [];
    const rect = caretRectAt(element, Math.max(0, offset));
    const isColour = /^#[\da-f]{3,8}$/i.test(color) && color.toLowerCase() !== NO_COLOUR;
    const caret = document.createElement('div');
    caret.className = 'lc-peer-caret';
    caret.style.cssText = `left:${rect.left - left}px;top:${rect.top - top}px;height:${rect.height}px`;
    caret.style.setProperty('--pc', isColour ? color : presenceColorFor(name, 'peer'));
    const flag = document.createElement('span');
    flag.className = 'lc-peer-flag';
    flag.textContent = name || unnamed;
    caret.append(flag);
    return [caret];
  });
  layer.replaceChildren(...carets);
}
