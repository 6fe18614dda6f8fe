import { expect, it } from 'vitest';
import type { DvgShape } from '../scene/shapes.ts';
import { pageOnBoard, placePageBoard, type PagePicture } from './placePageBoard.ts';

const page: PagePicture = {
  path: 'data:image/png;base64,AAAA',
  width: 1440,
  height: 2000,
  name: 'Garden',
  source: { artifactId: 'garden', path: 'index.html' },
};
const scene = { shapes: [], artboards: [{ id: 'a', name: 'Mine', x: 10, y: 5, w: 100, h: 100 }] };

function placed(...given: Parameters<typeof placePageBoard>) {
  const outcome = placePageBoard(...given);
  if (!outcome.ok) throw new Error(outcome.reason);
  return outcome;
}

it('puts a page beside the other boards, and later shows it there as it looks by then', () => {
  const first = placed(scene, page);
  const arrow: DvgShape = {
    id: 'arrow',
    kind: 'arrow',
    x1: 200,
    y1: 20,
    x2: 300,
    y2: 90,
    fill: 'none',
    stroke: '#000000',
    strokeWidth: 2,
  };
  const locked = first.doc.shapes.map((shape) => ({ ...shape, locked: true }));
  const drawnOn = { ...first.doc, shapes: [...locked, arrow] };
  const later = { ...page, path: 'data:image/png;base64,BBBB', width: 1920, height: 1080 };
  const { doc, boardId } = placed(drawnOn, { ...later, name: 'Park' }, first.boardId);
  expect(boardId).toBe(first.boardId);
  expect(doc.artboards).toMatchObject([
    { id: 'a' },
    { name: 'Garden', x: 190, y: 5, w: 1920, h: 1080, nature: 'web', preset: 'slide' },
  ]);
  expect(doc.shapes).toMatchObject([
    { x: 190, w: 1920, href: later.path, locked: true },
    { id: 'arrow' },
  ]);
  expect(pageOnBoard(doc.shapes, { id: boardId })?.artifactId).toBe('garden');
});

it.each([
  [{ width: 0 }, 'size'],
  [{ height: Number.NaN }, 'size'],
  [{ path: ' ' }, 'path'],
])('refuses %o', (wrong, reason) => {
  expect(placePageBoard(scene, { ...page, ...wrong })).toEqual({ ok: false, reason });
});
