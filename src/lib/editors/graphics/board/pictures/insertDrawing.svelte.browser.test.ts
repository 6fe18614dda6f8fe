import { shapeBounds } from '@dovrane/engines/graphics/shapes/bounds.ts';
import { expect, test } from 'vitest';
import { BoardState } from '../state/boardState.svelte.ts';
import { insertPicture } from './insertPicture.ts';

const frame = { x: 0, y: 0, w: 1000, h: 1000 };

async function insert(content: string, root = 'xmlns="http://www.w3.org/2000/svg"') {
  const board = new BoardState({ shapes: [], guides: [], boards: [] });
  const text = `<svg ${root} width="200" height="100" viewBox="0 0 20 10">${content}</svg>`;
  const isThere = await insertPicture(board, frame, new Blob([text], { type: 'image/svg+xml' }));
  return { board, isThere };
}

test('a drawing comes as one group of shapes, chosen, where a picture would stand', async () => {
  const { board } = await insert(`
    <style>.sky { fill: #3366ff }</style>
    <defs><circle id="sun" r="2" fill="#ffcc00" fill-opacity="0.5"/></defs>
    <rect class="sky" width="20" height="10"/>
    <use href="#sun" x="5" y="5"/>
    <path d="M10 2h4v4h-4z" transform="rotate(45 12 4)" style="fill:#000"/>
    <script>alert(1)</script>
    <image href="https://example.org/who.png" width="5" height="5"/>`);
  const [sky, sun, turned] = board.shapes;
  expect(board.shapes.map(({ kind }) => kind)).toEqual(['rect', 'ellipse', 'path']);
  expect(sky).toMatchObject({ fill: '#3366ff', x: 400, y: 450, w: 200, h: 100 });
  expect(sun).toMatchObject({ fill: '#ffcc00', opacity: 0.5, cx: 450, cy: 500, rx: 20 });
  expect(turned && shapeBounds(turned).x).toBeCloseTo(520 - Math.SQRT2 * 20, 2);
  expect(new Set(board.shapes.map(({ groups }) => groups?.join()))).toHaveProperty('size', 1);
  expect(board.chosenShapes).toHaveLength(3);
});

test.each([
  [
    'what shapes cannot show comes as one picture, drawn twice as large',
    `<pattern id="p" width="2" height="2" patternUnits="userSpaceOnUse"><rect width="1" height="2"/></pattern>
     <rect width="20" height="10" fill="url(#p)"/>`,
  ],
  ['so does what a drawing cuts off at its edge', '<circle cx="20" cy="5" r="5"/>'],
])('%s', async (_, content) => {
  const { board } = await insert(content);
  const [picture] = board.shapes;
  expect(board.shapes).toHaveLength(1);
  expect(picture).toMatchObject({ kind: 'image', x: 400, y: 450, w: 200, h: 100 });
  const image = new Image();
  image.src = picture?.kind === 'image' ? picture.href : '';
  await image.decode();
  expect([image.src.slice(0, 15), image.naturalWidth]).toEqual(['data:image/png;', 400]);
});

test('old files that do not name their kind are read, broken ones refused', async () => {
  expect((await insert('<rect width="5" height="5"/>', '')).board.shapes).toHaveLength(1);
  expect(await insert('<rect')).toMatchObject({ isThere: false, board: { shapes: [] } });
});
