import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { describe, expect, it } from 'vitest';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { readDeck } from './readDeck.ts';
import { deckOf, slide, tree } from './samples/deckOf.ts';

const box = (id: number, more = '', properties = '') =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="" ${more}</p:cNvPr><p:nvPr/></p:nvSpPr><p:spPr>
    <a:xfrm><a:off x="0" y="0"/><a:ext cx="9" cy="9"/></a:xfrm>${properties}</p:spPr></p:sp>`;

const text = (place: string, ...paragraphs: string[]) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="7" name=""/><p:nvPr><p:ph type="${place}"/></p:nvPr></p:nvSpPr><p:spPr/>
    <p:txBody>${paragraphs.map((one) => `<a:p><a:r><a:t>${one}</a:t></a:r></a:p>`).join('')}</p:txBody></p:sp>`;

describe('a deck', () => {
  it('of an office program opens with its places, in its own fonts', () => {
    const file = join(import.meta.dirname, '../../office/samples/61515.pptx');
    const { size, slides, fonts } = readDeck(new Uint8Array(readFileSync(file)));
    expect(size).toEqual([12_192_000, 6_858_000]);
    expect(fonts).toEqual(['Calibri Light', 'Calibri']);
    // Both stand where the layout says, and have nothing to say yet.
    expect(slides.map(({ scene }) => scene.shapes)).toMatchObject([
      [
        { name: 'Title 1', x: 1_524_000, y: 1_122_363, anchor: 'bottom', paras: [[{ t: '' }]] },
        { name: 'Subtitle 2', x: 1_524_000, y: 3_602_038, paras: [[{ t: '' }]] },
      ],
    ]);
  });

  it('keeps its other slides when one is broken', () => {
    const slides = [slide(text('title', 'First')), '<p:sld><p:cSld>', slide(text('title', 'Last'))];
    const deck = readDeck(deckOf({ slides }));
    expect(deck.slides.map(({ name }) => name)).toEqual(['First', 'Last']);
    expect(deck.slides.map(({ key }) => key)).toEqual(['256', '258']);
    expect(deck.unreadable).toEqual([1]);
  });

  it('can be read as far as the first slide that is shown', () => {
    const hidden = slide(text('title', 'Hidden')).replace('<p:sld>', '<p:sld show="0">');
    const slides = [hidden, '<p:sld>', slide(text('title', 'Shown')), slide(text('title', 'Last'))];
    const { slides: read } = readDeck(deckOf({ slides }), { untilShown: true });
    expect(read.map(({ name }) => name)).toEqual(['Hidden', 'Shown']);
  });

  it('shows its slides without a layout that is broken', () => {
    const broken = { 'layout.xml': '<p:sldLayout>', '_rels/layout.xml.rels': '' };
    const deck = readDeck(deckOf({ slides: [slide(text('title', 'First'))], files: broken }));
    expect(deck.slides.map(({ name }) => name)).toEqual(['First']);
  });

  it.each([
    ['damaged', deckOf({ slides: ['<p:sld>'] })],
    ['not-a-zip', new TextEncoder().encode('A letter')],
    ['encrypted-or-old', new Uint8Array([0xd0, 0xcf, 0x11, 0xe0, 0xa1, 0xb1, 0x1a, 0xe1, 0, 0])],
    [
      'incomplete',
      new Uint8Array(readFileSync(join(import.meta.dirname, '../../office/samples/table.docx'))),
    ],
  ])('says why it cannot be read: %s', (reason, bytes) => {
    expect(() => readDeck(bytes)).toThrow(UnreadableFile);
    expect(() => readDeck(bytes)).toThrow(reason);
  });
});

describe('a slide', () => {
  it('has notes, a transition, and things that are not shown', () => {
    const hidden = `<p:sld show="0">${tree(box(3, 'hidden="1">') + box(4, '>'))}
      <mc:AlternateContent><mc:Choice Requires="p14"><p:transition><p:flip/></p:transition></mc:Choice>
      <mc:Fallback><p:transition><p:push dir="u"/></p:transition></mc:Fallback></mc:AlternateContent></p:sld>`;
    const files = {
      'notes.xml': `<p:notes>${tree(text('sldNum', '1') + text('body', 'Wait', 'Go on'))}</p:notes>`,
    };
    const links = { notes: ['notesSlide', 'notes.xml'] } as const;
    const [read] = readDeck(deckOf({ slides: [hidden], links, files })).slides;
    expect(read?.notes).toBe('Wait\nGo on');
    expect(read?.scene).toMatchObject({
      hidden: 1,
      hidden_ids: [3],
      trans: { kind: 'push', dir: 'u' },
    });
    expect(read?.scene.shapes).toHaveLength(2);
  });

  it('stands before what layout and master draw, unless it says otherwise', () => {
    const around = {
      layout: tree(box(5, '>')),
      master: tree(box(6, '>') + box(7, 'hidden="1">') + text('title', 'Click here'), BACKGROUND),
    };
    const slides = [slide(''), slide('').replace('<p:sld', '<p:sld showMasterSp="0"')];
    const [both, none] = readDeck(deckOf({ slides, ...around })).slides.map(({ scene }) => scene);
    expect(both?.backdrop?.map(({ id }) => id)).toEqual([6, 5]);
    expect(both?.bg).toEqual([0xee, 0xec, 0xe1]);
    expect(none?.backdrop).toBeUndefined();
    expect(none?.bg).toEqual(both?.bg);
  });

  it('leads to pages and other slides, and runs nothing', () => {
    const links = {
      page: ['hyperlink', 'https://example.org/'],
      script: ['hyperlink', 'javascript:alert(1)'],
      program: ['hyperlink', 'file:///setup.exe'],
      second: ['slide', 'slide1.xml'],
    } as const;
    const to = (attributes: string) => box(2, `><a:hlinkClick ${attributes}/>`);
    const group = `<p:grpSp><p:nvGrpSpPr><p:cNvPr id="8" name=""><a:hlinkClick r:id="page"/></p:cNvPr>
      </p:nvGrpSpPr><p:grpSpPr/>${box(9, '>')}</p:grpSp>`;
    const shapes = [
      'r:id="page"',
      'r:id="second" action="ppaction://hlinksldjump"',
      'r:id="" action="ppaction://hlinkshowjump?jump=lastslideviewed"',
      'r:id="script"',
      'r:id="program" action="ppaction://program"',
    ].map(to);
    const [read] = readDeck(
      deckOf({ slides: [slide(shapes.join('') + group), slide('')], links }),
    ).slides;
    expect(read?.scene.shapes.map(({ link }) => link)).toEqual([
      { url: 'https://example.org/' },
      { goto: '257' },
      { jump: 'lastViewed' },
      undefined,
      undefined,
      { url: 'https://example.org/' },
    ]);
  });

  it('plays its steps in their order', () => {
    const effect = (node: string, look: string, target: string, delay = 0) =>
      `<p:par><p:cTn ${look} nodeType="${node}"><p:stCondLst><p:cond delay="${delay}"/></p:stCondLst>
        <p:childTnLst><p:set><p:cBhvr><p:cTn dur="1"/><p:tgtEl><p:spTgt ${target}</p:spTgt></p:tgtEl></p:cBhvr>
        </p:set><p:animEffect><p:cBhvr><p:cTn dur="500"><p:stCondLst><p:cond delay="100"/></p:stCondLst>
        </p:cTn></p:cBhvr></p:animEffect></p:childTnLst></p:cTn></p:par>`;
    const steps = [
      effect('clickEffect', 'presetID="10" presetClass="entr"', 'spid="3">'),
      effect('withEffect', 'presetID="2" presetClass="exit" presetSubtype="8"', 'spid="4">', 200),
      // A film that begins with a click is no step; the text that comes with it waits for the click.
      effect('clickEffect', 'presetID="1" presetClass="mediacall"', 'spid="5">'),
      effect(
        'withEffect',
        'presetID="1" presetClass="entr"',
        'spid="6"><p:txEl><p:pRg st="1" end="2"/></p:txEl>',
      ),
      effect('afterEffect', 'presetID="1" presetClass="emph"', 'spid="3">'),
    ].join('');
    const sequence = (node: string) =>
      `<p:seq><p:cTn nodeType="${node}"><p:childTnLst>${steps}</p:childTnLst></p:cTn></p:seq>`;
    const timing = `<p:timing>${sequence('interactiveSeq')}${sequence('mainSeq')}</p:timing>`;
    const [read] = readDeck(deckOf({ slides: [slide('', timing)] })).slides;
    expect(read?.scene.anims).toEqual([
      { spid: 3, id: 10, cls: 0, dur: 600, trig: 0 },
      { spid: 4, id: 2, cls: 1, sub: 8, d: 200, dur: 600, trig: 2 },
      { spid: '6:1', id: 1, cls: 0, dur: 600, trig: 0 },
      { spid: '6:2', id: 1, cls: 0, dur: 600, trig: 2 },
      { spid: 3, id: 1, cls: 2, dur: 600, trig: 1 },
    ]);
  });
});

const BACKGROUND =
  '<p:bg><p:bgPr><a:solidFill><a:schemeClr val="bg2"/></a:solidFill></p:bgPr></p:bg>';
