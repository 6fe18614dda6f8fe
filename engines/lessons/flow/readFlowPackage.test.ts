import { expect, test } from 'vitest';
import { PACKAGE_MANIFEST } from '../../office/openDvPackage.ts';
import { writeZip } from '../../office/zip.ts';
import { metaOfFlow, writeFlowPackage } from './flowPackage.ts';
import { readFlowPackage } from './readFlowPackage.ts';

const sections = [{ id: 'a', title: 'A', blocks: [] }];
const bytes = new Uint8Array([1, 2, 3]);

test('a package gives back what went in, with its look and language', () => {
  const flow = { title: 'Rivers', theme: 'midnight', coverStyle: 'waves', locale: 'pt', sections };
  const read = readFlowPackage(
    writeFlowPackage(flow, metaOfFlow(flow), [{ path: 'media/a.bin', bytes }]),
  );
  expect(read).toEqual({ flow, meta: metaOfFlow(flow), assets: [{ path: 'media/a.bin', bytes }] });
});

const packed = (kind: string, entry: object, more: readonly string[] = []) => {
  const json = (value: object) => ({ bytes: new TextEncoder().encode(JSON.stringify(value)) });
  return writeZip([
    { name: PACKAGE_MANIFEST, content: json({ kind, entry: 'flow.json' }) },
    { name: 'flow.json', content: json(entry) },
    ...more.map((name) => ({ name, content: { bytes } })),
  ]);
};

test.each([
  ['presentation', { sections }, 'Not a flow package (kind: presentation)'],
  ['learning_flow', { flow: {}, meta: {} }, 'Corrupt flow entry: wrapped flow missing sections'],
  ['learning_flow', { flow: { sections } }, 'Corrupt flow entry: missing sections'],
])('a %s with %j is refused', (kind, entry, reason) => {
  expect(() => readFlowPackage(packed(kind, entry))).toThrow(reason);
});

test('what others wrote: a bare lesson, titles beside it, and a record that nobody takes over', () => {
  expect(readFlowPackage(packed('learning_flow', { sections, title: 'Bare' })).flow).toEqual({
    sections,
    title: 'Bare',
  });
  const wrapped = { meta: { title: 'Beside', theme: 'sienna' }, flow: { sections, title: '' } };
  const read = readFlowPackage(packed('learning_flow', wrapped, ['flow.dvo', 'media/a.png']));
  expect(read.flow).toMatchObject({ title: 'Beside', theme: 'sienna' });
  expect(read.assets.map(({ path }) => path)).toEqual(['media/a.png']);
});
