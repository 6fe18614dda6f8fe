import { expect, test, vi } from 'vitest';
import { typedInvoke } from '#lib/bridge/access/bridge.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { mailHandlers } from '../handlers.ts';
import { attachPickerGroups, type Attachable } from './attachPickerGroups.ts';

const made = (kind: string, createdAt: number, file?: string): Attachable => ({
  artifactId: `${kind}${createdAt}`,
  kind,
  title: `Été ${kind}`,
  createdAt,
  updatedAt: null,
  mainFile: file ? { relPath: `current/${file}`, sizeBytes: 1 } : null,
});

test('the library is offered in groups, the newest first, with what each becomes', () => {
  const artifacts = [
    made('document', 1, 'a.docx'),
    { ...made('document', 0, 'a.odt'), updatedAt: 9 },
    made('dvp', 2),
    made('image', 3, 'a.png'),
    made('audio', 2),
    made('repo', 1),
    { ...made('image', 5), title: 'Winter' },
  ];
  const groups = attachPickerGroups(artifacts, ' ETE ');
  expect(
    groups.map(({ group, rows }) => [group, ...rows.map(({ format }) => format?.name)]),
  ).toEqual([
    ['documents', 'formatDocumentExt', 'formatWord'],
    ['decks', 'formatPowerPoint'],
    ['others', 'formatImageExt', 'formatAudio', undefined],
  ]);
  expect(groups[0]?.rows[0]?.format?.ext).toBe('ODT');
});

test('each answer of the service belongs to what was asked for at its place', async () => {
  const file = { sha256: 'a', name: 'a.pdf', mimeType: 'application/pdf', size: 1 };
  const asked = vi.fn(async () => ({
    attachments: [{ reason: 'storage_full' }, { attachment: file }],
  }));
  const tokens = createTokenStore();
  const client = new WebApiClient(() => '', tokens);
  const { answer } = mailHandlers['attachment:fromDovrane'];
  const tools = { client, tokens, invoke: typedInvoke(asked) };
  expect(await answer({ artifactIds: ['art_1', '2'], heldBytes: -3.5 }, tools)).toEqual({
    ok: true,
    lines: [
      { artifactId: 'art_1', reason: 'storage_full' },
      { artifactId: '2', attachment: file },
    ],
  });
  const wanted = { artifactIds: ['1', '2'], heldBytes: 0 };
  expect(asked).toHaveBeenCalledWith('mail:makeAttachments', wanted, undefined);
  expect(await answer({ artifactIds: [] }, tools)).toMatchObject({ ok: false });
});
