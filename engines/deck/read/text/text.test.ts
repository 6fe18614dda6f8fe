import { expect, test, vi } from 'vitest';
import { MATH, MC } from '../../../office/names.ts';
import { autoNumber } from './autoNumber.ts';
import { shapeWith, slideOf, type Around } from './samples/slideOf.ts';

const run = (text: string, look = '') => `<a:r><a:rPr${look}/><a:t>${text}</a:t></a:r>`;
const paragraph = (content: string, look = '') => `<a:p><a:pPr${look}/>${content}</a:p>`;
const textOf = (paragraphs: string, around?: Around) =>
  slideOf(shapeWith(paragraphs), around)[0] ?? expect.fail('no shape');

const PLACE = '<p:ph type="body" idx="1"/>';
const listStyle = (level: string) => `<a:bodyPr/><a:lstStyle>${level}</a:lstStyle>`;

test('each property comes from the nearest who names it', () => {
  const layout = listStyle('<a:lvl2pPr algn="ctr"><a:defRPr i="1"/></a:lvl2pPr>');
  const master = listStyle(
    '<a:lvl2pPr algn="r" marL="500"><a:defRPr sz="2000" i="0"/></a:lvl2pPr><a:lvl1pPr marL="7"/>',
  );
  const own =
    '<a:lvl2pPr><a:defRPr u="sng"><a:solidFill><a:schemeClr val="accent1"/></a:solidFill></a:defRPr></a:lvl2pPr>';
  const text =
    paragraph(run('First'), ' lvl="1"') +
    paragraph(run('Near', ' b="1"') + run('far', ' sz="900"'), ' lvl="1" indent="-3"');
  const [shape] = slideOf(shapeWith(text, PLACE, listStyle(own)), {
    layout: shapeWith('', PLACE, layout),
    master: shapeWith('', PLACE, master.replace('<a:bodyPr/>', '<a:bodyPr anchor="b" lIns="5"/>')),
    styles:
      '<p:bodyStyle><a:lvl2pPr marL="9"><a:lnSpc><a:spcPct val="90000"/></a:lnSpc><a:spcBef><a:spcPct val="20000"/></a:spcBef>' +
      '<a:buFont typeface="Wingdings"/><a:buChar char="§"/><a:defRPr spc="10"><a:latin typeface="+mj-lt"/></a:defRPr></a:lvl2pPr></p:bodyStyle>',
  });

  const look = { sp: 10, i: 1, u: 1, c: '4f81bd', f: 'Lora' };
  expect(shape).toMatchObject({
    paras: [
      [{ t: 'First', sz: 2000, ...look }],
      [
        { t: 'Near', sz: 2000, b: 1, ...look },
        { t: 'far', sz: 900, ...look },
      ],
    ],
    pa: [1, 1],
    ml: [500, 500],
    ind: [0, -3],
    lsp: [90_000, 90_000],
    // A share of the letters' size, and nothing above the first paragraph.
    spb: [0, 400],
    lk: [1, 1],
    bul: ['▪', '▪'],
    anchor: 'bottom',
    ins: [5, 45_720, 91_440, 45_720],
  });
});

test('a shape without any style has letters that can be read, in the colour of its own style', () => {
  expect(textOf(`<a:p>${run('Plain')}</a:p>`).paras).toEqual([
    [{ t: 'Plain', sz: 1800, c: '000000', f: 'Inter' }],
  ]);
  const style = '<p:style><a:fontRef idx="major"><a:schemeClr val="lt1"/></a:fontRef></p:style>';
  const shape = shapeWith(`<a:p>${run('On colour')}</a:p>`).replace(
    '<p:txBody>',
    `${style}<p:txBody>`,
  );
  const dark =
    '<a:lvl1pPr><a:defRPr sz="2000"><a:solidFill><a:schemeClr val="tx1"/></a:solidFill></a:defRPr></a:lvl1pPr>';
  const [read] = slideOf(shape, { defaults: `<p:defaultTextStyle>${dark}</p:defaultTextStyle>` });
  expect(read?.paras?.[0]?.[0]).toMatchObject({ c: 'ffffff', f: 'Lora', sz: 2000 });
});

test('words that the file cuts are whole again; fields, links and other looks stay apart', () => {
  const link = '<a:r><a:rPr><a:hlinkClick r:id="page"/></a:rPr><a:t>site</a:t></a:r>';
  const field = '<a:fld type="slidenum"><a:rPr/><a:t>‹#›</a:t></a:fld>';
  const pieces = [
    run('Pre', ' lang="en-GB"'),
    run('sent', ' lang="de-DE" err="1"'),
    '<a:br><a:rPr b="1"/></a:br>',
    run('ation '),
    field,
    run('!'),
    link,
    run('loud', ' cap="all"'),
  ];
  const links = { page: 'https://example.org/' };
  const [runs] = textOf(`<a:p>${pieces.join('')}</a:p>`, { links }).paras ?? [];
  expect(runs?.map(({ t }) => t)).toEqual(['Present\u000Bation ', '1', '!', 'site', 'LOUD']);
  expect(runs?.[3]).toMatchObject({ link: { url: links.page }, u: 1, c: '0000ff' });
});

test('an equation stands in its line as one would type it, also where a file has it for newer programs only', () => {
  const letters = (text: string) => `<m:r><m:rPr/><a:rPr sz="2400" i="1"/><m:t>${text}</m:t></m:r>`;
  const mean = `<a14:m xmlns:a14="urn:a14" xmlns:m="${MATH}"><m:oMath><m:f><m:num>${letters('a+b')}</m:num><m:den>${letters('2')}</m:den></m:f></m:oMath></a14:m>`;
  const newer = `<mc:AlternateContent xmlns:mc="${MC}"><mc:Choice Requires="a14">${mean}</mc:Choice><mc:Fallback/></mc:AlternateContent>`;
  for (const equation of [mean, newer]) {
    const [runs] =
      textOf(`<a:p>${run('The mean is ')}${equation}${run(' here.')}</a:p>`).paras ?? [];
    expect(runs?.map(({ t }) => t)).toEqual(['The mean is ', '(a + b) / 2', ' here.']);
    expect(runs?.[1]).toMatchObject({ sz: 2400, i: 1 });
  }
});

test('an empty paragraph keeps the size of what is typed there', () => {
  const shape = textOf('<a:p><a:endParaRPr sz="4000"/></a:p>');
  expect(shape.paras).toMatchObject([[{ t: '', sz: 4000 }]]);
});

test('numbers go on behind deeper levels and empty lines, and begin again behind anything else', () => {
  const item = (level: number, sign: string, text = 'x') =>
    `<a:p><a:pPr lvl="${level}">${sign}</a:pPr>${text && run(text)}</a:p>`;
  const number = '<a:buAutoNum type="arabicPeriod"/>';
  const letter = '<a:buAutoNum type="alphaLcParenR" startAt="3"/>';
  const { bul, lk } = textOf(
    [
      item(0, number),
      item(1, letter),
      item(1, letter),
      item(0, number, ''),
      item(0, number),
      item(1, letter),
      item(0, '<a:buNone/>'),
      item(0, number),
      item(0, '<a:buClr><a:schemeClr val="accent2"/></a:buClr><a:buChar char="–"/>'),
    ].join(''),
  );
  expect(bul).toEqual(['1.', 'c)', 'd)', '', '2.', 'c)', '', '1.', '–']);
  expect(lk).toEqual([2, 2, 2, 2, 2, 2, 0, 2, 1]);
});

test.each([
  [4, 'romanUcPeriod', 'IV.'],
  [28, 'alphaUcParenBoth', '(BB)'],
  [3, 'arabicPlain', '3'],
  [3, 'circleNumDbPlain', '③'],
  [3, 'circleNumWdBlackPlain', '❸'],
  [21, 'ea1ChsPeriod', '二十一.'],
  [12, 'arabicDbPlain', '１２'],
  [5, 'somethingNew', '5.'],
])('%i as %s is %s', (number, form, written) => {
  expect(autoNumber(number, form)).toBe(written);
});

test.each([
  ['Wingdings', 'l', '●'],
  ['Wingdings 2', '\uF097', '•'],
  ['Wingdings 3', '\uF07D', '▸'],
  ['Arial', '»', '»'],
])('a bullet of %s is one that every font has', (font, letter, sign) => {
  const bullet = `<a:buFont typeface="${font}"/><a:buChar char="${letter}"/>`;
  expect(textOf(`<a:p><a:pPr>${bullet}</a:pPr>${run('x')}</a:p>`).bul).toEqual([sign]);
});

test('a date is that of today, as the language of the text writes it', () => {
  vi.useFakeTimers({ now: new Date(2027, 2, 1, 12) });
  const date = (language: string) =>
    textOf(`<a:p><a:fld type="datetime4"><a:rPr lang="${language}"/><a:t>old</a:t></a:fld></a:p>`)
      .paras?.[0]?.[0]?.t;
  expect(date('de-DE')).toBe('1. März 2027');
  expect(date('no language')).toBe('March 1, 2027');
  vi.useRealTimers();
});

test('how a text fits its shape', () => {
  const fitted = (body: string) => slideOf(shapeWith('<a:p/>', '', body))[0];
  expect(fitted('<a:bodyPr wrap="none" vert="vert270"><a:spAutoFit/></a:bodyPr>')).toMatchObject({
    wrap: 0,
    vert: 270,
    spfit: 1,
  });
  expect(
    fitted('<a:bodyPr><a:normAutofit fontScale="62500" lnSpcReduction="20000"/></a:bodyPr>'),
  ).toMatchObject({ fscale: 62_500, lnred: 20_000 });
  expect(fitted('<a:bodyPr><a:normAutofit/></a:bodyPr>')).toMatchObject({ fscale: 100_000 });
});
