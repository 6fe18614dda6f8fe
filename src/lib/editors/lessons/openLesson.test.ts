import { writeZip } from '@dovrane/engines/office/zip.ts';
import { expect, test } from 'vitest';
import { openLessonFile } from './openLesson.ts';

const bytesOf = (text: string) => new TextEncoder().encode(text);
const packed = (manifest: object, entry: unknown) =>
  writeZip(
    Object.entries({
      'dovrane-manifest.json': JSON.stringify(manifest),
      'current/flow.json': JSON.stringify(entry),
      'current/media/sea.svg': '<svg/>',
      'secret.svg': '<svg/>',
    }).map(([name, text]) => ({ name, content: { bytes: bytesOf(text) } })),
  );
const manifest = { kind: 'learning_flow', entry: 'current/flow.json' };
const bare = { title: 'Rivers', sections: [{ title: 'Spring' }] };

async function opened(entry: unknown) {
  const answer = await openLessonFile(packed(manifest, entry));
  if (!answer.ok) throw new Error(answer.error);
  return answer;
}

test('a package plays with its files, and has a place of its own for who learns', async () => {
  const first = await opened(bare);
  expect(first.lesson).toMatchObject({ title: 'Rivers', sections: [{ title: 'Spring' }] });
  const drawing = `data:image/svg+xml;base64,${btoa('<svg/>')}`;
  expect(first.fileAddress('./media/sea.svg')).toBe(drawing);
  expect(['media/gone.svg', '../secret.svg'].map(first.fileAddress)).toEqual(['', '']);

  const { sections } = bare;
  const wrapped = await opened({ meta: { title: 'Rivers', theme: 'sienna' }, flow: { sections } });
  expect(wrapped.lesson).toMatchObject({ title: 'Rivers', theme: 'sienna' });
  expect(wrapped.lesson.id).not.toBe(first.lesson.id);
  expect((await opened(bare)).lesson.id).toBe(first.lesson.id);
  expect((await opened({ ...bare, id: 'rivers' })).lesson.id).toBe('rivers');
});

test.each([
  ['is of another kind', packed({ ...manifest, kind: 'dvp' }, bare), /notAFlow/],
  ['holds nothing to read', packed(manifest, { title: 'Rivers' }), /openFailed/],
  ['is no package', bytesOf('PK'), /openFailed/],
])('a file that %s says so', async (_, bytes, error) => {
  expect(await openLessonFile(bytes)).toEqual({ ok: false, error: expect.stringMatching(error) });
});
