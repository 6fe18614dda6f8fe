import { expect, it } from 'vitest';
import { writeElement } from '../../../office/writeXml.ts';
import type { SceneRun, SceneShape } from '../../scene.ts';
import { changeLooks } from './changeLooks.ts';
import { newElement } from './newElement.ts';
import { changedSlide, find } from './samples/changedSlide.ts';
import { PARAGRAPH_LOOKS, RUN_LOOKS } from './textLooks.ts';

/** A text whose layout says nearly everything already. */
const box = (paragraph: string, run = '') =>
  `<p:sp><p:nvSpPr><p:cNvPr id="2" name=""/><p:nvPr/></p:nvSpPr><p:spPr/><p:txBody><a:bodyPr/><a:lstStyle><a:lvl1pPr marL="50" indent="-50" algn="r"><a:lnSpc><a:spcPct val="150000"/></a:lnSpc><a:buFont typeface="Arial"/><a:buChar char="–"/><a:defRPr sz="900" b="1" i="1" u="sng" strike="sngStrike"/></a:lvl1pPr></a:lstStyle><a:p><a:pPr ${paragraph}/><a:r><a:rPr ${run}><a:ln/><a:solidFill><a:schemeClr val="accent1"/></a:solidFill><a:latin typeface="Lora"/></a:rPr><a:t>Word</a:t></a:r></a:p></p:txBody></p:sp>`;

const shapeWith = (xml: string, paragraph: object, run: object): Partial<SceneShape> =>
  changedSlide(
    xml,
    (slide) => {
      changeLooks(find(slide, 'pPr'), { ...paragraph }, PARAGRAPH_LOOKS);
      changeLooks(find(slide, 'rPr'), { ...run }, RUN_LOOKS);
    },
    { links: { link: ['hyperlink', 'https://example.org/'] } },
  ).scene.shapes[0] ?? {};

const paragraphs: [object, Partial<SceneShape>][] = [
  [{ align: '1' }, { pa: [1] }],
  [{ align: '0' }, { pa: [0] }],
  [{ spacing: '90000' }, { lsp: [90_000] }],
  [{ spacing: '-1800' }, { lsp: [-1800] }],
  [{ list: 'none' }, { lk: [0], ml: [0], ind: [0], bul: [''] }],
  [{ list: 'bullet' }, { lk: [1], ml: [342_900], ind: [-342_900], bul: ['•'] }],
  [{ list: 'bullet,inherited' }, { lk: [1], ml: [50], ind: [-50], bul: ['–'] }],
  [{ list: 'alphaLcParenR' }, { lk: [2], bul: ['a)'] }],
  [{ list: 'alphaLcParenR,inherited' }, { lk: [2], ml: [50], bul: ['a)'] }],
  // No program would open a file with such a name.
  [{ list: 'nonsense' }, { lk: [2], bul: ['1.'] }],
  [
    { level: '1', list: 'bullet' },
    { ml: [800_100], ind: [-342_900] },
  ],
];
it.each(paragraphs)('a paragraph with %j', (set, expected) => {
  const own = 'algn="just" marL="7" indent="0"';
  expect(shapeWith(box(own), set, {})).toMatchObject(expected);
});

it.each([
  ['', 'rtl,r', { rtl: [1], pa: [2] }],
  ['algn="ctr"', 'rtl', { rtl: [1], pa: [1] }],
  // Its file has said how it runs.
  ['algn="l" rtl="0"', 'rtl,r', { pa: [0] }],
])('a paragraph with "%s" that is to run %s', (own, direction, expected) => {
  const { rtl, pa } = shapeWith(box(own), { direction }, {});
  expect({ rtl, pa }).toEqual({ rtl: undefined, ...expected });
});

it('moves a paragraph further in that has a margin of its own, and back', () => {
  const margin = (level: number, set: object) =>
    shapeWith(box(`marL="400000" indent="-9" lvl="${level}"`), set, {}).ml;
  expect(margin(0, { level: '2' })).toEqual([1_314_400]);
  expect(margin(1, { level: '0' })).toEqual([0]);
});

const runs: [object, Partial<SceneRun>][] = [
  [
    { bold: '0', italic: '0' },
    { b: undefined, i: undefined },
  ],
  [
    { underline: '0', strike: '0' },
    { u: undefined, s: undefined },
  ],
  [
    { bold: '1', italic: '1', underline: '1', strike: '1' },
    { b: 1, i: 1, u: 1, s: 1 },
  ],
  [{ size: '2450' }, { sz: 2450 }],
  [{ colour: 'ff8800' }, { c: 'ff8800' }],
  [{ colour: '' }, { c: '000000' }],
  [{ highlight: 'ffff00' }, { hl: 'ffff00' }],
  [{ highlight: '' }, { hl: undefined }],
  [{ font: 'A & B' }, { f: 'A & B' }],
  [{ link: 'link' }, { link: { url: 'https://example.org/' }, c: '0000ff' }],
  [{ link: 'link', colour: 'ff8800' }, { c: 'ff8800' }],
  [{ link: '' }, { link: undefined }],
];
it.each(runs)('letters with %j', (set, expected) => {
  const run = shapeWith(box(''), {}, set).paras?.[0]?.[0];
  for (const [name, value] of Object.entries(expected)) {
    expect(run?.[name as keyof SceneRun]).toEqual(value);
  }
});

it('keeps the order that the format wants', () => {
  const look = newElement('<a:rPr><a:latin typeface="Lora"/><a:extLst/></a:rPr>');
  changeLooks(look, { link: '@slide:x', colour: '000000', highlight: 'ffff00' }, RUN_LOOKS);
  const names = look.elements().map(({ local }) => local);
  expect(names).toEqual(['solidFill', 'highlight', 'latin', 'hlinkClick', 'extLst']);
  const xml = writeElement(look);
  expect(xml).toContain('action="ppaction://hlinksldjump"');
  expect(xml.match(/="http:[^"]*hyperlinkcolor"/g)).toHaveLength(1);
});
