import { expect } from '@playwright/test';
import { storeCourses } from '../service/courses/samples/storedCourses.ts';
import { signIn, startTestService } from '../service/testService.ts';

/** What a person has made, as the service hands it over. */
export async function exported(what: 'lesson' | 'deck', format: string): Promise<Response> {
  const running = await startTestService();
  const ada = await signIn(running);
  const id = storeCourses(running.service, ada.accountId)[what];
  const answer = await ada.send('GET', `/v1/artifacts/art_${id}/export?format=${format}`);
  const bytes = await answer.arrayBuffer();
  await running.stop();
  expect(answer.status).toBe(200);
  return new Response(bytes);
}
