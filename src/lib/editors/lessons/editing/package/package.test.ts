import { writeFlowPackage } from '@dovrane/engines/lessons/flow/flowPackage.ts';
import { readFlowPackage } from '@dovrane/engines/lessons/flow/readFlowPackage.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { expect, test } from 'vitest';
import { LESSON_FOLDER } from '#lib/bridge/wire/lessonFiles.ts';
import { openPackage } from './openPackage.ts';
import { writePackage } from './writePackage.ts';

startTogether();

const paragraph = (text: string) => ({ type: 'paragraph', props: { text } });
const picture = (value: string) => ({ mode: 'asset', value, alt: 'A bee' });
const bytes = (text: string) => new TextEncoder().encode(text);

const sent = {
  title: 'Bees',
  locale: 'de',
  theme: 'nature',
  coverStyle: 'band',
  cover: JSON.stringify(picture('media/bee.png')),
  sections: [
    {
      id: 'x',
      title: 'In the hive',
      narration: { mode: 'asset', value: '../../outside.mp3' },
      blocks: [{ type: 'image', props: { image: picture('./media/bee.png') } }],
    },
  ],
};

/** A lesson that is open, with the files beside it. */
function open(flow: object) {
  const crdt = new FlowCrdt(seedLesson({ ...flow }));
  const kept = new Map<string, Uint8Array>();
  const aside: unknown[] = [];
  const place = {
    crdt: () => crdt,
    files: {
      readAsset: async (path: string) => {
        const found = kept.get(path.replace(LESSON_FOLDER, ''));
        return found ? new Uint8Array(found) : null;
      },
      async writeAsset(_: string, written: Uint8Array) {
        aside.push(JSON.parse(new TextDecoder().decode(written)));
        return { status: 200, etag: null, changed: true, reason: null };
      },
    },
    async upload(file: File) {
      const key = `media/stored${kept.size + 1}.${file.name.split('.').at(-1)}`;
      kept.set(key, new Uint8Array(await file.arrayBuffer()));
      return { key };
    },
  };
  return { crdt, kept, aside, place };
}

test('a package takes the place of a lesson with its look and its files, in one step', async () => {
  const old = {
    id: 'mine',
    title: 'Old',
    author: 'Ada',
    sections: [{ id: 'a', blocks: [paragraph('Gone')] }],
  };
  const { crdt, kept, aside, place } = open(old);
  const before = crdt.flow;
  const file = writeFlowPackage(sent, {}, [
    { path: 'media/bee.png', bytes: bytes('a bee') },
    { path: '../../outside.mp3', bytes: bytes('a sound') },
    { path: 'media/unnamed.png', bytes: bytes('nobody names this') },
  ]);
  await openPackage(file, place);
  expect(crdt.flow).toMatchObject({
    id: 'mine',
    title: 'Bees',
    locale: 'de',
    theme: 'nature',
    coverStyle: 'band',
    sections: [{ id: 'x', title: 'In the hive' }],
  });
  expect(crdt.flow['author']).toBeUndefined();
  expect([...kept.keys()].every((path) => path.startsWith('media/stored'))).toBe(true);
  expect(JSON.stringify(crdt.flow)).not.toContain('..');
  expect(aside).toEqual([before]);

  const again = await writePackage(crdt.flow, place.files);
  const { flow, assets } = readFlowPackage(again.bytes);
  expect(flow).toMatchObject({ title: 'Bees', theme: 'nature', locale: 'de' });
  expect(assets.map((asset) => new TextDecoder().decode(asset.bytes)).toSorted()).toEqual([
    'a bee',
    'a sound',
  ]);
  expect(new TextDecoder().decode(again.bytes)).not.toContain('Gone');
  expect(again.name).toBe('Bees.dvf');

  expect(crdt.undo()).toBe(true);
  expect(crdt.flow).toEqual(before);
  expect(crdt.canUndo()).toBe(false);
});

test('what is no lesson changes nothing', async () => {
  const { crdt, aside, place } = open({
    title: 'Old',
    sections: [{ blocks: [paragraph('Here')] }],
  });
  const before = crdt.flow;
  await expect(openPackage(bytes('no package'), place)).rejects.toThrow();
  await expect(openPackage(writeFlowPackage({ sections: [] }, {}), place)).rejects.toThrow();
  expect([crdt.flow, aside]).toEqual([before, []]);
  expect((await writePackage({ title: '', sections: [] }, place.files)).name).toBe('flow.dvf');
});
