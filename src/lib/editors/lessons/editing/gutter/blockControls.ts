import { rovingFocus } from '@dovrane/ui/toolbars/rovingFocus.ts';
import { Plugin, type EditorState, type PluginView } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { blockAt } from '../view/blockCommands.ts';
import { blockDecorations, dragState } from './blockDrag.ts';
import { blockGutter, type GutterOptions } from './blockGutter.ts';
import { gutterPlace } from './gutterPlace.ts';
import { tellViewUpdate } from './viewUpdates.ts';

export type ControlOptions = Omit<GutterOptions, 'hideControls'>;

/** What stands around blocks: one set of controls, at the block under the pointer or the caret. Tab leads there. */
export function blockControls(options: ControlOptions): Plugin {
  let controls: BlockControls | undefined;
  return new Plugin({
    ...dragState,
    view: (view) => (controls = new BlockControls(view, options)),
    props: {
      decorations: blockDecorations,
      handleKeyDown(_, { key, shiftKey, altKey, ctrlKey, metaKey }) {
        controls?.writes();
        const isTab = key === 'Tab' && !shiftKey && !altKey && !ctrlKey && !metaKey;
        return isTab && (controls?.enter() ?? false);
      },
    },
  });
}

class BlockControls implements PluginView {
  readonly #view: EditorView;
  readonly #options: ControlOptions;
  readonly #layer: HTMLElement;
  readonly #events = new AbortController();
  readonly #size = new ResizeObserver(() => this.#settle());
  readonly #closes: readonly (() => void)[];
  /** The block under the pointer, until somebody writes. */
  #pointed: Element | undefined;
  #isHidden = false;
  #frame = 0;

  constructor(view: EditorView, options: ControlOptions) {
    this.#view = view;
    this.#options = options;
    const { layer, close } = blockGutter(view, () => this.#place(), {
      ...options,
      hideControls: () => {
        this.#isHidden = true;
        this.#settle();
      },
    });
    this.#layer = layer;
    layer.role = 'toolbar';
    layer.className = 'fe-controls';
    // As high as nothing, right behind the text: it scrolls along, and Tab comes by.
    layer.style.cssText = 'position: relative; height: 0; z-index: 1';
    layer.hidden = true;
    view.dom.after(layer);
    this.#closes = [rovingFocus({ select: 'button' })(layer), close];
    this.#size.observe(view.dom);

    const { signal } = this.#events;
    document.addEventListener('pointermove', (event) => this.#point(event), {
      signal,
      passive: true,
    });
    for (const event of ['focusin', 'focusout'] as const)
      view.dom.addEventListener(event, () => this.#settle(), { signal });
    view.dom.addEventListener('pointerdown', () => this.writes(), { signal });
    layer.addEventListener('keydown', (event) => this.#leave(event), { signal });
    layer.addEventListener('focusout', () => this.#settle(), { signal });
  }

  update({ state }: EditorView, before: EditorState): void {
    const { selection } = state;
    if (!selection.eq(before.selection)) this.#isHidden = false;
    this.#settle();
    tellViewUpdate(this.#view);
  }

  destroy(): void {
    cancelAnimationFrame(this.#frame);
    this.#events.abort();
    this.#size.disconnect();
    for (const close of this.#closes) close();
    this.#layer.remove();
  }

  /** The controls go where the caret is. */
  writes(): void {
    this.#pointed = undefined;
    this.#settle();
  }

  enter(): boolean {
    this.#isHidden = false;
    this.#draw();
    const first = [...this.#layer.querySelectorAll('button')].find((one) => one.checkVisibility());
    first?.focus();
    return first !== undefined;
  }

  #leave(event: KeyboardEvent): void {
    const { key, shiftKey, target } = event;
    if (target instanceof Element && target.closest('[popover]')) return;
    if (key !== 'Escape' && !(key === 'Tab' && shiftKey)) return;
    event.preventDefault();
    event.stopPropagation();
    this.#view.focus();
  }

  #point({ target, pointerType, clientX, clientY }: PointerEvent): void {
    if (pointerType === 'touch' || !(target instanceof Element) || this.#isBusy(target)) return;
    const text = this.#view.dom.getBoundingClientRect();
    const [left, right] = [text.left - BESIDE, text.right + BESIDE];
    const isNear = clientX > left && clientX < right && clientY > text.top && clientY < text.bottom;
    const x = Math.min(Math.max(clientX, text.left + 1), text.right - 1);
    const under = isNear ? document.elementFromPoint(x, clientY) : null;
    const block = under?.closest('[data-blocks] > *');
    // Between two blocks, those of the last one stay in reach.
    if (isNear && (!block || !this.#view.dom.contains(block) || block === this.#pointed)) return;
    if (!isNear && !this.#pointed) return;
    this.#pointed = block ?? undefined;
    this.#isHidden = false;
    this.#settle();
  }

  /** Somebody is using the controls. */
  #isBusy = (target: Element): boolean =>
    this.#layer.contains(target) || this.#layer.querySelector(':popover-open [role]') !== null;

  #block(): Element | undefined {
    const { dom, state, editable } = this.#view;
    if (this.#isHidden || !editable) return undefined;
    if (this.#pointed && dom.contains(this.#pointed)) return this.#pointed;
    const isHere = this.#view.hasFocus() || this.#layer.contains(document.activeElement);
    const own = isHere ? blockAt(state) : undefined;
    const block = own && this.#view.nodeDOM(own.from);
    return block instanceof Element ? block : undefined;
  }

  #place(): number | undefined {
    const block = this.#block();
    if (!block) return undefined;
    const at = this.#view.posAtDOM(block, 0);
    const $at = this.#view.state.doc.resolve(at);
    return $at.depth >= 2 ? $at.before(2) : at;
  }

  /** Measuring waits until all is drawn: keys come first. */
  #settle(): void {
    this.#frame ||= requestAnimationFrame(() => this.#draw());
  }

  #draw(): void {
    cancelAnimationFrame(this.#frame);
    this.#frame = 0;
    const block = this.#block();
    this.#layer.hidden = !block;
    if (!block) return;
    this.#layer.ariaLabel = this.#options.words('gutterControls');
    this.#layer.dataset['by'] = block === this.#pointed ? 'pointer' : 'caret';
    const { isNarrow, ...edges } = gutterPlace(block, this.#layer);
    this.#layer.toggleAttribute('data-narrow', isNarrow);
    for (const [edge, distance] of Object.entries(edges))
      this.#layer.style.setProperty(`--${edge}`, `${distance}px`);
  }
}

/** How far beside the text the pointer still means its blocks. */
const BESIDE = 90;
