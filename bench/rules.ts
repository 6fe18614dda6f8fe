import { judge } from '../service/permissions/permissionRules.ts';
import { signIn, startTestService } from '../service/testService.ts';
import { median, type Topic } from './figures.ts';
import { inTurns } from './inTurns.ts';

const FEW = 10;
const MANY = 1_000;
const RULES = 500;
const ROUNDS = 101;
/** In per cent of the same with few. */
const MOST = 120;

/** What it costs to have many rules and secrets. */
const rules: Topic = async () => {
  const few = await keeping(FEW);
  const many = await keeping(MANY);
  const figures = [];
  for (const [name, path] of [
    ['rules', '/v1/permission-rules?limit=50'],
    ['secrets', '/v1/secrets?limit=50'],
  ] as const) {
    const open = (one: typeof few) => () => one.person.json('GET', path);
    const times = await inTurns(open(few), open(many));
    const value = (100 * times.many) / times.few;
    figures.push({ name: `${MANY} ${name} open, of ${FEW}`, value, unit: '%', goal: MOST });
  }
  const { person, running } = await keeping(RULES);
  const times = [];
  for (let round = 0; round < ROUNDS; round += 1) {
    const from = performance.now();
    judge(running.service, { ...person, threadId: 'none' }, 'bash', { command: `ls ${round}` });
    times.push(performance.now() - from);
  }
  const value = median(times);
  figures.push({ name: `a call judged by ${RULES} rules`, value, unit: 'ms', goal: 5 });
  await Promise.all([few.running, many.running, running].map((one) => one.stop()));
  return figures;
};
export default rules;

/** A person with so many rules and secrets. */
async function keeping(count: number) {
  const running = await startTestService();
  const person = await signIn(running);
  for (let index = 0; index < count; index += 1) {
    const rule = { text: `bash(program${index}:*)`, behavior: 'deny', scope: 'person' };
    await person.json('POST', '/v1/permission-rules', rule);
    const value = { value: `value ${index}`, gitHost: null };
    await person.json('PUT', `/v1/secrets/KEY_${index}`, value, { 'If-None-Match': '*' });
  }
  return { running, person };
}
