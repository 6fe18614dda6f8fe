import { FIELD_TEXT } from '../fields/face.ts';
import type { CodeEditorHandle, CodeEditorOptions } from './editor.ts';
import { keepAlike } from './keepAlike.ts';
import { areaOffset } from './lineBreaks.ts';
import { shareHistory } from './shareHistory.ts';
import { showPeers } from './showPeers.ts';
import { TextMirror } from './textMirror.ts';

/** Area and mirror lay the text out alike, so that a place in one is the same in the other. */
const TEXT = 'wrap-break-word whitespace-pre-wrap leading-relaxed';
const CODE = `${TEXT} font-mono text-sm`;
const PROSE = `${TEXT} font-sans ${FIELD_TEXT}`;
const AREA =
  'absolute inset-0 block size-full resize-none overflow-hidden bg-transparent px-4 py-3 text-texte focus-visible:outline-hidden';
const MIRROR = 'invisible *:min-h-lh';
const SCROLLER =
  'absolute inset-0 overflow-y-auto overscroll-contain rounded-[inherit] has-focus-visible:outline-2 has-focus-visible:-outline-offset-2 has-focus-visible:outline-focus';
const SHEET = 'relative min-h-full px-4 py-3';
/** Over the text itself, without its margins. */
const PEERS = 'pointer-events-none absolute inset-x-4 inset-y-3';

/** A text area that keeps to the shared text, and shows who else is in it. */
export function mountCodeEditor(
  host: HTMLElement,
  { text, presence, label, readOnly, prose }: CodeEditorOptions,
): CodeEditorHandle {
  const scroller = elementOf('div', SCROLLER);
  const sheet = elementOf('div', SHEET);
  const layer = elementOf('div', PEERS);
  const face = prose ? PROSE : CODE;
  const area = elementOf('textarea', `${AREA} ${face}`);
  const mirror = new TextMirror(`${MIRROR} ${face}`);
  Object.assign(area, { readOnly, ariaLabel: label, spellcheck: false, autocapitalize: 'off' });
  layer.ariaHidden = 'true';

  const stopKeeping = keepAlike(area, text, (end) => {
    mirror.write(area.value);
    if (end === undefined) return peers?.drawSoon();
    changeEnds(end);
    peers?.follow();
  });
  const changeEnds = shareHistory(area, text, (at) => {
    area.setSelectionRange(at, at);
    bringIntoView(at);
  });
  mirror.write(area.value);
  sheet.append(mirror.element, area, layer);
  scroller.append(sheet);
  host.append(scroller);
  const peers = presence && showPeers({ area, text, mirror, layer }, presence);

  function bringIntoView(at: number) {
    const { top, height } = mirror.placeOf(at);
    const { scrollTop, clientHeight } = scroller;
    const isSeen = top >= scrollTop && top + height <= scrollTop + clientHeight;
    if (!isSeen) scroller.scrollTop = top - clientHeight / 2;
  }

  return {
    unmount() {
      stopKeeping();
      peers?.stop();
      scroller.remove();
    },
    reveal(from, to) {
      const shared = text.read();
      const start = areaOffset(shared, from);
      area.focus({ preventScroll: true });
      area.setSelectionRange(start, areaOffset(shared, Math.max(from, to)));
      bringIntoView(start);
    },
  };
}

function elementOf<Name extends 'div' | 'textarea'>(name: Name, look: string) {
  const element = document.createElement(name);
  element.className = look;
  return element;
}
