import type { SharedText, TextPeer, TextPresence } from './editor.ts';
import { areaOffset, sharedOffset } from './lineBreaks.ts';
import { drawPeers } from './peerCarets.ts';
import type { TextMirror } from './textMirror.ts';

interface Stage {
  area: HTMLTextAreaElement;
  text: SharedText;
  mirror: TextMirror;
  /** Lies over the text. */
  layer: HTMLElement;
}

/** Shows where others are in the text, and tells them where the person is. */
export function showPeers({ area, text, mirror, layer }: Stage, presence: TextPresence) {
  let peers: readonly TextPeer[] = [];
  /** Where each was seen first, and when. */
  let seen = new Map<string, number>();
  let frame = 0;
  let told = '';

  function draw() {
    frame = 0;
    const now = performance.now();
    const shared = text.read();
    const before = seen;
    seen = new Map();
    const placed = peers.map((peer) => {
      const place = `${peer.head} ${peer.name}`;
      const at = before.get(place) ?? now;
      seen.set(place, at);
      const [anchor, head] = [peer.anchor, peer.head].map((at) => areaOffset(shared, at));
      return { ...peer, anchor: anchor ?? 0, head: head ?? 0, since: now - at };
    });
    drawPeers(layer, placed, mirror, area.value.length);
  }

  /** Many changes come at once; they are drawn together. */
  function drawSoon() {
    frame ||= requestAnimationFrame(draw);
  }

  function tell() {
    const selection = selectionIn(area, text.read());
    const before = told;
    told = JSON.stringify(selection);
    if (told !== before) presence.setLocal(selection);
  }

  const OWN = ['focus', 'blur', 'input'];
  for (const type of OWN) area.addEventListener(type, tell);
  document.addEventListener('selectionchange', tell);
  const sizes = new ResizeObserver(drawSoon);
  sizes.observe(mirror.element);
  void document.fonts.ready.then(drawSoon);
  const stop = presence.observe((others) => {
    peers = others;
    drawSoon();
  });

  return {
    drawSoon,
    /** What others wrote has moved the selection: they know where it went. */
    follow() {
      told = JSON.stringify(selectionIn(area, text.read()));
      drawSoon();
    },
    stop() {
      stop();
      sizes.disconnect();
      cancelAnimationFrame(frame);
      document.removeEventListener('selectionchange', tell);
      presence.setLocal(null);
    },
  };
}

/** Null when the person is elsewhere. */
function selectionIn(area: HTMLTextAreaElement, shared: string) {
  if (document.activeElement !== area || !document.hasFocus()) return null;
  const start = sharedOffset(shared, area.selectionStart);
  const end = sharedOffset(shared, area.selectionEnd);
  return area.selectionDirection === 'backward'
    ? { anchor: end, head: start }
    : { anchor: start, head: end };
}
