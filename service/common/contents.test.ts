import { expect, it, vi } from 'vitest';
import { startTestService } from '../testService.ts';
import { keepContent, readContent, sweepContents } from './contents.ts';

it('removes at the start what no area keeps, and nothing else', async () => {
  const { service, stop } = await startTestService();
  const [note, picture, old] = ['note', 'picture', 'old'].map((text) =>
    keepContent(service, Buffer.from(text)),
  ) as [string, string, string];
  const handedIn = [{ keeps: () => [note] }, {}, { keeps: () => new Set([picture]) }];
  sweepContents({ ...service, handedIn });
  expect([note, picture].map((sha256) => String(readContent(service, sha256)))).toEqual([
    'note',
    'picture',
  ]);
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(readContent(service, old)).toBeUndefined();
  complaint.mockRestore();
  await stop();
});
