import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { ZippedFile } from '../common/zipFile.ts';
import { manifestFiles, type CourseFormat } from './manifests.ts';
import { playerPage, type PlayerPage } from './playerPage.ts';

/** A folder that opens by a double click, and the same as a course for learning platforms. */
export type PackageFormat = 'html_standalone' | CourseFormat;

interface Packed extends Pick<PlayerPage, 'language' | 'title' | 'data'> {
  id: string;
  isScored: boolean;
  player: Player;
  /** Those of the files that the page loads, before its player. */
  styles?: readonly string[];
  scripts?: readonly string[];
  /** All that lies beside the page. */
  files: readonly ZippedFile[];
}

export type Player = 'lesson' | 'deck';

/**
 * A page with all that it plays. In a course its script is that of the platform's host, which begins the player once it knows
 * how far somebody has come.
 */
export async function packPage(
  { id, isScored, player, styles = [], scripts = [], files, ...page }: Packed,
  format: PackageFormat,
  client: string,
): Promise<readonly ZippedFile[] | Refusal> {
  const isCourse = format !== 'html_standalone';
  const host = format === 'cmi5' ? 'cmi5' : 'scorm';
  const programs: ZippedFile[] = [];
  for (const name of isCourse ? ([host, player] as const) : [player]) {
    const bytes = await playerScript(client, name);
    if (!bytes) return notBuilt;
    programs.push({ name: `player/${name}.js`, bytes });
  }
  const own = `player/${player}.js`;
  const last = isCourse
    ? { address: `player/${host}.js`, told: { format, player: own } }
    : { address: own };
  const text = playerPage({
    ...page,
    styles: styles.map((address) => ({ address })),
    scripts: [...scripts.map((address) => ({ address })), last],
  });
  const all = [{ name: 'index.html', bytes: Buffer.from(text) }, ...programs, ...files];
  if (!isCourse) return all;
  const { title, language } = page;
  const names = all.map(({ name }) => name);
  return [...manifestFiles(format, { id, title, language, isScored, files: names }), ...all];
}

/** Undefined where the client was not built yet. */
export const playerScript = (
  client: string,
  name: Player | 'scorm' | 'cmi5' | 'diagrams',
): Promise<Buffer | undefined> =>
  readFile(join(client, 'players', `${name}.js`)).catch(() => undefined);

export const notBuilt = refuse(503, 'The client is not built yet, and with it the players.', {
  reason: 'client_not_built',
});

/** A font that documents are set in. */
export const fontFile = (client: string, file: string): Promise<Buffer> =>
  readFile(join(client, 'slides/fonts', file));
