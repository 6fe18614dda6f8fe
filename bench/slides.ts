import { execFileSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { parse } from 'node:path';
import { openDeckFolder, type DeckFolder } from './decks/deckFolder.ts';
import type { Topic } from './figures.ts';

/** Whether slides look as LibreOffice draws them, and how long that takes. It has to be there, with its part Impress. */
const slides: Topic = async (browser) => {
  const folder = await openDeckFolder(browser);
  try {
    const theirs = drawByLibreOffice(folder);
    const page = await folder.openPage();
    const differing: number[] = [];
    let took = 0;
    for (const [name, pictures] of theirs.pictures) {
      const found = await page.evaluate(([deck, drawn]) => globalThis.decks.compare(deck, drawn), [
        name,
        pictures,
      ] as const);
      took += found.took;
      differing.push(...found.differing);
    }
    await page.close();
    const share = (of: number) =>
      100 *
      (differing.toSorted((one, other) => one - other)[Math.floor(differing.length * of)] ?? 1);
    return [
      {
        name: `squares that differ, on half of ${differing.length} slides`,
        value: share(0.5),
        unit: '%',
        goal: 4,
      },
      { name: 'the same on three of four', value: share(0.75), unit: '%', goal: 10 },
      {
        name: 'drawing them, against LibreOffice',
        value: took / theirs.took,
        unit: 'x',
        goal: 0.25,
      },
    ];
  } finally {
    folder.remove();
  }
};
export default slides;

/** How long it takes, and the pictures of each deck's slides. */
function drawByLibreOffice({ path, files }: DeckFolder) {
  const run = (program: string, ...options: string[]) =>
    execFileSync(program, options, { cwd: path, stdio: 'pipe' });
  const begun = performance.now();
  const profile = `-env:UserInstallation=file://${path}/profile`;
  run('soffice', profile, '--headless', '--convert-to', 'pdf', ...files.map(({ name }) => name));
  const took = performance.now() - begun;
  const pictures = new Map<string, string[]>();
  for (const { name } of files) {
    const deck = parse(name).name;
    if (!readdirSync(path).includes(`${deck}.pdf`)) continue;
    run('pdftoppm', '-png', '-scale-to-x', '960', '-scale-to-y', '-1', `${deck}.pdf`, deck);
    const isSlide = (file: string) => file.startsWith(`${deck}-`) && file.endsWith('.png');
    pictures.set(name, readdirSync(path).filter(isSlide).toSorted());
  }
  if (pictures.size === 0)
    throw new Error('LibreOffice draws no slides here, as Impress is missing');
  return { took, pictures };
}
