import { beforeAll, expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { switchLocale } from '#lib/core/translate.svelte.ts';
import RootErrorPage from './RootErrorPage.svelte';

const { fetchWords } = vi.hoisted(() => ({ fetchWords: vi.fn() }));
vi.mock('../texts.ts', () => ({ shellTexts: { en: fetchWords } }));
vi.mock('$app/state', () => ({
  page: {
    url: new URL('https://dovrane.example/projects/42'),
    status: 404,
    error: {
      message: 'project_absent',
      titleKey: 'errorPage.projectMissingTitle',
      messageKey: 'errorPage.projectMissingBody',
      way: 'projects',
    },
  },
}));

beforeAll(() => switchLocale('en'));

test.each([
  ['has general words without a network', () => Promise.reject(), 'This page doesn’t exist'],
  ['says what is gone', () => import('../texts/en.ts'), 'Project not found'],
])('the error page %s', async (_, answer, title) => {
  fetchWords.mockImplementation(answer);
  const page = await render(RootErrorPage);
  await expect.element(page.getByText(title)).toBeVisible();
  await expect.element(page.getByRole('link', { name: 'Back to projects' })).toBeVisible();
});
