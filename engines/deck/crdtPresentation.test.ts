import { beforeAll, describe, expect, test } from 'vitest';
import { OfficePackage } from '../office/officePackage.ts';
import { startTogether } from '../together/loroInNode.ts';
import { CrdtPresentation } from './crdtPresentation.ts';
import { sourceIn } from './edit/save/dvo.ts';
import { holdSource } from './edit/save/sources.ts';
import { sourceOf, toWholeDvo } from './edit/save/storeDeck.ts';
import { openSample, sampleDeck } from './edit/samples/openSample.ts';
import { readDeck } from './read/readDeck.ts';
import type { SlideScene } from './scene.ts';

beforeAll(startTogether);

const BEDS = 'Two *wide* beds\nA path';

describe('text', () => {
  test('letters take the look of those around them, whatever they are made of', () => {
    const { deck, texts, runOf } = openSample();
    const wide = runOf(1, 'wide');
    expect(deck.insertText(1, wide, 4, 'r 😀')).toBe(true);
    expect(deck.insertText(1, wide, 6, 'é')).toBe(true);
    expect(texts(1)).toContain('Two *wider é😀* beds\nA path');
    // The emoji is one letter.
    expect(deck.deleteText(1, runOf(1, 'wider é😀'), 6, 2)).toBe(true);
    expect(texts(1)).toContain('Two *wider * beds\nA path');
  });

  test('run numbers hold while a deletion over several paragraphs empties them', () => {
    const { deck, texts, runOf } = openSample();
    const [two, path] = [runOf(1, 'Two '), runOf(1, 'A path')];
    deck.checkpoint();
    deck.deleteText(1, path, 0, 2);
    for (let run = path - 1; run > two; run -= 1) deck.deleteText(1, run, 0, 100);
    deck.deleteText(1, two, 1, 3);
    expect(deck.mergeParagraph(1, path)).toBe(true);
    expect(deck.runText(1, path)).toBe('path');
    expect(texts(1)).toContain('Tpath');
    deck.undo();
    expect(texts(1)).toContain(BEDS);
  });

  test('a new paragraph goes on as the one before, and what is said of one stays with it', () => {
    const { deck, scene, runOf } = openSample();
    deck.setParaAlign(1, runOf(1, 'Two '), 1);
    deck.splitParagraph(1, runOf(1, ' beds'), 1);
    deck.toggleBullet(1, runOf(1, 'beds'));
    const { pa, lk } = scene(1).shapes[1] ?? {};
    expect([pa, lk]).toEqual([
      [1, 1, 0],
      [1, 0, 1],
    ]);
  });

  test('a whole text is written as the difference, so that what it keeps keeps its look', () => {
    const { deck, texts } = openSample();
    expect(deck.setShapeText(1, 1, 'Two wide, sunny beds\nA path')).toBe(true);
    expect(texts(1)).toContain('Two *wide, sunny* beds\nA path');
  });
});

test('an empty paragraph runs as the first letters that are written in it', () => {
  const { deck, scene } = openSample(CrdtPresentation.blank());
  const look = () => [scene(0).shapes[0]?.pa, scene(0).shapes[0]?.rtl];
  const usual = look();
  deck.insertText(0, 0, 0, '1. שלום');
  deck.insertText(0, 0, 0, 'Hello ');
  expect(look()).toEqual([[2], [1]]);
  deck.splitParagraph(0, 0, 13);
  scene(0);
  deck.insertText(0, 1, 0, 'Hello');
  expect(look()).toEqual([
    [2, 0],
    [1, 0],
  ]);
  deck.deleteText(0, 0, 0, 13);
  deck.insertText(0, 0, 0, 'H');
  deck.mergeParagraph(0, 1);
  expect(look()).toEqual(usual);
});

test('an empty place says what is written there, until something is', () => {
  using deck = CrdtPresentation.blank();
  const awaited = () =>
    (JSON.parse(deck.slideJson(0)) as SlideScene).shapes.map(({ awaits }) => awaits);
  const title = awaited().indexOf('title');
  expect(deck.setShapeText(0, title, 'Tides')).toBe(true);
  expect(awaited()).not.toContain('title');
});

test('shapes in a group stay where they are seen when it is turned, and when it is dissolved', () => {
  const { deck, scene } = openSample();
  const first = deck.addShape(0, 0, 0, 1000, 1000, 'rect', '00ff00');
  const second = deck.addShape(0, 3000, 0, 1000, 1000, 'ellipse', '');
  expect(deck.groupShapes(0, [first, second])).toBeGreaterThan(0);
  expect(deck.setShapeXfrm(0, second, [5000, 6000, 500, 700, 0])).toBe(true);
  const placed = { x: 5000, y: 6000, w: 500, h: 700 };
  expect(scene(0).shapes[second]).toMatchObject({ ...placed, groups: [expect.any(Number)] });
  expect(deck.ungroupShapes(0, [first])).toBe(true);
  expect(scene(0).shapes[second]).toMatchObject(placed);
  expect(scene(0).shapes[second]?.groups).toBeUndefined();
});

test('new shapes are named in the words of whoever adds them, each with a number of its own', () => {
  const { deck, scene } = openSample();
  const add = (form: string) => deck.addShape(0, 0, 0, 1000, 1000, form, '');
  const names = () =>
    scene(0)
      .shapes.slice(-3)
      .map(({ name }) => name);
  const first = add('roundRect');
  deck.nameShapes((kind) => ({ textBox: 'Textfeld', roundRect: 'Rounded rectangle' })[kind]);
  deck.addTextBox(0, 0, 0, 1000, 1000);
  add('roundRect');
  expect(names()).toEqual(['Rounded rectangle 1', 'Textfeld 1', 'Rounded rectangle 2']);
  deck.deleteShape(0, first);
  add('leftRightArrow');
  add('roundRect');
  expect(names()).toEqual(['Rounded rectangle 2', 'Left right arrow 1', 'Rounded rectangle 1']);
});

test('a table keeps its words while rows come and cells are joined', () => {
  const { deck, scene, texts } = openSample();
  const cellAt = (row: number, column: number) =>
    scene(2).shapes.findIndex(({ cell }) => cell?.row === row && cell.column === column);
  deck.setShapeText(2, cellAt(1, 0), 'Curly kale');
  deck.tableInsertRow(2, cellAt(1, 0), false);
  deck.setShapeText(2, cellAt(1, 1), '2');
  expect(texts(2).slice(1, 7)).toEqual(['*Plant*', '*Bed*', '', '2', 'Curly kale', '1']);
  deck.checkpoint();
  expect(deck.tableMergeRight(2, cellAt(2, 0))).toBe(true);
  expect(texts(2)[cellAt(2, 0)]).toBe('Curly kale\n1');
  deck.undo();
  expect(texts(2).slice(5, 7)).toEqual(['Curly kale', '1']);
  const { w = 0 } = scene(2).shapes[cellAt(0, 0)] ?? {};
  const { x = 0, y = 0, h = 0 } = scene(2).shapes[cellAt(1, 0)] ?? {};
  deck.setShapeXfrm(2, cellAt(1, 0), [x, y, w + 90_000, h, 0]);
  expect(scene(2).shapes[cellAt(0, 0)]?.w).toBe(w + 90_000);
});

describe('the saved file', () => {
  const partsThatDiffer = (saved: Uint8Array) => {
    const [before, after] = [new OfficePackage(sampleDeck()), new OfficePackage(saved)];
    const names = new Set([...before.names, ...after.names]);
    return [...names].flatMap((name) => {
      const [one, other] = [before.bytes(name), after.bytes(name)];
      const isSame = one && other && Buffer.from(one).equals(other);
      return isSame ? [] : [[name, (other?.length ?? 0) - (one?.length ?? 0)]];
    });
  };

  test('is the same when nothing changed, and differs by the letter that did', () => {
    const { deck, runOf } = openSample();
    expect(Buffer.from(deck.toPptx('en')).equals(sampleDeck())).toBe(true);
    deck.insertText(1, runOf(1, 'Two '), 0, 'x');
    expect(partsThatDiffer(deck.toPptx('en'))).toEqual([['ppt/slides/slide2.xml', 1]]);
    deck.undo();
    expect(partsThatDiffer(deck.toPptx('en'))).toEqual([]);
  });

  test('keeps chapters with their slides, wherever these go', () => {
    const { deck, keys } = openSample();
    const [title = '', beds = ''] = keys();
    const chapters = (of = deck) => JSON.parse(of.chaptersJson());
    deck.addChapter('garden', 'The garden', '1,2', 2);
    deck.addChapter('end', 'The end', '3', -1);
    deck.addSlideAfter(title);
    expect(chapters()).toEqual([
      { id: 'garden', name: 'The garden', slides: [2, 3], intro: 3 },
      { id: 'end', name: 'The end', slides: [4] },
    ]);
    deck.moveSlide(beds, '');
    expect(chapters()[0]).toMatchObject({ slides: [3], intro: 3 });
    const reopened = CrdtPresentation.fromPptx(deck.toPptx('en'));
    expect(chapters(reopened)).toEqual(chapters());
    reopened.deleteSlideByKey(reopened.slideUid(0));
    expect(chapters(CrdtPresentation.fromPptx(reopened.toPptx('en')))[0].slides).toEqual([2]);
  });

  test('holds what was copied, added and taken away, with nothing that leads nowhere', () => {
    const { deck, keys, scene, runOf } = openSample();
    const [title = '', beds = '', plants = '', harvest = ''] = keys();
    deck.linkRun(0, runOf(0, 'Plan'), 0, 4, `#${plants}`);
    deck.addSection(plants, 'Second part');
    deck.duplicateSlideByKey(harvest);
    deck.duplicateSlideByKey(beds);
    deck.setSlideNotes(0, 'Say hello');
    const added = deck.addSlideAfterWithLayout(title, 'std-titleOnly');
    deck.addImage(1, 0, 0, 900, 900, 'dot.png', new Uint8Array([1, 2, 3]));
    deck.deleteSlideByKey(plants);
    const saved = deck.toPptx('de');
    const read = readDeck(saved);
    expect(read.slides.map(({ name, notes }) => [name, notes])).toEqual([
      ['Plan', 'Say hello'],
      ['', ''],
      ['Beds', 'Show the plan'],
      ['Beds', 'Show the plan'],
      ['Harvest', ''],
      ['Harvest', ''],
    ]);
    expect(read.slides.map(({ scene }) => scene.shapes.length)).toEqual(
      keys().map((_, slide) => scene(slide).shapes.length),
    );
    expect(read.slides[2]?.scene.anims).toEqual(read.slides[3]?.scene.anims);
    expect(read.slides[0]?.scene.shapes[0]?.paras?.[0]?.[0]?.link).toBeUndefined();
    const parts = new OfficePackage(saved);
    const charts = parts.names.filter((name) => /^ppt\/charts\/[^/]*\.xml$/.test(name));
    expect(charts).toHaveLength(2);
    expect(parts.names).not.toContain('ppt/slides/slide3.xml');
    const presentation = parts.xml('ppt/presentation.xml');
    const sections = Array.from(presentation?.all() ?? []).filter(
      ({ local }) => local === 'section',
    );
    expect(sections.map((one) => [one.get('name'), [...one.all()].length - 2])).toEqual([
      ['', 4],
      ['Second part', 2],
    ]);
    expect(added).not.toBe('');
  });
});

test('slides that are copied or come from another deck have their groups, one within the other', () => {
  const { deck, keys, scene } = openSample();
  const added = deck.addShape(1, 0, 0, 900, 900, 'ellipse', '');
  deck.groupShapes(1, [0, 1]);
  deck.groupShapes(1, [0, added]);
  const { shapes } = scene(1);
  expect(shapes.flatMap(({ groups }) => groups?.length ?? [])).toEqual([2, 2, 1]);
  const [, beds = ''] = keys();
  deck.duplicateSlideByKey(beds);
  deck.importSlidesFrom(deck.toPptx('en'), '');
  const drawn = [1, 2, 6, 7].map((slide) =>
    scene(slide).shapes.map(({ id, groups }) => [id, groups]),
  );
  expect(drawn).toEqual(drawn.map(() => shapes.map(({ id, groups }) => [id, groups])));
});

test('a stored deck names the file that it needs beside it, or holds it', async () => {
  const { deck, texts, runOf } = openSample();
  deck.insertText(1, runOf(1, 'A path'), 6, ' of bark');
  const { sha256, bytes } = await sourceOf(deck);
  const [stored, whole] = [deck.toDvo(), await toWholeDvo(deck)];
  expect([stored, whole].map(sourceIn)).toEqual([sha256, '']);
  const changed = texts(1);
  deck.free();
  await expect.poll(() => expect(() => CrdtPresentation.fromDvo(stored)).toThrow('incomplete'));
  await holdSource(new Uint8Array(bytes));
  for (const dvo of [stored, whole]) {
    expect(openSample(CrdtPresentation.fromDvo(dvo)).texts(1)).toEqual(changed);
  }
});

test('what lies beside a deck comes along with the whole of it', async () => {
  using deck = CrdtPresentation.blank();
  const name = `current/media/${'0'.repeat(64)}.png`;
  deck.outside.set(name, new Uint8Array([1, 2, 3]));
  using whole = CrdtPresentation.fromDvo(await toWholeDvo(deck));
  expect([...whole.mediaBytes(name)]).toEqual([1, 2, 3]);
  expect(sourceIn(deck.toDvo())).not.toBe('');
});
