import type { Box, DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newId } from '../commands/newIds.ts';
import type { BoardState } from '../state/boardState.svelte.ts';
import type { FailedImage } from '../../imageHandlers.ts';
import type { ImageAi } from './imageAi.ts';
import type { DrawnLayer, ImageMode } from './runImageLayerRequest.ts';

/** What there is to say of a picture once its bar is closed. */
export interface ClosedNote {
  /** The drawing has versions. */
  versioned: boolean;
  saved: boolean;
  version: number | undefined;
  previous: number | undefined;
}

interface Options {
  ai(): ImageAi | undefined;
  /** Where new pictures lie. */
  frame(): Box;
  rasterize(): Promise<string | undefined>;
}

export const MOST_REFERENCES = 4;

/** Asks for pictures on a board, one at a time. A request goes on while its bar is closed. */
export class ImageController {
  readonly #board: BoardState;
  readonly #options: Options;
  open = $state(false);
  /** Shows a note. */
  announce: (note: ClosedNote) => void = () => {};

  prompt = $state('');
  /** Pictures that go along, as "data:" addresses. */
  references = $state.raw<readonly string[]>([]);
  failure = $state.raw<FailedImage>();
  /** The picture that has just come, until somebody goes on. */
  drawn = $state.raw<DrawnLayer>();
  #wanted = $state<ImageMode>();
  #request = $state.raw<AbortController>();
  #note: ClosedNote | undefined;

  constructor(board: BoardState, options: Options) {
    this.#board = board;
    this.#options = options;
  }

  get available(): boolean {
    return this.#options.ai() !== undefined;
  }

  get isWorking(): boolean {
    return this.#request !== undefined;
  }

  /** The picture that would be changed. */
  get chosen(): string | undefined {
    const [shape, ...others] = this.#board.chosenShapes;
    return shape?.kind === 'image' && others.length === 0 ? shape.id : undefined;
  }

  get mode(): ImageMode {
    const usual = this.chosen === undefined ? 'new' : 'edit';
    return this.#wanted === 'edit' && this.chosen === undefined ? 'new' : (this.#wanted ?? usual);
  }

  set mode(mode: ImageMode) {
    this.#wanted = mode;
  }

  readonly engine = async () => this.#options.ai()?.engine?.();

  toggle(): void {
    if (this.open) this.close();
    else this.open = true;
  }

  close(): void {
    this.open = false;
    if (this.drawn) this.goOn();
    if (this.#note) this.announce(this.#note);
    this.#note = undefined;
  }

  /** Leaves the picture as it is. */
  goOn(): void {
    this.drawn = undefined;
    this.#wanted = undefined;
  }

  async ask(): Promise<void> {
    const host = this.#options.ai();
    if (!host || this.#request) return;
    const request = new AbortController();
    this.#request = request;
    this.failure = undefined;
    const chosen = this.chosen;
    const { mode, prompt, references: refs } = this;
    try {
      const { runImageLayerRequest } = await import('./runImageLayerRequest.ts');
      const result = await runImageLayerRequest(
        mode,
        { prompt, refs },
        {
          scene: () => ({ shapes: this.#board.shapes, chosen, ...this.#place() }),
          rasterize: this.#options.rasterize,
          host,
          signal: request.signal,
          newId,
        },
      );
      if (request.signal.aborted) return;
      if (result.ok) await this.#take(result, host);
      else this.failure = result;
    } catch (failure) {
      if (request.signal.aborted) return;
      console.error('[graphics] The picture could not be made:', failure);
      this.failure = { ok: false, error: '', reason: 'failure' };
    } finally {
      if (this.#request === request) this.#request = undefined;
    }
  }

  /** Nobody wants the picture any more, the server neither. */
  stop(): void {
    this.#request?.abort();
    this.#request = undefined;
  }

  /** Takes the last picture back, whatever was drawn since. */
  undo(): void {
    const drawn = this.#last;
    this.#last = this.drawn = this.#note = undefined;
    if (!drawn) return;
    const { shapes } = this.#board;
    if (shapes === drawn.after) return this.#board.undo();
    const before = drawn.before.find(({ id }) => id === drawn.layer);
    const isIt = ({ id }: DvgShape) => id === drawn.layer;
    this.#board.commit({
      shapes: shapes.flatMap((shape) => {
        if (!isIt(shape)) return shape;
        if (before?.kind !== 'image' || shape.kind !== 'image') return [];
        const { prompt: _, ...rest } = shape;
        const { href, prompt } = before;
        return { ...rest, href, ...(prompt !== undefined && { prompt }) };
      }),
    });
  }

  dispose(): void {
    this.stop();
  }

  #last: DrawnLayer | undefined;

  #place() {
    const { x, y, w: width, h: height } = this.#options.frame();
    return { x, y, width, height };
  }

  async #take(drawn: DrawnLayer, { saveVersion, version }: ImageAi): Promise<void> {
    const previous = version?.();
    this.#board.commit({ shapes: drawn.after });
    this.#board.choose([drawn.layer]);
    this.#last = drawn;
    this.prompt = '';
    this.references = [];
    if (this.open) this.drawn = drawn;
    const saved = (await saveVersion?.()) ?? false;
    this.#note = { versioned: saveVersion !== undefined, saved, version: version?.(), previous };
    if (!this.open) this.close();
  }
}
