import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import { beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import FlowPlayer from '../FlowPlayer.svelte';
import CertificateView from './CertificateView.svelte';

function lessonOf(meta: object, more: object = {}) {
  const blocks = [{ type: 'paragraph', props: { text: 'Each **spring** feeds a river.' } }];
  const sections = [{ id: 'one', title: 'One', blocks }];
  const lesson = readLesson({ id: 'aids', title: 'Rivers', locale: 'en', sections, meta, ...more });
  if (!lesson) throw new Error('A lesson without sections');
  return lesson;
}

beforeEach(() => localStorage.clear());

test('a term says what it means, by pointer and by keys, and gives the focus back', async () => {
  const glossary = { Spring: { definition: 'Where water *begins*.', url: 'javascript:alert(1)' } };
  await render(FlowPlayer, { lesson: lessonOf({ glossary }) });
  const term = page.getByRole('button', { name: 'spring' });
  await term.click();
  const popover = page.getByRole('dialog', { name: 'Spring' });
  await expect.element(popover).toMatchTextContent('Where water begins.');
  // What could run is no link.
  await expect.element(page.getByText('Read more')).not.toBeInTheDocument();
  await expect.element(popover.getByRole('button', { name: 'Close' })).toHaveFocus();
  await userEvent.keyboard('{Escape}');
  await expect.element(popover).not.toBeInTheDocument();
  await expect.element(term).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  await expect.element(popover).toBeVisible();
  await page.getByRole('heading', { level: 1 }).click();
  await expect.element(popover).not.toBeInTheDocument();
});

test('a certificate names who learnt what, and prints alone', async () => {
  const print = vi.spyOn(window, 'print').mockImplementation(() => {});
  const onClose = vi.fn();
  const lesson = lessonOf(
    { certificate: {}, organization: 'School' },
    { locale: 'not a language' },
  );
  await render(CertificateView, { lesson, scaled: 0.855, learnerName: 'Ada', onClose });
  const card = page.getByRole('dialog', { name: 'Certificate of Completion' });
  await expect.element(card).toMatchTextContent(/Ada.*Rivers.*Final score : 86%.*School/s);
  await expect.element(card).toMatchTextContent(new Date().toISOString().slice(0, 10));
  await card.getByRole('button', { name: 'Download PDF' }).click();
  await expect.poll(() => print.mock.calls.length).toBe(1);
  expect(document.documentElement.dataset['dvPrintingCert']).toBe('1');
  window.dispatchEvent(new Event('afterprint'));
  expect(document.documentElement.dataset['dvPrintingCert']).toBeUndefined();
  expect(document.querySelector('[data-dv-cert-page]')).toBeNull();
  await userEvent.keyboard('{Escape}');
  expect(onClose).toHaveBeenCalledOnce();
  print.mockRestore();
});
