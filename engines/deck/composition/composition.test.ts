import { expect, it } from 'vitest';
import { addressOf, isAccepted } from './media.ts';
import { readSlide } from './readSlide.ts';
import { everyKind } from './samples/everyKind.ts';

function read(slide: unknown) {
  const wrong: string[] = [];
  const canvas = { w: 1920, h: 1080 };
  const found = readSlide(slide, { index: 2, canvas, tell: (what) => wrong.push(what) });
  return { slide: found, objects: found.objects, wrong };
}

it('takes every kind of object as it was written, and adds what is usual', () => {
  const { objects, wrong } = read(everyKind);
  expect(wrong).toEqual([]);
  expect(objects.map(({ type }) => type)).toEqual(everyKind.objects.map(({ type }) => type));
  const panel = objects.find(({ type }) => type === 'panel');
  expect(panel?.props).toMatchObject({
    children: [{ id: 'inside', w: 360, h: 190, props: { lineHeight: 1.4 } }],
  });
  expect(objects.find(({ type }) => type === 'table')?.props).toMatchObject({
    rows: [['June', '50000']],
    cellPadding: 10,
  });
});

it('keeps what is right beside what is wrong, and names that', () => {
  const { slide, objects, wrong } = read({
    more: 'kept',
    objects: [
      { id: 'a', type: 'text', y: 'high', props: { content: 'Bees', fontSize: 'large', own: 1 } },
      { id: 'a', type: 'text' },
      { type: 'hologram' },
      null,
      { type: 'panel', props: { children: [{ type: 'icon', props: { size: [] } }] } },
    ],
  });
  expect(slide).toMatchObject({ id: 'idx-2', more: 'kept' });
  expect(objects).toMatchObject([
    { id: 'a', y: 0, w: 1920, props: { content: 'Bees', own: 1 } },
    { id: 'a-2', props: { content: '' } },
    { type: 'panel', props: { children: [{ type: 'icon', props: { size: 48 } }] } },
  ]);
  expect(objects[0]?.props).not.toHaveProperty('fontSize');
  expect(wrong.map((one) => one.replace(/: Invalid[^;]*/g, ''))).toEqual([
    'object 1, y; props.fontSize',
    'object 3, type',
    'object 4, which is none',
    'object 5, object 1, props.size',
  ]);
});

it('ends where panels stand in each other without an end', () => {
  let inner: object = { type: 'panel' };
  for (let depth = 0; depth < 5000; depth += 1) {
    inner = { type: 'panel', props: { children: [inner] } };
  }
  expect(read({ objects: [inner] }).wrong).toHaveLength(1);
});

it('opens an address only where it may be used', () => {
  const uses = ['image', 'background', 'audio', 'video'] as const;
  const accepted = (address: string) => uses.filter((use) => isAccepted(address, use)).join(' ');
  expect({
    'HTTPS://a.example/b': accepted('HTTPS://a.example/b'),
    '../bee.png': accepted('../bee.png'),
    'bee.webp': accepted('bee.webp'),
    'bee.tiff': accepted('bee.tiff'),
    'assets/hum.mp3': accepted('assets/hum.mp3'),
    'dovrane-asset://a/b': accepted('dovrane-asset://a/b'),
    'javascript:alert(1)//.png': accepted('javascript:alert(1)//.png'),
    '': accepted(''),
  }).toEqual({
    'HTTPS://a.example/b': 'image background audio video',
    '../bee.png': 'image background audio video',
    'bee.webp': 'image video',
    'bee.tiff': 'video',
    'assets/hum.mp3': 'audio video',
    'dovrane-asset://a/b': 'image video',
    'javascript:alert(1)//.png': 'video',
    '': '',
  });
  expect(addressOf({ mode: 'generate', value: 'A bee' })).toBe('');
});
