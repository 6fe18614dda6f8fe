import { afterAll, beforeAll, expect, it } from 'vitest';
import { mailFileHref } from '#lib/core/routes/mail.ts';
import { keepContent } from '../common/contents.ts';
import { signIn, startTestService } from '../testService.ts';
import { markReceived, ticketFor } from '../uploads/uploads.ts';

let running: Awaited<ReturnType<typeof startTestService>>;
beforeAll(async () => {
  running = await startTestService();
});
afterAll(() => running.stop());

it('gives the file of a mail to whoever has it, under its name, and to nobody else', async () => {
  const { service } = running;
  const ada = await signIn(running);
  const bytes = Buffer.from('<script>alert(1)</script>');
  const sha256 = keepContent(service, bytes);
  ticketFor(service, ada.accountId, { sha256, size: bytes.length });
  const address = mailFileHref({ sha256, name: 'Été 50%/2.html' });
  expect((await ada.send('GET', address)).status).toBe(404);

  markReceived(service, ada.accountId, sha256);
  const answer = await ada.send('GET', address);
  expect(answer.headers.get('content-disposition')).toContain("''%C3%89t%C3%A9%2050%25%2F2.html");
  expect(await answer.text()).toBe(String(bytes));

  const bob = await signIn(running, 'bob@example.org');
  expect((await bob.send('GET', address)).status).toBe(404);
});
