import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { auditPdf } from '#lib/audit/auditPdf.ts';
import { dayOf } from '../service/revision/schedule.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';

const RUNS = 5;
const PUPILS = 30;
const ANSWERS = 100_000;
const ROWS = 1000;
const DAY = 86_400_000;

/** What a teacher waits for at the end of a long year. */
const campaigns: Topic = async () => [
  {
    name: `a dashboard over ${ANSWERS / 1000},000 answers of ${PUPILS} pupils`,
    value: await timeDashboard(),
    unit: 'ms',
    goal: 500,
  },
  {
    name: `a sheet of ${ROWS / 1000},000 rows is a PDF within`,
    value: await timeSheet(),
    unit: 'ms',
    goal: 3000,
  },
];
export default campaigns;

async function timeDashboard(): Promise<number> {
  const running = await startTestService();
  const teacher = await signIn(running);
  const [campaign] = Object(await teacher.json('GET', '/v1/campaigns'));
  const { service } = running;
  const { accounts, clock, database } = service;
  const { sql } = database;
  const now = clock.now();
  const { deckId, id: campaignId } = campaign;
  const cards = sql.all`SELECT id FROM deck_cards WHERE deck_id = ${deckId}`;
  database.transaction(() => {
    sql.run`DELETE FROM campaign_people`;
    sql.run`UPDATE campaigns SET launched_at = ${now - 300 * DAY}`;
    const each = Math.ceil(ANSWERS / PUPILS);
    for (let place = 0; place < PUPILS; place += 1) {
      const { id } = accounts.play(`Pupil ${place}`, 'en');
      sql.run`INSERT INTO campaign_people
        VALUES (${campaignId}, ${id}, ${`P-${place}`}, ${now - 300 * DAY}, NULL, NULL)`;
      for (let answer = 0; answer < each; answer += 1) {
        const at = now - Math.floor(((each - answer) / each) * 299) * DAY;
        const card = String(cards[answer % cards.length]?.['id']);
        sql.run`INSERT INTO card_answers (account_id, card_id, deck_id, at, day, correct, seconds,
            asked, due_day, stability)
          VALUES (${id}, ${card}, ${deckId}, ${at}, ${dayOf(at, 'UTC')},
            ${Number((answer + place) % 5 > 0)}, 5, 'due', 0, 3)`;
      }
    }
  });
  const times: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const begun = performance.now();
    await teacher.json('GET', `/v1/campaigns/${campaignId}/dashboard`);
    times.push(performance.now() - begun);
  }
  await running.stop();
  return median(times);
}

async function timeSheet(): Promise<number> {
  const { resolve } = createRequire(import.meta.url);
  const font = (name: string) => readFileSync(resolve(`@expo-google-fonts/work-sans/${name}.ttf`));
  const fonts = {
    regular: font('400Regular/WorkSans_400Regular'),
    bold: font('700Bold/WorkSans_700Bold'),
  };
  const rows = Array.from({ length: ROWS }, (_, at) => ({
    kind: 'item' as const,
    text: `P-${at} · 23 Nov 2026 · ${at * 3} · ${at * 2} · ${at % 100} % · 2 Jan 2027 · 75 %`,
  }));
  const times: number[] = [];
  for (let run = 0; run < RUNS; run += 1) {
    const begun = performance.now();
    await auditPdf({
      title: 'A long year',
      lang: 'en',
      blocks: rows,
      record: { digest: 'abc', rows },
      fileName: 'sheet',
      digest: 'abc',
      digestLabel: 'Digest',
      digestNote: 'signed',
      recordLabel: 'Record',
      evidenceLabel: 'Evidence',
      signature: null,
      generatedAt: new Date(),
      fonts,
    });
    times.push(performance.now() - begun);
  }
  return median(times);
}
