import {
  LETTER,
  writingIn,
  type MemoryEngine,
} from '@dovrane/engines/graphics/canvas/samples/memoryEngine.ts';
import { expect, it, vi } from 'vitest';
import {
  findAgain,
  findNext,
  NOTHING_SOUGHT,
  replaceAllMatches,
  replaceMatch,
} from './findInText.ts';
import { findSlashCommands, slashCommands } from './slashCommands.ts';
import { dismissSlashMenu, moveInSlashMenu, NO_SLASH_MENU, refreshSlashMenu } from './slashMenu.ts';
import { mentionTrigger, slashTrigger } from './triggers.ts';

const now = (engine: MemoryEngine) => engine.shapeJson('text');

it('writes the names of people behind an at sign', () => {
  const people = [
    { id: 'a', name: 'Ada Lovelace' },
    { id: 'z', name: 'Zoë' },
  ];
  const engine = writingIn('für @zoe|');
  const { items, isMention } = refreshSlashMenu(engine, NO_SLASH_MENU, { people });
  expect(isMention).toBe(true);
  expect(items.map(({ label, icon }) => [icon, label])).toEqual([['Z', 'Zoë']]);
  void items[0]?.run(engine);
  expect(now(engine)).toMatchObject({ text: 'für Zoë' });
  expect(refreshSlashMenu(writingIn('@|'), NO_SLASH_MENU, {}).visible).toBe(false);
});

it('opens lists at the beginning of a word', () => {
  const cases: [written: string, found: [at: number, query: string] | undefined][] = [
    ['/|', [0, '']],
    ['é\n/tit|re', [3, 'tit']],
    ['et/|', undefined],
    ['/ti |', undefined],
    ['/home/x|', undefined],
    ['`a /|', undefined],
    ['|', undefined],
  ];
  for (const [written, found] of cases) {
    const trigger = found && { at: found[0], query: found[1] };
    expect(slashTrigger(writingIn(written)), written).toEqual(trigger);
    expect(mentionTrigger(writingIn(written.replaceAll('/', '@'))), written).toEqual(trigger);
  }
});

it('finds commands by any part of their names, whatever the accents', () => {
  const commands = slashCommands({ openLink: vi.fn(), toggleOutline: vi.fn() });
  const found = (query: string) =>
    findSlashCommands(commands, query)
      .map(({ id }) => id)
      .join();
  expect(found('')).toBe('h1,h2,h3,bullet,numbered,divider,code,link,wordcount,outline,export-md');
  expect(found('TITR')).toBe('h1,h2,h3');
  expect(found('separ')).toBe('divider');
  expect(found('numérot')).toBe('numbered');
  expect(found('down')).toBe('export-md');
  expect(slashCommands().map(({ id }) => id)).not.toContain('link');
});

it('keeps the chosen command while somebody writes on', () => {
  const engine = writingIn('é /|');
  let menu = refreshSlashMenu(engine, NO_SLASH_MENU, {});
  expect(menu).toMatchObject({ visible: true, left: 3 * LETTER, top: 0, selectedIndex: 0 });
  menu = moveInSlashMenu(menu, -1);
  expect(menu.items[menu.selectedIndex]?.id).toBe('export-md');
  const write = (letters: string) => {
    engine.editorInsert(letters);
    menu = refreshSlashMenu(engine, menu, {});
    return [menu.visible, menu.items[menu.selectedIndex]?.id];
  };
  expect(write('ti')).toEqual([true, 'h3']);
  expect(write('x')).toEqual([false, undefined]);
  expect(write(' /')).toEqual([true, 'h1']);
  menu = dismissSlashMenu(menu);
  expect(write('t')[0]).toBe(false);
  expect(write(' /')[0]).toBe(true);
  engine.exitEdit();
  menu = refreshSlashMenu(engine, menu, {});
  expect(menu.visible).toBe(false);
  expect(refreshSlashMenu(undefined, menu, {})).toBe(menu);
});

it('does what a command says in the place of its words', async () => {
  const run = async (id: string, written: string) => {
    const engine = writingIn(written, { fontSize: 20 });
    await slashCommands()
      .find((command) => command.id === id)
      ?.run(engine);
    return engine;
  };
  const heading = await run('h2', 'é\n/tit|');
  heading.editorInsert('Été');
  expect(now(heading)).toMatchObject({
    text: 'é\nÉté',
    spans: [{ start: 3, end: 8, fontSize: 30, bold: true }],
  });
  expect(now(await run('wordcount', 'un été /mots|'))).toMatchObject({
    text: 'un été 2 mots · 1 min',
  });
  expect(now(await run('bullet', 'a|'))).toMatchObject({ text: 'a• ' });
  const copied = vi.fn(async () => {});
  vi.stubGlobal('navigator', { clipboard: { writeText: copied } });
  expect(now(await run('export-md', '• é /md|'))).toMatchObject({ text: '• é ' });
  expect(copied).toHaveBeenCalledWith('- é ');
  // Where the clipboard is closed.
  vi.stubGlobal('navigator', {});
  expect(now(await run('export-md', '• é|'))).toMatchObject({ text: '• é\n- é' });
  vi.unstubAllGlobals();
});

it('finds and replaces in a text', () => {
  const text = 'Été, été; ÉTÉ';
  const engine = writingIn(`${text.slice(0, 2)}|${text.slice(2)}`);
  const state = findAgain(engine, { ...NOTHING_SOUGHT, query: 'été', replacement: 'été été' });
  expect(state).toMatchObject({ matches: [0, 5, 7, 12, 14, 19], cursor: 1 });
  expect(engine.editorSelectionRange()).toEqual([7, 12]);
  expect(findNext(engine, findNext(engine, state, 1), 1).cursor).toBe(0);
  expect(findNext(engine, state, -1).cursor).toBe(0);
  expect(findAgain(engine, { ...state, caseSensitive: true }).matches).toEqual([7, 12]);

  // The next one is that behind the new words.
  const replaced = replaceMatch(engine, state);
  expect(now(engine)).toMatchObject({ text: 'Été, été été; ÉTÉ' });
  expect(replaced.cursor).toBe(3);
  // Who has gone elsewhere sees first what is meant.
  engine.editorSetSelection(1, 1);
  replaceMatch(engine, replaced);
  expect(now(engine)).toMatchObject({ text: 'Été, été été; ÉTÉ' });
  const done = replaceAllMatches(engine, { ...replaced, replacement: 'ü' });
  expect(now(engine)).toMatchObject({ text: 'ü, ü ü; ü' });
  expect(done).toMatchObject({ matches: [], cursor: 0 });
});
