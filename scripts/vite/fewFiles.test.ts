import { expect, test } from 'vitest';
import { fewFiles, type FileOfModules } from './fewFiles.ts';

const module = (id: string, size: number, ...users: string[]): FileOfModules => ({
  users: new Set(users),
  modules: [id],
  size,
});
const filesOf = (...modules: FileOfModules[]) =>
  fewFiles(modules, (user) => (user === 'often' ? 40 : 1)).map((file) =>
    file.modules.toSorted().join(' '),
  );

test('what is needed by the same pages is one file, and no page gets much that it does not need', () => {
  expect(
    filesOf(
      module('list', 90_000, 'threads'),
      module('row', 90_000, 'threads'),
      module('editor', 900_000, 'artifact'),
      module('words', 300_000, 'threads', 'artifact'),
    ),
  ).toEqual(['words', 'list row', 'editor']);
});

test('a little that few need comes along, but not on a page that everybody opens', () => {
  const shared = module('menu', 50_000, 'often', 'threads');
  expect(filesOf(shared, module('sign', 5_000, 'threads'))).toEqual(['menu', 'sign']);
  expect(filesOf(shared, module('sign', 5_000, 'often'))).toEqual(['menu sign']);
});

test('what a module imports comes along, so that it costs those who need neither', () => {
  const button = module('button', 1_000, 'threads', 'today');
  const reader = module('reader', 100_000, 'threads');
  const answer = { ...module('answer', 1_000, 'threads'), imports: ['reader'] };
  expect(filesOf(button, answer)).toEqual(['answer button']);
  expect(filesOf(button, answer, { ...reader, apart: 1 })).toEqual(['reader', 'button', 'answer']);
});
