import { beforeAll, expect, test } from 'vitest';
import { speak } from '#lib/shell/testTexts.ts';
import { attachmentNames, type AttachmentItem } from './attachmentItem.ts';
import { attachmentKindLabel } from './attachmentKindLabel.ts';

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
