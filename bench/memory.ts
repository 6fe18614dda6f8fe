import { recall } from '../service/memory/finding.ts';
import { addMemory } from '../service/memory/memories.ts';
import type { RunningService } from '../service/startService.ts';
import { signIn, startTestService, type Person } from '../service/testService.ts';
import { newThread, threads } from '../service/threads/threads.ts';
import type { Topic } from './figures.ts';
import { inTurns } from './inTurns.ts';

const MANY = 10_000;
const FEW = 100;
/** In per cent of the same with few. */
const MOST = 125;

/** What it costs to remember much. */
const memory: Topic = async () => {
  const few = await remembering(FEW);
  const many = await remembering(MANY);
  const pages = [
    ['list', '/v1/memories?limit=50&total=1'],
    ['search', '/v1/memories?limit=50&total=1&q=marigold'],
    ['one memory', `/v1/memories/by-name?projectId=&name=memory-7`],
  ] as const;
  const figures = [];
  for (const [name, path] of pages) {
    const times = await inTurns(
      () => few.person.json('GET', path),
      () => many.person.json('GET', path),
    );
    const value = (100 * times.many) / times.few;
    figures.push({ name: `${name}: ${MANY} take, of ${FEW}`, value, unit: '%', goal: MOST });
  }
  const begins = await inTurns(few.recall, many.recall);
  const later = begins.many - begins.few;
  figures.push({ name: 'a run begins later by', value: later, unit: 'ms', goal: 50 });
  await Promise.all([few, many].map(({ running }) => running.stop()));
  return figures;
};
export default memory;

async function remembering(count: number) {
  const running = await startTestService();
  const person = await signIn(running);
  remember(running, person, count);
  const { service } = running;
  const { accountId } = person;
  const { id: threadId } = threads.create(service, accountId, newThread(service.clock.now(), null));
  const request = 'Plan a lesson for my class on subject7 and the tides, with a worksheet';
  return { running, person, recall: () => recall(service, { accountId, threadId }, request) };
}

/** Most are about a class, so that nearly all have something to do with a lesson. */
function remember({ service }: RunningService, { accountId }: Person, count: number) {
  service.database.transaction(() => {
    for (let index = 0; index < count; index += 1) {
      const words = [7, 11, 13, 17, 19].map((step) => `word${(index * step) % 3000}`).join(' ');
      addMemory(service, accountId, {
        type: 'user',
        name: `memory-${index}`,
        description: index % (count / 10) === 0 ? 'About marigolds' : `About subject${index}`,
        body: `My class has ${index} pupils who know ${words}.`,
        origin: 'person',
      });
    }
  });
}
