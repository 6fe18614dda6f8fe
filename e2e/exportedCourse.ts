import { expect } from '@playwright/test';
import { storeCourses } from '../service/courses/samples/storedCourses.ts';
import { signIn, startTestService, type Person } from '../service/testService.ts';

/** What a person has made, as the service hands it over. */
export async function exported(what: 'lesson' | 'deck', format: string): Promise<Response> {
  const running = await startTestService();
  const ada = await signIn(running);
  const id = storeCourses(running.service, ada.accountId)[what];
  const answer = await answerTo(ada, id, format);
  await running.stop();
  return answer;
}

/** The lesson that an agent writes without a model. */
export async function exportedExample(objective: string, format: string): Promise<Response> {
  const running = await startTestService();
  const ada = await signIn(running);
  const { id: threadId } = Object(await ada.json('POST', '/v1/threads', {}));
  await ada.json('POST', '/v1/runs', { threadId, objective, locale: 'en' });
  let id = '';
  await expect(async () => {
    const { artifacts } = Object(await ada.json('GET', '/v1/library-artifacts?kind=dvf'));
    id = String(artifacts[0]?.id);
    const lesson = await ada.json('GET', `/v1/library-artifacts/${id}`);
    expect(lesson).toMatchObject({ writing: null });
  }).toPass();
  const answer = await answerTo(ada, id, format);
  await running.stop();
  return answer;
}

async function answerTo(person: Person, id: string, format: string): Promise<Response> {
  const answer = await person.send('GET', `/v1/artifacts/art_${id}/export?format=${format}`);
  const bytes = await answer.arrayBuffer();
  expect(answer.status).toBe(200);
  return new Response(bytes);
}
