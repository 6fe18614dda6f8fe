import { writeFileSync } from 'node:fs';
import type { Page, TestInfo } from '@playwright/test';
import { newWorkbook } from '../engines/sheets/newWorkbook.ts';
import { testPdf } from '../service/knowledge/testFiles.ts';
import { MANNERS } from '../service/modelManners.ts';
import { startTestModel, type ModelRequest, type Reply, type Said } from '../service/testModel.ts';
import { say } from './conversation.ts';
import { expect, test as journey } from './journey.ts';
import { startOwnService, type OwnService } from './service.ts';

/** What is asked about each file, how a model looks it up, and where it reads the answer. */
const ASKED = [
  {
    words: 'Who signed the report?',
    look: { tool: 'read', file: 'report.pdf' },
    finds: /^This report was signed by (\w+ \w+)/m,
    answer: 'Grace Hopper',
  },
  {
    words: 'What do the tents cost?',
    look: { tool: 'read', file: 'costs.xlsx' },
    finds: /Tents\D+(\d+)/,
    answer: '1450',
  },
  {
    words: 'Why did the pump stop?',
    look: { tool: 'Grep', keywords: 'pump stopped' },
    finds: /pump stopped: (\w+ \w+)/,
    answer: 'empty tank',
  },
];

const slides = [{ title: 'The trip', kind: 'title' }, { title: 'Tents cost most' }];

/** Knows nothing but what it reads, and calls only tools that it has. */
function answer(request: ModelRequest): Reply {
  const last = request.messages.at(-1);
  const question = request.messages.findLast(({ role }) => role === 'user')?.content ?? '';
  const asked = ASKED.find(({ words }) => question.endsWith(words));
  if (asked) {
    if (last?.role === 'tool') return [asked.finds.exec(last.content)?.[1] ?? 'I can’t find it.'];
    const { tool, file, ...args } = asked.look;
    return [call(request, tool, file === undefined ? args : { path: pathOf(request, file) })];
  }
  if (last?.role === 'tool' && last.content.includes('is written'))
    return ['Your slides are ready.'];
  return has(request, 'write_presentation')
    ? [call(request, 'write_presentation', { title: 'The trip', slides })]
    : [call(request, 'tools', { group: 'presentations' })];
}

const has = ({ tools = [] }: ModelRequest, name: string) =>
  tools.some((tool) => tool.function.name === name);

const call = (request: ModelRequest, name: string, args: object): Said =>
  has(request, name) ? { call: name, args } : `I have no ${name}.`;

function pathOf({ messages }: ModelRequest, name: string): string {
  const said = messages.map(({ content }) => content).join('\n');
  return new RegExp(`[\\w/-]*${name}`).exec(said)?.[0] ?? name;
}

const test = journey.extend<object, { service: OwnService }>({
  service: [
    async ({}, use) => {
      // The server does not say how much its model can read.
      const model = await startTestModel(MANNERS.refusesLongQuestions(answer), [{ id: 'small' }]);
      const service = await startOwnService(undefined, ['--llm', model.address]);
      await use(service);
      await service.stop();
      model.stop();
    },
    { scope: 'worker' },
  ],
});

async function attach(page: Page, info: TestInfo): Promise<void> {
  const line = '2027-05-12 08:00:00 INFO water level is as it should be\n';
  const log = line.repeat(Math.ceil((30 * 1024 * 1024) / line.length));
  const rows = [
    ['What', 'Price'],
    ['Bus', 900],
    ['Tents', 1450],
  ];
  const cells = rows.map((row) => row.map((value) => ({ value })));
  const files = {
    'report.pdf': testPdf([
      ['The trip', 'We go to the lake.'],
      ['End', 'This report was signed by Grace Hopper.'],
    ]),
    'costs.xlsx': newWorkbook([{ name: 'Costs', rows: cells }]),
    'pump.log': `${log}2027-05-12 09:00:00 ERROR pump stopped: empty tank\n${line}`,
  };
  await page.getByRole('button', { name: 'Attach', exact: true }).click();
  const choosing = page.waitForEvent('filechooser');
  await page.getByRole('menuitem', { name: 'Files' }).click();
  // A browser takes long files from the disk much sooner than out of this process.
  const picked = Object.entries(files).map(([name, content]) => {
    const path = info.outputPath(name);
    writeFileSync(path, content);
    return path;
  });
  await (await choosing).setFiles(picked);
}

test('a small model answers about a PDF, a workbook and a long log, and then makes slides', async ({
  signedIn: page,
}, info) => {
  const answers = page.locator('.dv-msg-agent');
  await page.goto('/');
  await attach(page, info);
  for (const [index, { words, answer }] of ASKED.entries()) {
    await say(page, words);
    await expect(answers.nth(index)).toContainText(answer);
  }
  await say(page, 'Make slides of it');
  await expect(answers.nth(ASKED.length)).toContainText('Your slides are ready.');
  await expect(page.getByRole('link', { name: /The trip/ }).first()).toBeVisible();
});
