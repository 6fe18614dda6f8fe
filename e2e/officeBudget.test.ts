import type { Page } from '@playwright/test';
import * as v from 'valibot';
import { OfficePackage } from '../engines/office/officePackage.ts';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { readWorkbookAndProperties } from '../engines/sheets/readWorkbook.ts';
import { expect, test } from './journey.ts';
import { violationsOf } from './violations.ts';

test('a budget that a script has written is read as it is meant, changed and stored', async ({
  signedIn: page,
}) => {
  const asset = await openBudget(page);
  const row = page.getByRole('row');
  for (const width of [1440, 360]) {
    await page.setViewportSize({ width, height: 800 });
    await choose(page, 'C2');
    await expect(row).toContainText('A2 15/03/2023');
    await expect(row).toContainText('C2 -1,234.50 €');
    await expect(page.getByText('1 chart is in the file')).toBeVisible();
    expect(await violationsOf(page), `${width} px`).toEqual([]);
  }
  // Its program had left a zero there.
  await choose(page, 'C4');
  await expect(row).toContainText('C4 -834.50 €');

  // A formula with a slip stays in its field until it is mended.
  const content = page.getByRole('textbox', { name: 'Value or formula' });
  await page.keyboard.type('=SUM(C2:C3))\n');
  await expect(page.getByText('This formula can’t be read from “)” on.')).toBeVisible();
  await choose(page, 'C3', 'C4');
  await expect(content).toHaveValue('=SUM(C2:C3))');
  await content.fill('=SUM(C2:C3;100');
  await content.press('Enter');
  const stored = async (sheet: number, ref: string) => {
    const bytes = new Uint8Array(await (await page.request.get(asset)).body());
    return readWorkbookAndProperties(bytes).sheets[sheet]?.cells.get(ref);
  };
  await expect
    .poll(() => stored(0, 'C4'))
    .toMatchObject({ formula: 'SUM(C2:C3,100)', value: '-734.5' });

  await page.getByRole('tab', { name: 'Notes' }).click();
  await page.getByRole('grid').press('x');
  await page.keyboard.press('Enter');
  await expect.poll(async () => (await stored(1, 'A1'))?.value).toBe('x');
  // On a phone, nothing tells of what went well.
  await page.locator('[data-save="saved"]').waitFor({ state: 'attached' });
});

async function choose(page: Page, ref: string, stays = ref) {
  const reference = page.getByRole('textbox', { name: 'Cell', exact: true });
  await reference.fill(ref);
  await reference.press('Enter');
  await expect(reference).toHaveValue(stays);
}

/** Answers the address of its file. */
async function openBudget(page: Page): Promise<string> {
  const data = { kind: 'document', format: 'xlsx', title: 'Budget' };
  const made = await page.request.post('/v1/library-artifacts', { data });
  const { id } = v.parse(v.object({ id: v.string() }), await made.json());
  const address = `/v1/library-artifacts/${id.replace('art_', '')}`;
  const schema = v.object({ metadata: v.object({ primaryFile: v.string() }) });
  const manifest = await (await page.request.get(`${address}/manifest`)).json();
  const asset = `${address}/asset/${encodeURI(v.parse(schema, manifest).metadata.primaryFile)}`;
  const etag = (await page.request.head(asset)).headers()['etag'] ?? '';
  const contentBase64 = Buffer.from(budget()).toString('base64');
  await page.request.put(asset, { headers: { 'If-Match': etag }, data: { contentBase64 } });
  await page.goto(`/artifact/${id.replace('art_', '')}`);
  await page.getByRole('grid').waitFor();
  return asset;
}

/** As programs write them that do not calculate: with zeros for results, and an empty sheet in one tag. */
function budget(): Uint8Array {
  const rows = [
    ['When', 'What', 'Sum'],
    [45_000, 'Rent', -1234.5],
    [45_010, 'Pay', 400],
    [null, 'All', '=SUM(C2:C3)'],
  ].map((row) =>
    row.map((value, column) => {
      const look = column === 0 ? ('date' as const) : column === 2 ? ('money' as const) : undefined;
      return { value, ...(look && typeof value !== 'string' && { look }) };
    }),
  );
  const total = rows[3]?.[2];
  if (total) total.look = 'money';
  const file = new OfficePackage(
    newWorkbook([
      { name: 'Budget', rows, widths: [7, 12, 14] },
      { name: 'Notes', rows: [] },
    ]),
  );
  const change = (part: string, from: string | RegExp, to: string) => {
    const source = new TextDecoder().decode(file.bytes(part));
    expect(source).toMatch(from);
    file.put(part, new TextEncoder().encode(source.replace(from, () => to)));
  };
  const accounting = String.raw`_-* #,##0.00\ &quot;€&quot;_-;\-* #,##0.00\ &quot;€&quot;_-;_-* &quot;-&quot;??\ &quot;€&quot;_-;_-@_-`;
  change('xl/styles.xml', 'formatCode="#,##0.00"', `formatCode="${accounting}"`);
  change('xl/worksheets/sheet1.xml', '</f></c>', '</f><v>0</v></c>');
  change('xl/worksheets/sheet2.xml', '<sheetData></sheetData>', '<sheetData />');
  const related = (type: string, target: string) =>
    new TextEncoder().encode(
      `<Relationships xmlns="http://schemas.openxmlformats.org/package/2006/relationships"><Relationship Id="rId1" Type="http://schemas.openxmlformats.org/officeDocument/2006/relationships/${type}" Target="${target}"/></Relationships>`,
    );
  file.put('xl/worksheets/_rels/sheet1.xml.rels', related('drawing', '../drawings/drawing1.xml'));
  file.put('xl/drawings/_rels/drawing1.xml.rels', related('chart', '../charts/chart1.xml'));
  return file.save();
}
