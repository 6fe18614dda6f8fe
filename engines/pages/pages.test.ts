import { beforeAll, expect, test } from 'vitest';
import { startTogether } from '../together/loroInNode.ts';
import { filePresenceBinding, fileTextBinding, openPagePresence } from './fileBindings.ts';
import { carryOver, PageDoc, type PageFile } from './pageDoc.ts';

beforeAll(startTogether);

const index = `<h1>Shop</h1>\n<p>Open on Monday from nine</p>\n<p>Call us</p>\n`;
const meta = { entry: 'index.html', title: 'Shop', assetsDir: null };
const files: PageFile[] = [
  { path: 'index.html', text: index },
  { path: 'style.css', text: 'h1 { color: red }\n' },
  { path: 'door.webp', asset: { sha256: 'a'.repeat(64), sizeBytes: 9, mimeType: 'image/webp' } },
];
const run = { key: 'run', by: 'Agent', at: '2026-01-01T00:00:00Z' };
const seed = () => PageDoc.seed(meta, files);

/** What either writes reaches the other when it is called. */
function linked() {
  const [ada, bo] = [seed(), seed()];
  const pass = () => {
    bo.importUpdates(...ada.exportUpdatePieces(bo.versionVector()));
    ada.importUpdates(...bo.exportUpdatePieces(ada.versionVector()));
  };
  return { ada, bo, pass };
}

test('what an agent writes over an older copy joins what people wrote, and goes and comes as a whole', () => {
  const { ada, bo, pass } = linked();
  ada.noteCopy('index.html', index);
  bo.setText('index.html', index.replace('Shop', 'Our shop'));
  pass();
  const next = index.replace('Call us', 'Call us, or write').replace('nine', 'ten');
  const write = { run, files: [{ path: 'index.html', text: next }, ...files.slice(1)] };
  expect(ada.applyAgentWrite(write)).toEqual(['index.html']);
  expect(ada.applyAgentWrite(write), 'it wrote the same again').toEqual([]);
  pass();
  const joined = next.replace('Shop', 'Our shop');
  expect(bo.text('index.html')).toBe(joined);
  expect(bo.runs()).toMatchObject([{ ...run, undone: false, spans: [{ path: 'index.html' }] }]);

  bo.setText('index.html', joined.replace('or write', 'or write to us'));
  expect(bo.undoRun('run')).toBe(true);
  pass();
  expect(ada.text('index.html')).toBe(
    index.replace('Shop', 'Our shop').replace('Call us', 'Call us to us'),
  );
  expect(ada.runs()).toMatchObject([{ undone: true, annulled: { at: expect.any(String) } }]);
  ada.redoRun('run');
  pass();
  expect(bo.text('index.html')).toBe(joined.replace('or write', 'or write to us'));
});

test('a history undoes what was written in one file, typed in its code or elsewhere, and no more', () => {
  const { ada, bo, pass } = linked();
  ada.keepHistory();
  const code = fileTextBinding(ada, 'style.css');
  const heard: unknown[] = [];
  code?.observe((edits) => heard.push(...edits));
  code?.insert(0, '/* a */');
  ada.setText('index.html', 'Gone');
  bo.setText('style.css', 'h1 { color: blue }\n');
  pass();
  expect(heard, 'its own letters are left out').toEqual([{ at: 19, remove: 3, insert: 'blue' }]);
  expect([code?.undo(), code?.undo(), code?.read()]).toEqual([true, false, 'h1 { color: blue }\n']);
  expect([ada.historyOf('index.html').undo(), ada.text('index.html')]).toEqual([true, index]);
});

test('nobody types a file so long that it could not be typed in the next time', () => {
  const page = seed();
  let times = 0;
  const code = fileTextBinding(page, 'style.css', () => (times += 1));
  const most = 1024 * 1024;
  expect([code?.admits('ä'.repeat(most / 2)), times]).toEqual([true, 0]);
  expect([code?.admits(`${'ä'.repeat(most / 2)}a`), times]).toEqual([false, 1]);
  // Two people may have done it together.
  code?.insert(0, 'a'.repeat(most));
  expect([code?.admits('a'.repeat(most + 1)), times]).toEqual([true, 1]);
});

test('a caret stays with its letters while others write', () => {
  const { ada, bo, pass } = linked();
  const [seats, others] = [1n, 2n].map((peer) =>
    openPagePresence({ peer, send: (bytes) => void others?.take(bytes) }),
  );
  if (!seats || !others) throw new Error('Two people are needed');
  const me = { name: 'Ada', color: '#a4451f' };
  filePresenceBinding(ada, seats, 'style.css', me).setLocal({ anchor: 3, head: 3 });
  bo.setText('style.css', '/* new */\nh1 { color: red }\n');
  pass();
  let seen: unknown;
  const stop = filePresenceBinding(bo, others, 'style.css', me).observe((peers) => (seen = peers));
  expect(seen).toEqual([{ id: '1', ...me, anchor: 13, head: 13 }]);
  for (const end of [stop, seats.close, others.close]) end();
});

test('words written before a room said that it grew from other files are written into it', () => {
  const own = seed();
  own.setText('index.html', index.replace('Call us', 'Call me'));
  const room = PageDoc.seed(meta, [{ path: 'index.html', text: index.replace('nine', 'eight') }]);
  carryOver(own, room);
  expect(room.text('index.html')).toBe(
    index.replace('nine', 'eight').replace('Call us', 'Call me'),
  );
});

test('a page needs its entry, and holds as text what the rule for sites allows', () => {
  expect(() => PageDoc.seed({ ...meta, entry: 'a.html' }, files)).toThrow(
    'the entry a.html is not among the files',
  );
  expect(() => seed().setText('door.webp', 'x')).toThrow('write it as an asset');
  const many = Array.from({ length: 201 }, (_, at) => ({ path: `${at}.html`, text: '' }));
  expect(() => PageDoc.seed({ ...meta, entry: '0.html' }, many)).toThrow(
    'a page holds at most 200 text files, this one has 201',
  );
});
