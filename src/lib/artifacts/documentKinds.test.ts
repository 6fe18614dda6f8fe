import { expect, test } from 'vitest';
import {
  artifactKindLabelKey,
  documentPreviewKind,
  isHandedOverDocument,
} from './documentKinds.ts';

test.each([
  ['document', 'plan.docx', 'common.document', 'word'],
  ['document', 'sums.xlsx', 'attachments.kind.spreadsheet', 'spreadsheet'],
  ['document', 'sums.ods', 'attachments.kind.spreadsheet', 'handedOver'],
  ['document', 'talk.pptx', 'common.presentation', 'presentation'],
  ['document', 'notes.md', 'common.document', 'text'],
  ['document', 'all.zip', 'common.file', 'handedOver'],
  ['document', 'song.mp3', 'common.audio', 'handedOver'],
  ['dvp', 'all.zip', 'common.presentation', 'handedOver'],
  ['nothing', 'all.zip', null, 'handedOver'],
] as const)('a %s with %s is called %s and shown as %s', (kind, file, label, preview) => {
  expect([artifactKindLabelKey(kind, file), documentPreviewKind(file)]).toEqual([label, preview]);
  const isHandedOver = kind === 'document' && preview === 'handedOver';
  expect(isHandedOverDocument({ kind, file })).toBe(isHandedOver);
});
