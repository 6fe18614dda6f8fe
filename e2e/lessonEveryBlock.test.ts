import { FLOW_BLOCKS } from '@dovrane/engines/lessons/flow/blocks.ts';
import { everyLesson } from '@dovrane/players/lesson/blocks/samples/everyLesson.ts';
import { LESSON_FILE } from '#lib/bridge/wire/lessonFiles.ts';
import { expect, test } from './journey.ts';
import { text } from './writtenLesson.ts';

/** Running text, which has no editor of its own. */
const TEXT = ['paragraph', 'heading', 'quote', 'callout', 'code_snippet'];
/** They have no words. */
const WITHOUT_FIELD = ['divider', 'spacer', 'xapi_event'];

test('every type of block is changed in its own editor, and plays with these changes', async ({
  signedIn: page,
}) => {
  const { request } = page;
  const all = everyLesson().sections.flatMap((section) => section.blocks);
  const blocks = Object.keys(FLOW_BLOCKS)
    .filter((type) => !TEXT.includes(type))
    .flatMap((type) => all.find((one) => one.type === type) ?? []);
  const made = await request.post('/v1/library-artifacts', {
    data: { kind: 'dvf', title: 'Every' },
  });
  const { id } = await made.json();
  const flow = JSON.stringify({ title: 'Every', sections: [{ id: 's', title: 'Every', blocks }] });
  const file = `/v1/library-artifacts/${id}/asset/${LESSON_FILE}`;
  const data = { contentBase64: Buffer.from(flow).toString('base64'), keepsBefore: true };
  await request.put(file, { data, failOnStatusCode: true });

  await page.goto(`/artifact/${id}`);
  await expect(text(page)).toBeEditable();
  const atoms = text(page).locator('[data-atom]');
  await expect(atoms).toHaveCount(blocks.length);
  const marks: string[] = [];
  for (const [at, { type }] of blocks.entries()) {
    const atom = atoms.nth(at);
    // What is far away is drawn once it comes into view.
    await atom.scrollIntoViewIfNeeded();
    if (WITHOUT_FIELD.includes(type)) continue;
    await atom
      .locator('textarea, input[type=text], [contenteditable]')
      .locator('visible=true')
      .first()
      .click();
    await page.keyboard.press('End');
    await page.keyboard.type(`q${at}q`);
    marks.push(`q${at}q`);
  }
  expect(marks.length).toBeGreaterThan(40);

  await page.getByRole('button', { name: 'Preview', exact: true }).click();
  const lesson = page.frameLocator('iframe[title="Preview of the lesson"]').locator('body');
  await expect
    .poll(async () => {
      const shown = await lesson.evaluate(({ outerHTML }) => outerHTML);
      return marks.filter((mark) => !shown.includes(mark));
    })
    .toEqual([]);
  await expect
    .poll(async () => {
      const stored = await (await request.get(file)).text();
      return marks.filter((mark) => !stored.includes(mark));
    })
    .toEqual([]);
});
