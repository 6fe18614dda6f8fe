import { setTimeout } from 'node:timers/promises';
import { startTestMailHost, TEST_PASSWORD } from '../service/mail/testMailHost.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';

const MAILS = 5_000;
const PEOPLE = 800;
const ADA = 'ada@example.org';

/** What a full mailbox costs whoever connects it, and whoever waits for a mail there. */
const mail: Topic = async () => {
  const host = await startTestMailHost([ADA]);
  const write = (from: string, id: string) =>
    `From: ${from}\r\nTo: ${ADA}\r\nMessage-ID: <${id}@bench>\r\nReferences: <first@bench>\r\n\r\nHi\r\n`;
  await host.lay(
    ADA,
    Array.from({ length: MAILS }, (_, at) =>
      write(`Person ${at % PEOPLE} <person${at % PEOPLE}@example.org>`, String(at)),
    ),
  );
  const running = await startTestService();
  const ada = await signIn(running);
  const search = async (words: string) => {
    const begun = performance.now();
    const found: unknown = await ada.json('GET', `/v1/contacts?q=${words}&limit=8`);
    return { isThere: Array.isArray(found) && found.length > 0, took: performance.now() - begun };
  };
  await search('warm');

  const connected = performance.now();
  const half = { host: 'localhost', port: host.imapPort };
  await ada.json('POST', '/v1/mail-accounts', {
    provider: 'imap',
    label: 'Bench',
    email: ADA,
    displayName: '',
    imapHost: half.host,
    imapPort: half.port,
    imapSsl: false,
    imapUser: '',
    smtpHost: half.host,
    smtpPort: host.smtpPort,
    smtpSsl: false,
    smtpUser: '',
    imapPassword: TEST_PASSWORD,
  });
  const isRead = () =>
    running.service.database.sql.get`SELECT 1 FROM mail_folders WHERE folder = 'INBOX'`;
  let slowest = 0;
  while (!isRead()) {
    const asked = performance.now();
    await ada.json('GET', '/v1/mail-accounts');
    slowest = Math.max(slowest, performance.now() - asked);
    await setTimeout(5);
  }
  const took = performance.now() - connected;

  const arrivals: number[] = [];
  const searches: number[] = [];
  for (let run = 0; run < 5; run += 1) {
    await host.deliver(ADA, write(`Newcomer${run} <new${run}@example.org>`, `new${run}`));
    const arrived = performance.now();
    while (!(await search(`newcomer${run}`)).isThere) await setTimeout(5);
    arrivals.push(performance.now() - arrived);
    searches.push((await search('person')).took);
  }
  await running.stop();
  await host.stop();
  return [
    { name: `a mailbox with ${MAILS} mails is read within`, value: took / 1000, unit: 's' },
    { name: 'meanwhile others are answered within', value: slowest, unit: 'ms', goal: 50 },
    {
      name: 'a mail that arrives there is known within',
      value: Math.max(...arrivals) / 1000,
      unit: 's',
      goal: 3,
    },
    { name: 'contacts are found within', value: median(searches), unit: 'ms', goal: 50 },
  ];
};
export default mail;
