import type { FrameElement, FrameMessage, StageMessage } from '#lib/bridge/wire/pageFrame.ts';
import type { Box } from '#lib/collab/anchorResolver.ts';
import type { Point, RegionPicked } from '#lib/collab/regionPick.ts';

/** What somebody has pointed at, or drawn an area around. */
export interface PagePick {
  elements: readonly FrameElement[];
  zone: Box | null;
  /** Of the page that the frame shows. */
  path: string;
}

/** Asks the frame what lies below the pointer: one question at a time, and of many moves only the last. */
export class CaptureAsks {
  hovered = $state.raw<FrameElement>();
  readonly #tell: (message: StageMessage) => void;
  readonly #picked: (pick: PagePick) => void;
  #hoverId: string | undefined;
  #next: Point | undefined;
  #pick: { id: string; zone: Box | null } | undefined;

  constructor(tell: (message: StageMessage) => void, picked: (pick: PagePick) => void) {
    this.#tell = tell;
    this.#picked = picked;
  }

  /** Without a point, the pointer has left or draws. */
  hover(point: Point | undefined): void {
    if (!point) {
      this.#next = undefined;
      this.hovered = undefined;
    } else if (!this.#pick) {
      if (this.#hoverId) this.#next = point;
      else this.#hoverId = this.#ask({ kind: 'dovrane-capture-element', ...point });
    }
  }

  pick(picked: RegionPicked): void {
    this.#forget();
    const zone = picked.kind === 'zone' ? picked.rect : null;
    const id = this.#ask(
      picked.kind === 'zone'
        ? { kind: 'dovrane-capture-zone', rect: picked.rect }
        : { kind: 'dovrane-capture-element', ...picked.point },
    );
    this.#pick = { id, zone };
  }

  hear(message: FrameMessage): void {
    switch (message.kind) {
      case 'dovrane-capture-element':
      case 'dovrane-capture-zone':
        if (message.id === this.#hoverId) this.#show(message);
        else if (message.id === this.#pick?.id) this.#take(message);
        break;
      case 'dovrane-page-changed':
        this.#forget();
        break;
      case 'dovrane-page-scrolled':
        this.hovered = undefined;
        break;
      default:
    }
  }

  #show(answer: Answer): void {
    const next = this.#next;
    this.#hoverId = undefined;
    this.#next = undefined;
    if (answer.kind === 'dovrane-capture-element') this.hovered = answer.element;
    if (next) this.hover(next);
  }

  #take(answer: Answer): void {
    const zone = this.#pick?.zone ?? null;
    this.#pick = undefined;
    const elements =
      answer.kind === 'dovrane-capture-zone'
        ? (answer.elements ?? [])
        : [answer.element].filter((element) => element !== undefined);
    this.#picked({ elements, zone, path: answer.path });
  }

  #forget(): void {
    this.#pick = undefined;
    this.#hoverId = undefined;
    this.#next = undefined;
    this.hovered = undefined;
  }

  #ask(ask: Extract<StageMessage, { kind: 'dovrane-capture-ask' }>['ask']): string {
    const id = crypto.randomUUID();
    this.#tell({ kind: 'dovrane-capture-ask', id, ask });
    return id;
  }
}

type Answer = Extract<
  FrameMessage,
  { kind: 'dovrane-capture-element' } | { kind: 'dovrane-capture-zone' }
>;
