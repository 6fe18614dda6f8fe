import '../../styles/index.css';
import axe, { type RunOptions } from 'axe-core';
import { beforeAll, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { entries } from '../entries.ts';
import EntryView from '../EntryView.svelte';

const COLOURS: RunOptions = { runOnly: ['color-contrast'] };

/** The files beside this one share the gallery, so that they can be checked side by side. */
const files = Object.keys(import.meta.glob('./*.browser.test.ts'));

/** Checks every entry of the gallery that is the asking file's: each entry is that of one file. */
export function checkShare(url: string): void {
  const own = files.findIndex((file) => new URL(url).pathname.endsWith(file.slice(1)));
  const share = entries.filter((_, place) => place % files.length === own);

  beforeAll(async () => {
    await page.viewport(320, 800);
    // Colours are judged as they come to rest.
    const still = document.createElement('style');
    still.textContent =
      '*, ::before, ::after { transition: none !important; animation: none !important; }';
    document.head.append(still);
  });

  test.each(share)(
    '$name is accessible in every scheme and holds on a small phone',
    async (entry) => {
      const { container } = await render(EntryView, { entry });
      // On a busy machine the first component brings half of the package along.
      const drawn = () => expect(container.querySelector('[data-states]')).not.toBeNull();
      await vi.waitFor(drawn, { timeout: 20_000 });

      expect(document.documentElement.scrollWidth).toBe(320);
      // What scrolls takes the keyboard once it has been measured.
      await vi.waitFor(async () => expect(await violations(container, 'light')).toEqual([]));
      expect(await violations(container, 'dark', COLOURS)).toEqual([]);
      expect(await violations(container, 'amber', COLOURS)).toEqual([]);
    },
  );
}

async function violations(container: Element, scheme: string, options: RunOptions = {}) {
  document.documentElement.dataset['theme'] = scheme;
  document.documentElement.toggleAttribute('data-phosphore', scheme === 'amber');
  const report = await axe.run(container, options);
  return report.violations.flatMap(({ id, nodes }) =>
    nodes.map((node) => `${scheme}, ${id}: ${node.html} ${node.failureSummary}`),
  );
}
