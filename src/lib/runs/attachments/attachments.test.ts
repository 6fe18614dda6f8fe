import { beforeAll, expect, test } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { attachmentNames, type AttachmentItem } from './attachmentItem.ts';
import { attachmentKindLabel } from './attachmentKindLabel.ts';
import { resolveMentionedFiles } from './mentionedFiles.ts';

beforeAll(() => speak('en'));

test.each<[AttachmentItem, string]>([
  [{ path: 'a.docx', mimeType: 'application/pdf' }, 'PDF'],
  [{ path: 'Notes.MD', mimeType: 'application/octet-stream' }, 'Document'],
  [{ path: 'photo', mimeType: 'image/png' }, 'Image'],
  [{ path: 'deck.zip', role: 'learning_flow_package' }, 'Lesson'],
  [{ path: 'a.csv', mimeType: 'text/plain' }, 'Spreadsheet'],
  [{ path: 'page.htm' }, 'Web page'],
  [{ path: 'board.dvg', mimeType: 'image/png' }, 'Drawing'],
  [{ path: 'v1.2/readme' }, 'File'],
])('%j is called a %s', (item, label) => {
  expect(attachmentKindLabel(item)).toBe(label);
});

test('files are called by their label or name, and by their folder where that tells them apart', () => {
  const items = [
    { path: 'en/plan.md' },
    { path: 'de/plan.md' },
    { path: 'x/plan.md', label: 'The plan' },
    { target: 'https://example.org/a/report.pdf?page=2#top' },
    {},
  ];
  expect(attachmentNames(items, 'file')).toEqual([
    'en/plan.md',
    'de/plan.md',
    'The plan',
    'report.pdf',
    'file',
  ]);
});

test('of the files that an answer names, each is found once, and under its own name alone', async () => {
  const stored = ['a/plan.md', 'b/chart.png', 'table.csv'];
  const found = await resolveMentionedFiles(
    { paths: ['a/plan.md', 'gone.md', '/workspace/table.csv'], named: ['plan.md', 'Chart.png'] },
    ['./table.csv'],
    {
      async byPath(path) {
        const known = stored.find((one) => path.endsWith(one));
        if (!known) throw new Error('The service is away');
        return { path, bytes: 1 };
      },
      async byName(name) {
        const path = stored.find((one) => one.toLowerCase().endsWith(name.toLowerCase()));
        return path === undefined ? undefined : { path, bytes: 1 };
      },
    },
  );
  expect(found).toEqual([{ path: 'a/plan.md', bytes: 1 }]);
});
