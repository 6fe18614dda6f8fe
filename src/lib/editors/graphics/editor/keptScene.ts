import { withPictures } from '@dovrane/engines/graphics/scene/picturesIn.ts';
import {
  artboardSchema,
  guideSchema,
  type EditedScene,
} from '@dovrane/engines/graphics/scene/scene.ts';
import { shapeSchema, type DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import * as v from 'valibot';
import { KeptWork, leftWork } from '#lib/bridge/saving/keptWork.ts';

const changeSchema = v.variant('type', [
  /** Without a shape it is gone. */
  v.object({ type: v.literal('shape'), id: v.string(), shape: v.nullable(shapeSchema) }),
  v.object({ type: v.literal('picture'), key: v.string(), href: v.string() }),
  v.object({
    type: v.literal('rest'),
    order: v.array(v.string()),
    guides: v.array(guideSchema),
    boards: v.array(artboardSchema),
  }),
]);
type KeptChange = v.InferOutput<typeof changeSchema>;

const KEPT = 'kept:';

/** A drawing on the device while its file does not have it: shape by shape, and each picture once. */
export class KeptScene {
  readonly #place: { thing: string; file: string };
  readonly #work: KeptWork;
  #known: EditedScene | undefined;
  readonly #pictures = new Map<string, string>();

  constructor(artifactId: string) {
    this.#place = { thing: artifactId, file: 'canvas.json' };
    this.#work = new KeptWork(this.#place);
  }

  /** `stored` is the drawing from which the changes go on, and `text` what its file holds. */
  follow(scene: EditedScene, stored: EditedScene, text: string): void {
    if (!this.#known) this.#work.keepBase(text);
    const before = new Map((this.#known ?? stored).shapes.map((shape) => [shape.id, shape]));
    for (const shape of scene.shapes) {
      if (before.get(shape.id) !== shape) this.#keepShape(shape);
      before.delete(shape.id);
    }
    for (const id of before.keys()) this.#keep(`shape ${id}`, { type: 'shape', id, shape: null });
    this.#keep('rest', {
      type: 'rest',
      order: scene.shapes.map(({ id }) => id),
      guides: [...scene.guides],
      boards: [...scene.carry.artboards],
    });
    this.#known = scene;
  }

  /** All of it is stored. */
  confirm(): void {
    this.#known = undefined;
    this.#pictures.clear();
    this.#work.confirmAll();
  }

  /** What tabs that are gone had drawn, each with the text of the drawing on which it was made. */
  async bringBack(
    write: (base: string, over: (scene: EditedScene) => EditedScene) => Promise<void>,
  ): Promise<void> {
    for (const left of await leftWork(this.#place, changeSchema)) {
      const { base, changes } = left;
      if (typeof base === 'string') await write(base, (scene) => withChanges(scene, changes));
      this.#work.takeOver(left);
    }
  }

  leave = (): Promise<void> => this.#work.leave();

  #keepShape(shape: DvgShape): void {
    const { id } = shape;
    const kept = withPictures(shape, (href) =>
      href.startsWith('data:') ? this.#keepPicture(href) : href,
    );
    this.#keep(`shape ${id}`, { type: 'shape', id, shape: kept });
  }

  /** A photograph that is moved is not written again. */
  #keepPicture(href: string): string {
    let key = this.#pictures.get(href);
    if (key === undefined) {
      key = `${KEPT}${crypto.randomUUID()}`;
      this.#pictures.set(href, key);
      this.#keep(key, { type: 'picture', key, href });
    }
    return key;
  }

  #keep(key: string, change: unknown): void {
    this.#work.keep(key, change);
  }
}

function withChanges(base: EditedScene, changes: readonly KeptChange[]): EditedScene {
  const pictures = new Map<string, string>();
  const shapes = new Map<string, DvgShape>(base.shapes.map((shape) => [shape.id, shape]));
  let rest: Extract<KeptChange, { type: 'rest' }> | undefined;
  for (const change of changes) {
    if (change.type === 'picture') pictures.set(change.key, change.href);
    else if (change.type === 'rest') rest = change;
    else if (change.shape) shapes.set(change.id, change.shape);
    else shapes.delete(change.id);
  }
  const whole = (shape: DvgShape) => withPictures(shape, (href) => pictures.get(href) ?? href);
  const order = rest?.order ?? [...shapes.keys()];
  return {
    ...base,
    shapes: order.flatMap((id) => shapes.get(id) ?? []).map(whole),
    guides: rest?.guides ?? base.guides,
    carry: { ...base.carry, artboards: rest?.boards ?? base.carry.artboards },
  };
}
