import { expect, it } from 'vitest';
import { OfficePackage } from '../../../office/officePackage.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readDeck } from '../../read/readDeck.ts';
import { newDeck } from '../../write/newDeck.ts';
import { applyDesign, designOf } from './design.ts';
import { newElement } from './newElement.ts';
import { putChild } from './putChild.ts';

const look = {
  bg: '101820',
  ink: 'f5f0e6',
  title: 'ffb000',
  accents: ['202830', '00a0ff', 'ff5050', '50ff50', '5050ff', 'ff50ff'],
  bodyFont: 'Lora',
  displayFont: 'Inter',
};

it('gives a master colours and fonts, also one that had its own', () => {
  const slide = { kind: 'content', title: 'Tides', points: [] } as const;
  const link = [{ text: 'more', href: 'https://example.org/' }];
  const file = new OfficePackage(
    newDeck({
      title: '',
      language: 'en',
      slides: [{ ...slide, points: [{ words: link, level: 0 }] }],
    }),
  );
  const part = (name: string): XmlElement => {
    const root = file.xml(`ppt/${name}.xml`);
    if (!root) throw new Error(name);
    return root;
  };
  const [theme, master] = [part('theme/theme1'), part('slideMasters/slideMaster1')];
  const before = designOf(theme, master);
  expect(before).toMatchObject({
    bg: 'ffffff',
    ink: '1f2933',
    title: '1d3b53',
    bodyFont: 'Calibri',
  });

  const [sheet, letters] = [
    master.elements()[0],
    [...master.all()].find(({ local }) => local === 'defRPr'),
  ];
  const own = '<a:solidFill><a:srgbClr val="00FF00"/></a:solidFill>';
  if (sheet) putChild(sheet, newElement(`<p:bg><p:bgPr>${own}</p:bgPr></p:bg>`));
  if (letters) putChild(letters, newElement(own));
  expect(designOf(theme, master).bg).toBe('00ff00');

  applyDesign(theme, master, look);
  expect(designOf(theme, master)).toEqual(look);
  const { scene } = readDeck(file.save()).slides[0] ?? {};
  expect(scene?.bg).toEqual([0x10, 0x18, 0x20]);
  const [title, text] = scene?.shapes.map(({ paras }) => paras?.[0]?.[0]) ?? [];
  expect(title).toMatchObject({ c: 'ffb000', f: 'Inter' });
  // The first accent could not be read on this ground.
  expect(text).toMatchObject({ c: '00a0ff', f: 'Lora' });
});
