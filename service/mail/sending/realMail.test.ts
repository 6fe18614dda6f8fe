import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { signIn, startTestService, type Person } from '../../testService.ts';
import { PATIENCE } from '../imapServer.ts';
import { mailboxAt, startTestMailHost, type TestMailHost } from '../testMailHost.ts';

const ADA = 'ada@example.org';
const BO = 'bo@example.org';

let host: TestMailHost;
let running: Awaited<ReturnType<typeof startTestService>>;
let ada: Person;
beforeAll(async () => {
  PATIENCE.copy = 0;
  host = await startTestMailHost([ADA, BO]);
  running = await startTestService();
  ada = await signIn(running);
});
afterAll(async () => {
  await running.stop();
  await host.stop();
});

it('answers a mail from a real mailbox, whose programs then show both together', async () => {
  const { id: accountId } = Object(
    await ada.json('POST', '/v1/mail-accounts', mailboxAt(host, ADA)),
  );
  await host.deliver(
    ADA,
    `From: Bo <${BO}>\r\nTo: ${ADA}\r\nMessage-ID: <when@b>\r\nSubject: When?\r\n\r\nSoon?\r\n`,
  );
  const written = { accountId, to: [BO], subject: 'Re: When?', text: 'At noon', html: 'At noon' };
  const { id } = Object(await ada.json('POST', '/v1/activity/drafts', written));
  const at = `/v1/activity/${id}`;
  const answer = { ...written, inReplyTo: '<when@b>', references: ['<when@b>'] };
  await ada.json('POST', `${at}/send`, { ...answer, text: 'At one' });
  await ada.json('DELETE', `${at}/send`);
  await ada.json('POST', `${at}/send`, answer);
  running.service.clock.advance(10_000);
  await vi.waitFor(() => expect(host.taken).toHaveLength(1), { timeout: 10_000 });
  expect(host.taken).toMatchObject([{ to: [BO], text: expect.stringContaining('At noon') }]);
  const conversation = async () => Object(await ada.json('GET', `${at}/conversation`));
  await vi.waitFor(
    async () => {
      await ada.send('POST', '/v1/contacts/refresh');
      expect(await conversation()).toMatchObject({
        total: 2,
        messages: [{ text: 'Soon?\n' }, { text: 'At noon', references: ['<when@b>'] }],
      });
    },
    { timeout: 15_000, interval: 500 },
  );
}, 30_000);
