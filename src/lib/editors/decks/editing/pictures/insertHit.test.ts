import { expect, test, vi } from 'vitest';
import type { PresentationEditor } from '../presentationEditor.ts';
import type { ImageHit } from './imageHit.ts';
import { insertHit } from './insertHit.ts';

/** The beginning of a PNG file, of one pixel. */
const PNG = new Uint8Array(
  [137, 80, 78, 71, 13, 10, 26, 10, 0, 0, 0, 13, 73, 72, 68, 82, 0, 0, 0, 1, 0, 0, 0, 1].concat(
    Array(8).fill(0),
  ),
);
const HIT: ImageHit = {
  id: '7',
  title: 'Lake',
  thumbnail: 'https://upload.wikimedia.org/7',
  source: '',
  license: '',
  creator: '',
  width: 0,
  height: 0,
  provider: 'Wikimedia Commons',
};

async function insert(hit: Partial<ImageHit>, body: Uint8Array<ArrayBuffer> = PNG) {
  vi.stubGlobal('fetch', async () => new Response(body));
  const addImageFile = vi.fn<PresentationEditor['addImageFile']>(async () => 0);
  const outcome = await insertHit({ addImageFile }, { ...HIT, ...hit });
  const [file, ...size] = addImageFile.mock.calls[0] ?? [];
  return { outcome, name: file?.name, type: file?.type, size };
}

test.each([
  ['of unknown size', 0, 0, 3_240_000],
  ['as an illustration has it', 600, 420, 3_024_000],
  ['for a panorama', 8000, 500, 360_000],
  ['for a tower', 100, 4000, 12_960_000],
])('a picture is 12 cm wide, and as high as fits %s', async (_, width, height, high) => {
  expect(await insert({ width, height })).toEqual({
    outcome: 'inserted',
    name: 'commons-7.png',
    type: 'image/png',
    size: [4_320_000, high],
  });
});

test('what is no picture, or a huge one, is not taken', async () => {
  expect(
    await insert({}, new TextEncoder().encode('<p>This picture has moved.</p>')),
  ).toMatchObject({
    outcome: 'refused',
    size: [],
  });
  expect(await insert({}, new Uint8Array(21 * 1024 * 1024))).toMatchObject({
    outcome: 'unreadable',
  });
});
