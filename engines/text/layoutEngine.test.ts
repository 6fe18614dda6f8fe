import { createHash } from 'node:crypto';
import { expect, it } from 'vitest';
import { otherFamiliesIn } from '../fonts/catalogue.ts';
import { engineWith } from './samples/enginesInTests.ts';
import { MIXED_DIGEST, MIXED_TEXT, setRuns } from './samples/mixedText.ts';

const engine = engineWith();
const trimmed = () => engine.lineTexts().map((line) => line.trimEnd());

it('breaks lines where words end, and within words only for want of room', () => {
  const cases: [text: string, width: number, lines: string[]][] = [
    ['One two three', 1000, ['One two three']],
    ['One two three', 60, ['One two', 'three']],
    ['well-known words', 60, ['well-', 'known', 'words']],
    ['One\ntwo\n', 1000, ['One', 'two', '']],
    ['Wide', 0, ['W', 'i', 'd', 'e']],
    ['blanks      do not count', 52, ['blanks', 'do not', 'count']],
    ['nor before   \na break', 52, ['nor', 'before', 'a', 'break']],
    ['incomprehensible', 60, ['incompr', 'ehensibl', 'e']],
    [' ', 100, ['']],
  ];
  for (const [text, width, lines] of cases) {
    engine.setText(text, 16, width);
    expect(trimmed(), text).toEqual(lines);
  }
  engine.setText('한국어 텍스트', 16, 30);
  expect(engine.lineCount()).toBeGreaterThan(2);
});

it('takes lines that are known already', () => {
  const text = 'Überlänge und\nmehr\n';
  engine.setText(text, 16, 40);
  engine.setAlign('center');
  const height = { height: 20, baseline: 15 };
  engine.setLineStarts([0, 6, 16, 21], [height, { height: 40, baseline: 30 }, height, height]);
  expect(trimmed()).toEqual(['Überl', 'änge und', 'mehr', '']);
  expect([...engine.lineBaselines()]).toEqual([15, 50, 75, 95]);
  expect(engine.caret(6)[0], 'wider than its room on both sides').toBeLessThan(0);
  expect(engine.contentHeight()).toBe(100);
  engine.setText(text, 16, 200);
  expect(engine.lineCount(), 'for one text only').toBe(3);
});

it('aligns, spreads and indents lines', () => {
  const text = 'Words that take more than one line of this width';
  const edges = (alignment: string) => {
    engine.setText(text, 16, 200);
    engine.setAlign(alignment);
    const [x = 0, , width = 0] = engine.selectionRects(0, 1);
    return { first: [x, width], right: engine.contentWidth() };
  };
  const left = edges('left');
  expect(left.first[0]).toBe(0);
  expect(edges('right').right).toBeCloseTo(200);
  expect(edges('justify').right).toBeCloseTo(200);
  expect(edges('center').first[0]).toBeCloseTo((edges('right').first[0] ?? 0) / 2);
  engine.setText('他们赋有理性和良心'.repeat(3), 16, 203);
  engine.setAlign('justify');
  expect(engine.contentWidth(), 'without blanks').toBeCloseTo(203);
  // A new text begins on the left again.
  expect(edges('unheard of')).toEqual(left);

  engine.setText(text, 16, 200);
  engine.setFirstIndent(-30);
  expect(engine.caret(0)[0]).toBe(-30);
  expect(engine.caret(40)[1]).toBeGreaterThan(0);
});

it('goes on to the left behind a blank where lines begin on the right', () => {
  const end = (text: string) => {
    engine.setText(text, 16, 300);
    engine.setAlign('right');
    engine.setRightToLeft(true);
    return engine.caret(new TextEncoder().encode(text).length)[0] ?? 0;
  };
  expect(end('אבג ')).toBeLessThan(end('אבג'));
  // Signs behind a word of another direction too.
  expect(end('ab!')).toBeLessThan(engine.caret(0)[0] ?? 0);
});

it('leads text around what stands in its way', () => {
  const text = 'a '.repeat(200);
  const rows = () => {
    const spans: { from: number; to: number; y: number }[] = JSON.parse(engine.lineSpansJson());
    return spans.map(({ from, to, y }) => {
      const rectangles = engine.selectionRects(from, to - 1);
      const ends = [];
      for (let at = 0; at < rectangles.length; at += 4) {
        const [x = 0, , width = 0] = rectangles.subarray(at, at + 4);
        ends.push([Math.round(x), Math.round(x + width)]);
      }
      return { y: Math.round(y), ends };
    });
  };
  const within = (limits: [number, number][], { ends }: { ends: number[][] }) =>
    ends.length === limits.length &&
    ends.every(
      ([x = 0, right = 0], at) => x >= (limits[at]?.[0] ?? 0) && right <= (limits[at]?.[1] ?? 0),
    );

  engine.setText(text, 16, 300);
  engine.setWrapExclusion(0, 30, 40, 60, 18, 0, 0);
  let [first, second, third] = rows();
  for (const row of [first, second]) expect(row && within([[40, 240]], row)).toBe(true);
  expect(third?.ends[0]?.[0]).toBe(0);

  engine.setText(text, 16, 300);
  engine.setWrapExclusion(0, 30, 0, 0, 18, 100, 180);
  [first, second, third] = rows();
  for (const row of [first, second])
    expect(
      row &&
        within(
          [
            [0, 100],
            [180, 300],
          ],
          row,
        ),
    ).toBe(true);
  expect(third?.ends).toHaveLength(1);

  // Too narrow for the first word: it goes on below.
  engine.setText('Incomprehensible', 16, 300);
  engine.setWrapExclusion(0, 30, 120, 120, 18, 0, 0);
  expect([engine.lineCount(), engine.caret(0)[1]]).toEqual([1, 30]);
});

it('puts what follows a tab at its stop', () => {
  const ends = (text: string) => {
    const [x = 0, , width = 0] = engine.selectionRects(text.indexOf('\t') + 1, text.length);
    return [x, x + width].map(Math.round);
  };
  const text = 'Bread\t4.50';
  engine.setTabPx(48, 10);
  engine.setText(text, 16, 300);
  expect(ends(text)[0]).toBe(86);
  for (const [alignment, place] of [
    ['left', 0],
    ['right', 1],
  ] as const) {
    engine.setText(text, 16, 300);
    engine.setTabStops([{ position: 200, alignment, leader: '.' }]);
    expect(ends(text)[place]).toBe(200);
  }
  engine.setText(text, 16, 300);
  engine.setTabStops([{ position: 200, alignment: 'center', leader: '' }]);
  const [x = 0, right = 0] = ends(text);
  expect(Math.abs((x + right) / 2 - 200)).toBeLessThan(1);
  engine.setTabPx(48, 0);
});

it('finds every place of a caret again, whatever the letters are made of', () => {
  const text = 'Officer 👩‍👩‍👧🇨🇭 cafe\u0301 한국어\nund Straße fi';
  engine.setText(text, 16, 120);
  const places = new Set<number>();
  for (let byte = 0; byte <= Buffer.byteLength(text); byte += 1) {
    const [x = 0, top = 0, height = 0] = engine.caret(byte);
    const found = engine.hit(x, top + height / 2);
    const [again, line] = engine.caret(found);
    expect([again, line], `byte ${byte}`).toEqual([x, top]);
    places.add(found);
  }
  // Each letter has its place, also within “ffi”; a family, a flag and a letter with its accent have one.
  const letters = [...new Intl.Segmenter().segment(text)].length;
  expect(places.size).toBe(letters + 1);
  expect(engine.hit(-50, -50)).toBe(0);
});

it('covers a selection with one rectangle for each line', () => {
  const runs = [{ text: 'One ' }, { text: 'two ', bold: true }, { text: 'three four' }];
  setRuns(engine, runs, { size: 16, width: 80 });
  expect(engine.lineCount()).toBe(2);
  expect(engine.selectionRects(2, 2)).toHaveLength(0);
  expect(engine.selectionRects(1, 6)).toHaveLength(4);
  expect(engine.selectionRects(1, 15)).toHaveLength(8);
});

it('draws the letters of formulas as those that they stand for', () => {
  const shown = (text: string, look: { bold?: boolean; italic?: boolean } = {}) => {
    setRuns(engine, [{ text, ...look }], { size: 40, width: 400 });
    return engine.renderRgba(400, 60, 0);
  };
  const blank = shown('');
  for (const [formula, letters, look] of [
    ['𝐻', 'H', { italic: true }],
    ['ℎ', 'h', { italic: true }],
    ['𝐁', 'B', { bold: true }],
    ['𝟕', '7', { bold: true }],
    ['𝜎', 'σ', { italic: true }],
    ['𝚺', 'Σ', { bold: true }],
    ['𝔸', 'A', {}],
  ] as const) {
    const drawn = shown(formula);
    expect(drawn, formula).toEqual(shown(letters, look));
    expect(drawn, formula).not.toEqual(blank);
  }
  // Places are still those of the text.
  engine.setText('a𝑆𝑡b', 20, 400);
  expect([1, 5, 9].map((byte) => engine.hit(engine.caret(byte)[0] ?? 0, 5))).toEqual([1, 5, 9]);
});

it('paints the same bytes everywhere', () => {
  const whole = MIXED_TEXT.map(({ text }) => text).join('');
  const mixed = engineWith('Times New Roman', 'Calibri', ...otherFamiliesIn(whole));
  setRuns(mixed, MIXED_TEXT, { size: 18, width: 460, lineFactor: 1.2 });
  const pixels = mixed.renderRgba(480, Math.ceil(mixed.contentHeight()), 0);
  expect(createHash('sha256').update(pixels).digest('hex')).toBe(MIXED_DIGEST);
});

it('puts boxes in the place of letters that no font has, and ends lines between their words', () => {
  engine.setText('a他们b', 20, 400);
  expect(engine.textWidth('他们', 20)).toBe(40);
  expect([1, 4, 7].map((byte) => engine.hit(engine.caret(byte)[0] ?? 0, 5))).toEqual([1, 4, 7]);
  const [x = 0, , width = 0] = engine.selectionRects(1, 7);
  const row = engine.renderRgba(80, 30, 0).subarray(80 * 4 * 10, 80 * 4 * 11);
  const inked = [...row.keys()].filter((at) => at % 4 === 3 && row[at]).map((at) => (at - 3) / 4);
  const within = inked.filter((pixel) => pixel > x && pixel < x + width);
  expect(within.length, 'both sides of two boxes').toBeGreaterThanOrEqual(4);

  engine.setText('ภาษาไทยเป็นภาษาที่มีระดับเสียง', 20, 120);
  expect(trimmed()).toEqual(['ภาษาไทยเป็น', 'ภาษาที่มีระดับ', 'เสียง']);
});
