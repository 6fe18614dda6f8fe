/*
 * Carries out status, add, commit, config, log and diff on a repository through isomorphic-git.
 * changedFiles turns the library's status matrix into rows of three numbers, on which status, add
 * and commit base their decisions. Both add and commit -a go through stage, which has contents
 * checked before they enter the index. A commit also looks for the marker of a waiting merge and
 * then gets two parents. The commands return the text to print and throw Refused when they will
 * not go on.
 */
import { posix } from 'node:path';
import {
  add as addFiles,
  commit as makeCommit,
  currentBranch,
  getConfig,
  log as listCommits,
  readBlob,
  remove,
  resolveRef,
  setConfig,
  STAGE,
  statusMatrix,
  TREE,
  walk,
  WORKDIR,
  type WalkerEntry,
} from 'isomorphic-git';
import { isIgnoredWorkspacePath } from '#lib/bridge/wire/workspaceFiles.ts';
import { decodeText } from '#lib/core/files/decodeText.ts';
import { unifiedDiff } from '../../../common/unifiedDiff.ts';
import type { ProgramPlace } from '../../hooks.ts';
import type { Given } from './asked.ts';
import { Refused } from './reasons.ts';
import type { Repository } from './repository.ts';

/** How a file stands: in the last commit, in the folder, and in what the next commit gets. */
interface FileState {
  path: string;
  /** 0: not there; 1: as in the last commit; 2: otherwise; 3: otherwise than in the folder, too. */
  head: number;
  /**
   * 0: not there; 1: as in the last commit; 2: otherwise.
   */
  here: number;
  /**
   * Takes the values 0 to 3. A file that was edited, added and edited again has head 1, here 2 and
   * staged 3.
   */
  staged: number;
}

/** All files in which something differs, within the paths. */
export async function changedFiles(
  repository: Repository,
  paths: readonly string[] = ['.'],
): Promise<FileState[]> {
  const rows = await statusMatrix({ ...repository, filepaths: [...paths], refresh: false });
  return rows
    .map(([path, head, here, staged]): FileState => ({ path, head, here, staged }))
    .filter(({ path, head, here, staged }) => {
      // Nobody has deleted what a conversation never keeps.
      const isKept = here !== 0 || !isIgnoredWorkspacePath(path);
      // Without the first condition, an ignored path that is in the last commit but not in the
      // folder would look deleted, and "add ." or "commit -a" would take it out of the index.
      return isKept && !(head === 1 && here === 1 && staged === 1);
    });
}

export async function status({ repository, asked }: Given): Promise<string> {
  const files = await changedFiles(repository);
  const lines = files.map(({ path, ...state }) => `${signsOf(state)} ${path}`);
  if (asked.has('s', 'short', 'porcelain')) return asLines(lines);
  const branch = (await currentBranch(repository)) ?? 'no branch';
  return asLines([`On branch ${branch}`, ...(lines.length > 0 ? lines : ['Nothing to commit'])]);
}

/**
 * In the order head, here, staged: 1, 2, 1 gives " M" (edited), 1, 2, 2 gives "M " (added), 1, 2,
 * 3 gives "MM", 0, 2, 2 gives "A " and 1, 0, 1 gives " D".
 */
function signsOf({ head, here, staged }: Omit<FileState, 'path'>): string {
  if (head === 0 && staged === 0) return '??';
  const first = staged === 0 ? 'D' : head === 0 ? 'A' : staged === 1 ? ' ' : 'M';
  const second = staged === 0 ? ' ' : here === 0 ? 'D' : here === staged ? ' ' : 'M';
  return first + second;
}

export async function add({ repository, asked, place }: Given): Promise<string> {
  // With paths, these options do not widen the choice: "add -A src" stays within src.
  const everything = asked.has('A', 'all', 'u', 'update') && asked.paths.length === 0;
  if (!everything && asked.paths.length === 0) throw new Refused('Say what to add, such as "."');
  const paths = everything ? ['.'] : asked.paths.map((path) => pathIn(repository, place, path));
  const files = await changedFiles(repository, paths);
  const onlyKnown = asked.has('u', 'update');
  await stage(repository, place, onlyKnown ? files.filter(isKnown) : files);
  return '';
}

/**
 * False for a file that is neither in the last commit nor in the index, such as 0, 2, 0.
 */
const isKnown = ({ head, staged }: FileState) => head !== 0 || staged !== 0;

async function stage(
  repository: Repository,
  place: ProgramPlace,
  files: readonly FileState[],
): Promise<void> {
  for (const { path, here } of files) {
    // Gone from the folder, so staging it means taking it out of the index; there are no bytes to
    // check.
    if (here === 0) {
      await remove({ ...repository, filepath: path });
      continue;
    }
    const bytes = await place.files.readFileBuffer(`${repository.dir}/${path}`);
    const why = await place.refuseFile({ path, bytes });
    if (why !== undefined) throw new Refused(`${path} cannot be added: ${why}`);
  }
  const filepath = files.flatMap(({ path, here }) => (here === 0 ? [] : path));
  // Runs once, after the whole loop, so a single refused file keeps all the new contents out of
  // the index.
  if (filepath.length > 0) await addFiles({ ...repository, filepath });
}

/** While a merge waits for its conflicts to be solved, the commit that comes from elsewhere. */
export const MERGED = 'MERGE_HEAD';

export async function commit({ repository, asked, place }: Given): Promise<string> {
  const { fs, gitdir } = repository;
  if (asked.has('a', 'all')) {
    // Has to come before the staged files are counted below. Files that are new to the repository
    // stay out.
    await stage(repository, place, (await changedFiles(repository)).filter(isKnown));
  }
  // Several -m options become paragraphs with an empty line between them.
  const words = asked.values('m', 'message').join('\n\n');
  const amend = asked.has('amend');
  if (words.trim() === '' && !amend) throw new Refused('Say what has changed: git commit -m WORDS');
  const why = await place.refuseFile({ path: 'message', bytes: Buffer.from(words) });
  if (why !== undefined) throw new Refused(`The message cannot stay: ${why}`);

  const waiting = `${gitdir}/${MERGED}`;
  // No marker file means that no merge is waiting, so a failed read becomes undefined.
  const merged: string | undefined = await fs.promises.readFile(waiting, 'utf8').catch(() => {});
  // head is 0 or 1, so an unequal staged means that the index differs from the last commit. An
  // edit that was not added, 1, 2, 1, drops out.
  const staged = (await changedFiles(repository)).filter(
    ({ head, staged }) => isKnownBy(head, staged) && staged !== head,
  );
  // A merge may end up with the content of HEAD and must still be recorded, and an amend may
  // change the message alone.
  if (staged.length === 0 && !merged && !amend) {
    throw new Refused('Nothing was added to this commit: git add comes first.');
  }
  // Our side comes first, then the merged one. Without a waiting merge, the library chooses the
  // parent itself.
  const parent = merged && [await resolveRef({ ...repository, ref: 'HEAD' }), merged];
  const attribution = place.env.get('GIT_ATTRIBUTION');
  const message = [words.trim(), attribution].filter(Boolean).join('\n\n');
  // When amending without words, no message is passed, and the library keeps the one of the commit
  // it replaces.
  const oid = await makeCommit({
    ...repository,
    author: authorOf(place),
    ...(words.trim() !== '' && { message }),
    amend,
    ...(parent && { parent }),
  });
  // Comes after the commit, so that a commit that fails leaves the merge waiting.
  if (merged) await fs.promises.unlink(waiting);
  const branch = (await currentBranch(repository)) ?? 'no branch';
  return asLines([
    `[${branch} ${oid.slice(0, 7)}] ${words.split('\n', 1)[0]}`,
    `${staged.length} files changed`,
  ]);
}

const isKnownBy = (head: number, staged: number) => head !== 0 || staged !== 0;

/** Commits are the person's. */
export function authorOf({ env }: ProgramPlace) {
  const name = env.get('GIT_AUTHOR_NAME') ?? 'user';
  return { name, email: env.get('GIT_AUTHOR_EMAIL') ?? '' };
}

/**
 * One word reads a setting, two words write it. A value for user.* is accepted but not stored, as
 * authorOf takes name and address from the environment.
 */
export async function config({ repository, asked }: Given): Promise<string> {
  const [path = '', value] = asked.words;
  if (value === undefined)
    return asLines([String((await getConfig({ ...repository, path })) ?? '')]);
  // Whose commits these are is known.
  if (!path.startsWith('user.')) await setConfig({ ...repository, path, value });
  return '';
}

export async function log({ repository, asked }: Given): Promise<string> {
  // The last option wins: "-n 5 -3" lists 3 commits.
  const depth = Number(asked.values('n', 'max-count').at(-1) ?? 20);
  const commits = await listCommits({ ...repository, depth });
  const isShort = asked.has('oneline');
  return asLines(
    commits.flatMap(({ oid, commit: { message, author } }) => {
      const lines = message.trimEnd().split('\n');
      if (isShort) return `${oid.slice(0, 7)} ${lines[0]}`;
      // The library gives seconds, Date wants milliseconds.
      const date = new Date(author.timestamp * 1000).toISOString();
      const head = [`commit ${oid}`, `Author: ${author.name} <${author.email}>`, `Date:   ${date}`];
      return [...head, '', ...lines.map((line) => `    ${line}`), ''];
    }),
  );
}

/** What differs between the folder and what was added, or with "--cached" between that and the last commit. */
export async function diff({ repository, asked, place }: Given): Promise<string> {
  const isStaged = asked.has('cached', 'staged');
  // This compares the arrays themselves: readAsked returns words as paths when there was no "--".
  // Then the first word has to be tried as a commit; with "--", what stands before it is taken as
  // one.
  const [ref] = asked.paths === asked.words ? await refIn(repository, asked.words) : asked.words;
  const paths = asked.paths.filter((path) => path !== ref);
  const within = paths.map((path) => pathIn(repository, place, path));
  // Without options the index is compared with the folder, with a commit that commit with the
  // folder, and with "--cached" a commit, HEAD by default, with the index.
  const from = isStaged || ref !== undefined ? TREE({ ref: ref ?? 'HEAD' }) : STAGE();
  const to = isStaged ? STAGE() : WORKDIR({ refresh: false });
  const parts: string[] = [];
  await walk({
    ...repository,
    trees: [from, to],
    async map(path, [before, after]) {
      if (path === '.') return;
      // Returning null keeps the walk out of a folder, while undefined lets it go on into it. What
      // the older side lacks is left out, except with "--cached", where it is a newly added file.
      if (isIgnoredWorkspacePath(path) || (!before && !isStaged)) return null;
      // The last condition lets the walk through to a deeper path: for src/a.ts, the folder src
      // must not be cut off.
      const isWithin = (one: string) =>
        one === '.' || path === one || path.startsWith(`${one}/`) || one.startsWith(`${path}/`);
      if (within.length > 0 && !within.some(isWithin)) return null;
      if ((await (before ?? after)?.type()) === 'tree') return;
      if ((await before?.oid()) === (await after?.oid())) return;
      if (asked.has('name-only')) parts.push(path);
      else parts.push(await differenceIn(repository, path, before, after));
    },
  });
  return asLines(parts);
}

/** The first word may be a commit instead of a path. */
async function refIn(repository: Repository, [word]: readonly string[]): Promise<string[]> {
  if (word === undefined) return [];
  // A word that resolves is taken as a commit, even if a file has the same name.
  return resolveRef({ ...repository, ref: word }).then(
    () => [word],
    () => [],
  );
}

async function differenceIn(
  repository: Repository,
  path: string,
  before: WalkerEntry | null | undefined,
  after: WalkerEntry | null | undefined,
): Promise<string> {
  const textOf = async (entry: WalkerEntry | null | undefined) => {
    const oid = await entry?.oid();
    // A missing side counts as empty text, so the whole file shows as added or removed. An
    // undefined text, by contrast, means that the bytes could not be decoded.
    if (!entry || oid === undefined) return '';
    // What was added has no content of its own.
    const bytes = (await entry.content()) ?? (await readBlob({ ...repository, oid })).blob;
    return decodeText(bytes)?.text;
  };
  const head = [
    `diff --git a/${path} b/${path}`,
    `--- ${before ? `a/${path}` : '/dev/null'}`,
    `+++ ${after ? `b/${path}` : '/dev/null'}`,
  ];
  const [from, to] = [await textOf(before), await textOf(after)];
  const hunks =
    from === undefined || to === undefined ? 'Binary files differ' : unifiedDiff(from, to).hunks;
  return [...head, hunks].join('\n');
}

/** A path as the repository knows it. */
function pathIn({ dir }: Repository, { cwd }: ProgramPlace, path: string): string {
  // In the folder src of a repository, "../x.ts" becomes "x.ts". The repository folder itself
  // gives an empty string, which is turned into ".".
  const within = posix.relative(dir, posix.resolve(cwd, path));
  if (within.startsWith('..')) throw new Refused(`${path} is not in the repository.`);
  return within || '.';
}

const asLines = (lines: readonly string[]) => lines.map((line) => `${line}\n`).join('');
