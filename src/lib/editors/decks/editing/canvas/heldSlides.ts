import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import { slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import type { SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';
import { USUAL_SIZE } from '@dovrane/engines/deck/snapshot/deckSnapshot.ts';
import { keepShapes } from './keepShapes.ts';

interface HeldSlide {
  /** As the deck says it; nothing when it is shown otherwise. */
  read: SlideScene | undefined;
  scene: SlideScene;
}

const NOTHING: SlideScene = { shapes: [] };

/** The scenes of a deck. Each is read when somebody asks for it, and again only after it has changed. */
export class HeldSlides {
  /** The slides in their order. */
  keys: readonly string[];
  readonly size: readonly [width: number, height: number];
  /** Changes when slides come, go or move. */
  orderRev = 0;
  readonly #core: OpenDeck;
  readonly #held = new Map<string, HeldSlide>();
  readonly #stale = new Set<string>();
  readonly #revisions = new Map<string, number>();
  readonly #stop: () => void;
  /** What has changed while the slides are held. */
  #waiting: Set<string> | undefined;

  constructor(core: OpenDeck, onNews: (keys: ReadonlySet<string>) => void) {
    this.#core = core;
    this.keys = slideKeys(core);
    const [width, height] = core.size;
    this.size = width > 0 && height > 0 ? [width, height] : USUAL_SIZE;
    this.#stop = core.onChange((keys) => {
      if (this.#waiting) {
        for (const key of keys) this.#waiting.add(key);
        return;
      }
      this.#mark(keys);
      onNews(keys);
    });
  }

  get count(): number {
    return this.keys.length;
  }

  /** One a slide; it changes with the slide. */
  revisions(): number[] {
    return this.keys.map((key) => this.#revisions.get(key) ?? 0);
  }

  of(slide: number): SlideScene {
    const key = this.keys[slide];
    if (key === undefined) return NOTHING;
    const held = this.#held.get(key);
    if (held && !this.#stale.has(key)) return held.scene;
    this.#stale.delete(key);
    const read = this.#core.scene(key) ?? NOTHING;
    if (held?.read === read) return held.scene;
    const scene = keepShapes(read, held?.scene);
    this.#held.set(key, { read, scene });
    return scene;
  }

  /** As it was read last. */
  held(key: string): SlideScene | undefined {
    return this.#held.get(key)?.scene;
  }

  /** Shows a slide otherwise than the deck has it, until `renew`: while something is dragged. */
  show(slide: number, shapes: SceneShape[]): void {
    const scene = { ...this.of(slide), shapes };
    this.#held.set(this.keys[slide] ?? '', { read: undefined, scene });
  }

  /** Reads a slide again when it is asked for next. */
  renew(slide: number): void {
    const key = this.keys[slide];
    if (key !== undefined) this.#stale.add(key);
  }

  get isHeld(): boolean {
    return this.#waiting !== undefined;
  }

  /** From now on, they stay as they are, whatever happens to the deck. */
  hold(): void {
    this.#waiting ??= new Set();
  }

  /** They follow the deck again. Answers the keys of those that have changed. */
  release(): ReadonlySet<string> {
    const keys = this.#waiting ?? new Set();
    this.#waiting = undefined;
    if (keys.size > 0) this.#mark(keys);
    return keys;
  }

  free(): void {
    this.#stop();
  }

  #mark(keys: ReadonlySet<string>): void {
    if (keys.has('')) {
      this.keys = slideKeys(this.#core);
      this.orderRev += 1;
    }
    // The design and the numbers of slides show on all of them.
    for (const key of keys.has('') ? new Set([...keys, ...this.keys]) : keys) {
      this.#stale.add(key);
      this.#revisions.set(key, (this.#revisions.get(key) ?? 0) + 1);
    }
  }
}
