import { randomUUID } from 'node:crypto';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import type { ActingCall } from '../area/tool.ts';
import { readContent } from '../common/contents.ts';
import { revisingTools } from '../documents/revising/revisingTools.ts';
import { wordFile } from '../documents/wordFile.ts';
import { sheetTools } from '../sheets/sheetTools.ts';
import { signIn, startTestService, type Person } from '../testService.ts';
import { findFile, writeFile } from '../threads/threadFiles.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(() => running.stop());

it('changes a file of the conversation where it lies, and shows the person what is proposed', async () => {
  const { service } = running;
  const { accountId } = ada;
  const place = { accountId, threadId: randomUUID() };
  const call: ActingCall = {
    service,
    run: { ...place, id: randomUUID(), locale: 'en', untrusted: false },
    stepId: 'step',
    stopped: new AbortController().signal,
    keep(store) {
      store();
      return true;
    },
  };
  const bytesOf = (path: string) =>
    readContent(service, findFile(service, place, path)?.sha256 ?? '') ?? Buffer.alloc(0);
  const sheet = { name: 'Costs', rows: [[{ value: 90, look: 'plain' as const }]] };
  writeFile(service, place, 'trip/costs.xlsx', newWorkbook([sheet]));
  writeFile(
    service,
    place,
    'letter.docx',
    wordFile({ title: 'Hi', locale: 'en', text: 'We meet at seven.' }),
  );

  const changes = [{ cell: 'A2', value: '=A1*2' }];
  const changed = await sheetTools.change_workbook.act(call, {
    artifact: '/trip/costs.xlsx',
    changes,
  });
  changed.store?.();
  const read = await sheetTools.read_workbook.act(call, { artifact: 'trip/costs.xlsx' });
  expect(read.output).toContain('2 | A: 180 (=A1*2)');

  const revised = await revisingTools.revise_word_document.act(call, {
    artifact: 'letter.docx',
    edits: [{ find: 'at seven', replace: 'at eight' }],
    comments: [{ about: 'We meet', text: 'Where?' }],
  });
  const told = revised.store?.() ?? [];
  const revisions = JSON.parse(CrdtEditor.fromDocx(bytesOf('letter.docx')).revisionListJson());
  expect(revisions).toHaveLength(2);
  const id = String(told[0]?.payload['artifactId']);
  const comments = await ada.json('GET', `/v1/library-artifacts/${id}/comments`);
  expect(JSON.stringify(comments)).toContain('Where?');
  // A wrong kind is no file for the tool.
  expect(await sheetTools.read_workbook.act(call, { artifact: 'letter.docx' })).toMatchObject({
    ok: false,
  });
});
