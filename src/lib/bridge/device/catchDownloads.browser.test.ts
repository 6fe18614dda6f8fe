import { userEvent } from 'vitest/browser';
import { afterEach, expect, it, vi } from 'vitest';
import { catchDownloads } from './catchDownloads.ts';

afterEach(() => document.body.replaceChildren());

it('takes over the links that offer a download, and no others', async () => {
  document.body.innerHTML = `
    <a id="named" href="/v1/a" download="report.pdf"><b>Report</b></a>
    <a id="unnamed" href="/v1/my%20table.csv?x=1" download>Table</a>
    <a id="page" href="#top">Page</a>
    <button id="free">Stop</button>`;
  const saveFile = vi.fn();
  const stop = catchDownloads(document.body, saveFile);
  // No click of a script counts.
  document.querySelector<HTMLElement>('#named')?.click();
  for (const place of ['#named b', '#unnamed', '#page']) {
    const element = document.querySelector(place);
    if (element) await userEvent.click(element);
  }
  expect(saveFile.mock.calls).toEqual([
    [`${location.origin}/v1/a`, 'report.pdf'],
    [`${location.origin}/v1/my%20table.csv?x=1`, 'my table.csv'],
  ]);
  stop();
});
