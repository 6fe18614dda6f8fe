import { join } from 'node:path';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { expect, test } from '@playwright/test';
import { svelte } from '@sveltejs/vite-plugin-svelte';
import tailwindcss from '@tailwindcss/vite';
import { build, type Plugin } from 'vite';

const root = join(import.meta.dirname, '..');

test('a deck plays on a page of its own, built without the application', async ({ page }) => {
  const { files, modules } = await buildPlayer('players/entries/deck.ts');
  const rooms = new Set(modules.flatMap((id) => id.split(`${root}/`)[1]?.split('/')[0] ?? []));
  expect([...rooms].toSorted()).toEqual(['engines', 'node_modules', 'players', 'ui']);

  const script = [...files.keys()].find((name) => /deck-.*\.js$/.test(name));
  const styles = [...files.keys()].find((name) => name.endsWith('.css'));
  const words = (text: string) =>
    slide(
      `<p:sp><p:nvSpPr><p:cNvPr id="4" name=""/></p:nvSpPr><p:spPr><a:xfrm><a:off x="0" y="0"/><a:ext cx="9144000" cy="2000000"/></a:xfrm></p:spPr><p:txBody><a:bodyPr/><a:p><a:r><a:rPr sz="9600"/><a:t>${text}</a:t></a:r></a:p></p:txBody></p:sp>`,
    );
  const slides = [words('Plans'), words('Thanks')];
  const deck = deckOf({ slides, size: [9_144_000, 5_143_500] });
  files.set('deck.pptx', Buffer.from(deck));
  files.set(
    '',
    `<!doctype html><html lang="de-CH"><link rel="stylesheet" href="/${styles}"><script type="module" src="/${script}"></script>`,
  );
  await page.route('http://localhost/**', (route) => {
    const name = new URL(route.request().url()).pathname.slice(1);
    const body = files.get(name);
    // The letters of slides lie beside it.
    if (body === undefined) return route.fulfill({ path: join(root, 'static', name) });
    return route.fulfill({ body, contentType: typeOf(name) });
  });

  await page.goto('http://localhost/');
  await expect(page.getByRole('dialog', { name: 'Präsentation' })).toContainText('Plans');
  await expect.poll(() => page.evaluate(isWrittenOn)).toBe(true);
  await page.getByRole('button', { name: 'Nächste Folie' }).click();
  await expect(page.getByText('Folie 2 von 2')).toBeAttached();
  await expect(page.getByText('Thanks')).toBeAttached();
});

const typeOf = (name: string) =>
  name.endsWith('.js') ? 'text/javascript' : name.endsWith('.css') ? 'text/css' : 'text/html';

/** Runs in the page: whether the slide shows letters, which are dark on white. */
function isWrittenOn(): boolean {
  const canvas = document.querySelector('canvas');
  const drawn = canvas?.getContext('2d')?.getImageData(0, 0, canvas.width, canvas.height).data;
  return drawn?.some((value, at) => at % 4 === 0 && value < 50 && drawn[at + 3] === 255) ?? false;
}

/** What a page has to be given, by its name, and all that it was made of. */
async function buildPlayer(entry: string) {
  const modules: string[] = [];
  const listing: Plugin = {
    name: 'listing',
    buildEnd() {
      modules.push(...this.getModuleIds());
    },
  };
  const built = await build({
    root,
    configFile: false,
    logLevel: 'error',
    publicDir: false,
    plugins: [tailwindcss(), svelte({ configFile: false }), listing],
    worker: { format: 'es', plugins: () => [listing] },
    build: { write: false, rolldownOptions: { input: join(root, entry) } },
  });
  const output = 'output' in built ? built.output : [];
  const files = new Map(
    output.map((file) => [
      file.fileName,
      file.type === 'chunk' ? file.code : Buffer.from(file.source),
    ]),
  );
  return { files, modules };
}
