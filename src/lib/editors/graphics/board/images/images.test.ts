import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { expect, it, test } from 'vitest';
import type { ImageResult } from '../../imageHandlers.ts';
import { BoardState } from '../state/boardState.svelte.ts';
import { createImageAi, imageSizeFor, type ImageAi } from './imageAi.ts';
import { ImageController, type ClosedNote } from './imageController.svelte.ts';

test.each([
  [1200, 800, '1216x800'],
  [3000, 1000, '1536x512'],
  [100, 100, '256x256'],
  [0, 0, '256x256'],
])('for %d × %d the size %s is asked for', (width, height, size) => {
  expect(imageSizeFor(width, height)).toBe(size);
});

const rect: DvgShape = {
  id: 'r',
  kind: 'rect',
  x: 0,
  y: 0,
  w: 9,
  h: 9,
  stroke: 'none',
  strokeWidth: 0,
  fill: 'red',
};

/** A board whose server answers what it is told to. */
function begin(
  answers: readonly (ImageResult | Promise<ImageResult>)[],
  more: Partial<ImageAi> = {},
) {
  const left = [...answers];
  const asked: unknown[][] = [];
  const answer = async (...call: unknown[]) => {
    asked.push(call);
    return left.shift() ?? { ok: false as const, error: '', reason: 'failure' };
  };
  const board = new BoardState({ shapes: [rect], guides: [], boards: [] });
  const ai: ImageAi = {
    generate: (prompt, size) => answer(prompt, size),
    edit: (pictures, prompt, size) => answer(pictures, prompt, size),
    ...more,
  };
  const controller = new ImageController(board, {
    ai: () => ai,
    frame: () => ({ x: 40, y: 0, w: 640, h: 320 }),
    rasterize: async () => 'data:sketch',
  });
  const notes: ClosedNote[] = [];
  controller.announce = (note) => void notes.push(note);
  const ask = async (prompt: string) => {
    controller.prompt = prompt;
    await controller.ask();
  };
  const pictures = () =>
    board.shapes.flatMap((shape) => (shape.kind === 'image' ? [[shape.href, shape.prompt]] : []));
  return { board, controller, notes, asked, ask, pictures };
}

const made = (dataUrl: string): ImageResult => ({ ok: true, dataUrl });

it('puts a picture on the active board, changes it twice, and takes back what came last', async () => {
  const { board, controller, asked, ask, pictures } = begin([made('a'), made('b'), made('c')]);
  controller.toggle();
  await ask(' A fox ');
  expect(board.shapes.at(-1)).toMatchObject({ x: 40, y: 0, w: 640, h: 320, prompt: 'A fox' });
  controller.goOn();
  await ask('With a hat');
  await ask('In blue');
  expect(asked).toEqual([
    ['A fox', '640x320'],
    [['a'], 'With a hat', '640x320'],
    [['b'], 'In blue', '640x320'],
  ]);
  expect(pictures()).toEqual([['c', 'A fox → With a hat → In blue']]);
  // Somebody has gone on drawing.
  board.commit({ shapes: [...board.shapes, { ...rect, id: 's' }] });
  controller.undo();
  expect(pictures()).toEqual([['b', 'A fox → With a hat']]);
  expect(board.shapes).toHaveLength(3);
});

it('makes one of the drawing, and says so once the bar is closed', async () => {
  const { controller, notes, asked, ask } = begin([made('a')], {
    saveVersion: async () => true,
    version: () => 4,
  });
  controller.toggle();
  controller.mode = 'sketch';
  controller.references = ['data:other'];
  await ask('As a woodcut');
  expect(asked).toEqual([[['data:sketch', 'data:other'], 'As a woodcut', '640x320']]);
  expect(notes).toEqual([]);
  controller.close();
  controller.close();
  expect(notes).toEqual([{ versioned: true, saved: true, version: 4, previous: 4 }]);
});

it('leaves the drawing as it is when nothing comes, or comes too late', async () => {
  const late = Promise.withResolvers<ImageResult>();
  const gone = Promise.withResolvers<ImageResult>();
  const { board, controller, asked, ask, pictures } = begin([
    late.promise,
    made('a'),
    gone.promise,
  ]);
  await ask('  ');
  expect(controller.failure?.error).toBe('imageAi.prompt.needed');
  const asking = ask('A fox');
  controller.stop();
  late.resolve(made('late'));
  await asking;
  expect(pictures()).toEqual([]);
  await ask('A wolf');
  const changing = ask('A hat');
  await expect.poll(() => asked.length).toBe(3);
  board.commit({ shapes: [rect] });
  gone.resolve(made('b'));
  await changing;
  expect(controller.failure?.error).toBe('the edited layer left the scene');
  expect(board.shapes).toEqual([rect]);
});

it('sends nothing when a picture cannot be named', async () => {
  const bridge = { has: () => true, get: () => expect.unreachable() };
  const ai = createImageAi(bridge, { reference: async () => undefined });
  expect(await ai.edit(['current/a.png'], 'Grey', '256x256')).toEqual({
    ok: false,
    error: 'an image could not be named: current/a.png',
    reason: 'failure',
  });
});
