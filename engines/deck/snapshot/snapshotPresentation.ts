import type { LayoutEngine } from '../../text/layoutEngine.ts';
import type { SceneImages } from '../draw/canvas.ts';
import { renderSlideScene } from '../draw/renderSlideScene.ts';
import type { EffectSource } from '../draw/shapeEffects.ts';
import type { AnimationStep, SlideScene } from '../scene.ts';
import { clickTargetsOf, type ClickTarget } from '../targets/clickTargets.ts';
import type { DeckSnapshot, SnapshotSlide } from './deckSnapshot.ts';
import type { SlideBlock } from './slideInteractiveObjects.ts';
import type { SlidePictures } from './slidePictures.ts';

export interface SnapshotHost {
  /** Without it, text is drawn in the letters of the browser. */
  layout?: LayoutEngine | undefined;
  images: SceneImages;
  /** Fills the images as slides come into sight. */
  pictures?: SlidePictures;
  /** Letters that come later than the first slide; tells how many files they were. */
  lateFonts?: Promise<number> | undefined;
  readMedia?: (name: string) => Promise<Uint8Array | null>;
  /** Where a film or a sound lies, if it can be played from there. */
  mediaAddress?: (name: string) => string | undefined;
}

/** A deck that is only read, with the members that an edited one has too. */
export class SnapshotPresentation {
  readonly #snapshot: DeckSnapshot;
  #host: SnapshotHost;

  constructor(snapshot: DeckSnapshot, host: SnapshotHost = { images: new Map() }) {
    this.#snapshot = snapshot;
    this.#host = host;
  }

  setHost(host: SnapshotHost): void {
    this.#host = host;
  }

  get slideCount(): number {
    return this.#snapshot.slides.length;
  }

  /** Height over width. */
  get aspect(): number {
    return this.#snapshot.aspect;
  }

  slideSize(): [width: number, height: number] {
    return [this.#snapshot.cx, this.#snapshot.cy];
  }

  sceneOf(slide: number): SlideScene | null {
    return this.#slide(slide)?.scene ?? null;
  }

  /** The last slide that is not passed over. */
  get lastShown(): number {
    return this.#snapshot.slides.findLastIndex(({ scene }) => !scene.hidden);
  }

  notesOf(slide: number): string {
    return this.#slide(slide)?.notes ?? '';
  }

  slideUidAt(slide: number): string {
    return this.#slide(slide)?.uid ?? '';
  }

  animationsOf(slide: number): AnimationStep[] {
    return this.#slide(slide)?.anims ?? [];
  }

  transitionKindOf(slide: number): string {
    return this.#slide(slide)?.scene.trans?.kind ?? '';
  }

  interactiveObjects(slide = 0): SlideBlock[] {
    return this.#slide(slide)?.blocks ?? [];
  }

  chapters(): unknown[] {
    return this.#snapshot.chapters;
  }

  elearningVars(): unknown[] {
    return this.#snapshot.vars;
  }

  elearningEventsFull(): unknown[] {
    return this.#snapshot.events;
  }

  activeDesignInfo(): DeckSnapshot['design'] {
    return this.#snapshot.design;
  }

  /** Decodes the pictures of a slide and of its neighbours; tells of each, and of letters that have come. */
  async bring(
    slide: number,
    width: number,
    onNews: () => void,
    neighbours = [slide + 1, slide - 1],
  ): Promise<void> {
    void this.#tellOfFonts(onNews);
    const scenes = [slide, ...neighbours].flatMap((one) => this.sceneOf(one) ?? []);
    const scale = width / this.#snapshot.cx;
    await this.#host.pictures?.show(scenes, { width, scale }, onNews);
  }

  async #tellOfFonts(onNews: () => void): Promise<void> {
    const count = await this.#host.lateFonts;
    if (!count) return;
    this.#host = { ...this.#host, lateFonts: undefined };
    onNews();
  }

  /** The file of a film or a sound. */
  async mediaBytes(name: string): Promise<Uint8Array | null> {
    return (await this.#host.readMedia?.(name)) ?? null;
  }

  /** Where it can be played from; undefined when it has to be read. */
  mediaAddress(name: string): string | undefined {
    return this.#host.mediaAddress?.(name);
  }

  /** What of a slide can be pressed, on a canvas of this size. */
  clickTargets(slide: number, width: number, height: number): ClickTarget[] {
    const scene = this.sceneOf(slide);
    const scale = width / this.#snapshot.cx;
    return scene ? clickTargetsOf(scene, width, height, scale, this.#host.layout) : [];
  }

  renderTo(
    canvas: HTMLCanvasElement,
    slide = 0,
    effects?: EffectSource | null,
    hiddenIds: readonly number[] = [],
  ): void {
    const context = canvas.getContext('2d');
    if (!context) return;
    const { width, height } = canvas;
    const scene = this.sceneOf(slide);
    const hidden_ids = [...(scene?.hidden_ids ?? []), ...hiddenIds];
    const shown = scene && hiddenIds.length > 0 ? { ...scene, hidden_ids } : scene;
    const { layout, images } = this.#host;
    const scale = width / this.#snapshot.cx;
    renderSlideScene(context, shown, width, height, scale, layout, images, effects);
  }

  #slide(slide: number): SnapshotSlide | undefined {
    return this.#snapshot.slides[slide];
  }
}
