import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { halt, node, root, run } from '../run.mjs';

const catalogue = join(root, 'engines/fonts/made/catalogue.json');
const served = join(root, 'static/slides/fonts');
const note = join(root, '.cache/fonts');
/** What the fonts are made from; the lock file tells the versions of their packages. */
const sources = [
  'engines/fonts/families.ts',
  ...'cutFace faceData fonts graphicFonts packFont renameFont'
    .split(' ')
    .map((name) => `scripts/setup/${name}.ts`),
  'pnpm-lock.yaml',
];

/** Cuts the fonts of documents and graphics when one of their sources has changed; all that uses them needs their catalogue. */
export async function prepareFonts() {
  const hash = createHash('sha256');
  for (const file of sources) hash.update(readFileSync(join(root, file)));
  const now = hash.digest('hex');
  const isThere = [catalogue, served, note].every((path) => existsSync(path));
  if (isThere && readFileSync(note, 'utf8') === now) return;
  console.log('Cutting the fonts …');
  const made = await run(node, ['scripts/setup/fonts.ts']);
  if (!made.ok) halt(`The fonts could not be made:\n${made.output}`);
  mkdirSync(join(root, '.cache'), { recursive: true });
  writeFileSync(note, now);
}
