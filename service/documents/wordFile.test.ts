import { expect, it } from 'vitest';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { loadSharp } from '../common/sharp.ts';
import { sectionsOf } from './blocks.ts';
import { addBlocks } from './docx/addBlocks.ts';
import { newDocx } from './docx/newDocx.ts';
import { readBlocks } from './readBlocks.ts';

const TEXT = `## Summary

They come **twice** a *day*[^1], says <[the page](https://example.org/?a&b)>.

- High
  1. Spring
  2. Neap
- Low

[^1]: In the Gulf of Mexico **once**, see [here](https://example.org).

## Heights

5. Fifth
6. Sixth

| Place | Height |
| --- | --: |
| Fundy | 16 m[^2] |

[^2]: Measured in 1869.

![The moon](my%20moon.png "Seen at low tide")

![Lost](lost.png)`;

it('writes what office programs read: lists, tables, pictures, notes and numbered pages', async () => {
  const sharp = await loadSharp();
  const bytes = await sharp({
    create: { width: 200, height: 100, channels: 3, background: '#000' },
  })
    .png()
    .toBuffer();
  const pictures = new Map([
    ['my moon.png', { bytes, type: 'png' as const, width: 200, height: 100 }],
  ]);
  let file = newDocx({ title: 'Tides & <moon>', locale: 'de' });
  for (const section of sectionsOf(readBlocks(TEXT))) {
    file = addBlocks(file, section, pictures);
    expect(addBlocks(file, section, pictures)).toBe(file);
  }

  const document = CrdtEditor.fromDocx(file);
  const blocks = Array.from({ length: document.blockCount() }, (_, block) => block);
  const lines = blocks.map((block) => {
    const list = document.paragraphListJson(block);
    const mark = list === '' ? '' : `${JSON.parse(list).glyph} `;
    const { style } = JSON.parse(document.paragraphPropsJson(block) || '{}');
    return `${style}: ${mark}${document.paragraphText(block)}`;
  });
  expect(lines).toEqual([
    'Title: Tides & <moon>',
    'Heading1: Summary',
    'Normal: They come twice a day, says <the page>.',
    'ListParagraph: • High',
    'ListParagraph: a. Spring',
    'ListParagraph: b. Neap',
    'ListParagraph: • Low',
    'Heading1: Heights',
    'ListParagraph: 5. Fifth',
    'ListParagraph: 6. Sixth',
    ': ',
    'Normal: ',
    'Normal: ',
    'Caption: Seen at low tide',
    'Caption: [Lost]',
  ]);
  expect(JSON.parse(document.paragraphRunsJson(2))).toMatchObject([
    {},
    { t: 'twice', b: true },
    {},
    { t: 'day', i: true },
    {},
    { t: 'the page', href: 'https://example.org/?a&b' },
    {},
  ]);
  expect([document.tableDims(10), document.cellText(10, 1, 1)]).toEqual(['2,2', '16 m']);
  const shown = { alt: 'The moon', media: 'word/media/image1.png', w: 200, h: 100 };
  expect(JSON.parse(document.paragraphImageJson(12))).toMatchObject(shown);
  expect(JSON.parse(document.footnotesJson())).toMatchObject([
    { number: 1, block: 2, text: expect.stringContaining('In the Gulf of Mexico once, see here.') },
    { number: 2, block: 10, text: expect.stringContaining('Measured in 1869.') },
  ]);

  expect(document.sectionHeaderFooterText(0, false, 0)).toBe('Tides & <moon>\t1 / 1');
  const [{ headers }] = JSON.parse(document.sectionsJson());
  document.setZoneScope(headers[0]);
  const fields: { kind: string }[] = JSON.parse(document.fieldsJson());
  expect(fields.map(({ kind }) => kind)).toEqual(['PAGE', 'NUMPAGES']);
});
