import { setTimeout } from 'node:timers/promises';
import { createTask } from '../service/tasks/changeTasks.ts';
import { signIn, startTestService } from '../service/testService.ts';
import type { Topic } from './figures.ts';

const TASKS = 1000;
const PEOPLE = 50;
const DAY = 86_400_000;

/** What others notice when many have planned something for eight o'clock. */
const tasks: Topic = async () => {
  const running = await startTestService({ instant: false });
  const { service } = running;
  const { clock, database } = service;
  const ada = await signIn(running);
  database.transaction(() => {
    for (let place = 0; place < PEOPLE; place += 1) {
      const { id } = service.accounts.play(`Person ${place}`, 'en');
      for (let count = 0; count < TASKS / PEOPLE; count += 1) {
        const about = { name: `Task ${count}`, objective: 'Which cards wait today?' } as const;
        const when = { cron: '0 8 * * *', tz: 'UTC', kind: 'recurring' } as const;
        createTask(service, id, { ...about, ...when, example: 'cardsToday' });
      }
    }
  });
  for (let count = 0; count < 20; count += 1) await ada.json('GET', '/v1/schedules');
  const sinceMidnight = clock.now() % DAY;
  clock.advance(((8 * 60 * 60 * 1000 - sinceMidnight + DAY) % DAY) + 1000);
  const begun = performance.now();
  const planned = () =>
    Number(database.sql.get`SELECT count(*) AS count FROM scheduled_runs`?.['count']);
  let took: number | undefined;
  let slowest = 0;
  // On into the time in which agents work on the first of them.
  while (took === undefined || performance.now() - begun < took + 5000) {
    const asked = performance.now();
    await ada.json('GET', '/v1/schedules');
    const now = performance.now();
    slowest = Math.max(slowest, now - asked);
    if (took === undefined && planned() === TASKS) took = now - begun;
    await setTimeout(5);
  }
  await running.stop();
  return [
    {
      name: `${TASKS} tasks due in one minute begin within`,
      value: took / 1000,
      unit: 's',
      goal: 60,
    },
    { name: 'meanwhile others are answered within', value: slowest, unit: 'ms', goal: 50 },
  ];
};
export default tasks;
