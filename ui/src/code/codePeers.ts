/*
 * Keeps the selections and carets of other people as decorations over a text. An effect brings the
 * whole list of people and replaces what was drawn; between such effects the drawing moves along
 * with the edits. A caret whose person has not moved relative to the words is reused as the same
 * object, so that its DOM and the fading of its name go on undisturbed.
 */
import { StateEffect, StateField, type Extension, type Text } from '@codemirror/state';
import { Decoration, EditorView, WidgetType, type DecorationSet } from '@codemirror/view';
import { inkOn, peerColour, type CodeColours } from './codeColours.ts';
import type { TextPeer } from './editor.ts';

/** Draws these in place of all who were there. */
export const showPeers = StateEffect.define<readonly TextPeer[]>();

/** Where others are in a text: what they have selected, their carets, and their names. */
export function codePeers(colours: CodeColours): Extension {
  const drawn = StateField.define<DecorationSet>({
    create: () => Decoration.none,
    update(before, { changes, effects, newDoc }) {
      // Moved first, even if new people came with the same transaction: `draw` looks for the old
      // carets at places in the new text.
      const moved = before.map(changes);
      const told = effects.findLast((effect) => effect.is(showPeers));
      return told ? draw(told.value, newDoc, moved, colours) : moved;
    },
    provide: (field) => EditorView.decorations.from(field),
  });
  return [drawn, looks];
}

function draw(
  peers: readonly TextPeer[],
  doc: Text,
  before: DecorationSet,
  colours: CodeColours,
): DecorationSet {
  // Places come from outside and may not fit this text: 99 in a text of 18 characters becomes 18.
  const within = (at: number) => Math.max(0, Math.min(at, doc.length));
  const ranges = peers.flatMap((peer, at) => {
    const [anchor, head] = [within(peer.anchor), within(peer.head)];
    const colour = peerColour(peer.color, colours);
    const face = { name: peer.name, colour, ink: inkOn(colour, colours) };
    const caret = caretThere(before, head, face) ?? new PeerCaret(face, doc.lineAt(head).from > 0);
    const place = Decoration.widget({ widget: caret, side: 1 }).range(head);
    // CodeMirror refuses an empty mark, so a bare caret gets none.
    if (anchor === head) return [place];
    const selected = Decoration.mark({
      class: `dv-peer-sel-${at}`,
      attributes: { style: `background: color-mix(in srgb, ${colour} 28%, transparent)` },
    });
    // Someone who selects backwards has the head before the anchor, but a range must run forwards.
    return [selected.range(Math.min(anchor, head), Math.max(anchor, head)), place];
  });
  // People come in any order, and `true` has the ranges sorted, which a set requires.
  return Decoration.set(ranges, true);
}

/** Whoever stays where they are keeps their caret, whose name has gone by then. */
function caretThere(drawn: DecorationSet, at: number, face: PeerFace): PeerCaret | undefined {
  let found: PeerCaret | undefined;
  drawn.between(at, at, (_from, _to, { spec }) => {
    const { widget }: { widget?: unknown } = spec;
    if (widget instanceof PeerCaret && widget.shows(face)) found = widget;
  });
  return found;
}

interface PeerFace {
  name: string;
  colour: string;
  ink: string;
}

/** A name stands over other words: it goes once its person stays where they are. */
const TAG_MS = 3000;
const FADE_MS = 300;

class PeerCaret extends WidgetType {
  readonly #face: PeerFace;
  readonly #hasLineAbove: boolean;

  constructor(face: PeerFace, hasLineAbove: boolean) {
    super();
    this.#face = face;
    this.#hasLineAbove = hasLineAbove;
  }

  /**
   * The ink is not compared, as it follows from the colour.
   */
  shows({ name, colour }: PeerFace): boolean {
    return this.#face.name === name && this.#face.colour === colour;
  }

  toDOM(view: EditorView): HTMLElement {
    const { name, colour, ink } = this.#face;
    const caret = document.createElement('span');
    caret.className = 'dv-peer-caret';
    caret.ariaHidden = 'true';
    caret.style.borderColor = colour;
    const tag = document.createElement('span');
    // Drawn by its style, so that it is no part of the text.
    tag.dataset['peerName'] = name;
    Object.assign(tag.style, {
      background: colour,
      color: ink,
      [this.#hasLineAbove ? 'bottom' : 'top']: '100%',
    });
    // The name starts to fade after 3000 ms and is gone at 3300. Without `forwards` it would come
    // back then.
    tag.animate({ opacity: [1, 0] }, { duration: FADE_MS, delay: TAG_MS, fill: 'forwards' });
    caret.append(tag);
    // The caret is not in the page yet, so its place can be measured only later. A name that would
    // stick out on the right then opens to the left.
    view.requestMeasure({
      read: () => tag.getBoundingClientRect().right > view.scrollDOM.getBoundingClientRect().right,
      write: (isBeyond) => {
        if (isBeyond) Object.assign(tag.style, { left: 'auto', right: '-1px' });
      },
    });
    return caret;
  }
}

/**
 * The margins of -1px on both sides cancel the 2px border, so a caret does not push the text
 * apart.
 */
const looks = EditorView.baseTheme({
  '.dv-peer-caret': {
    position: 'relative',
    marginInline: '-1px',
    borderInlineStart: '2px solid',
  },
  '.dv-peer-caret > span': {
    position: 'absolute',
    left: '-2px',
    borderRadius: '4px',
    padding: '0 4px',
    font: '500 11px/16px var(--font-sans, sans-serif)',
    whiteSpace: 'nowrap',
    pointerEvents: 'none',
    userSelect: 'none',
    zIndex: '1',
  },
  '.dv-peer-caret > span::after': { content: 'attr(data-peer-name)' },
});
