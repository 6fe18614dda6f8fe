import { unzipSync, zipSync, type Zippable } from 'fflate';
import { STAGE, walk, type PromiseFsClient } from 'isomorphic-git';
import type { ShellFiles } from '../../hooks.ts';

/** Where the library finds what a repository knows of itself. The shell has nothing there. */
const GIT_DIR = '/.repository';

/** The one file in which all of that is kept, beside the files of the person. */
const PACKED = '.git';

/** What every function of the library is called with. */
export interface Repository {
  fs: PromiseFsClient;
  dir: string;
  gitdir: string;
  cache: object;
}

export interface OpenRepository extends Repository {
  /** Packs it again. Until then, nothing of what was done stays. */
  save(): Promise<void>;
}

/** The folder in which a repository begins, from one within it. */
export async function findRepository(files: ShellFiles, from: string): Promise<string | undefined> {
  for (let dir = from; dir !== ''; dir = dir.slice(0, dir.lastIndexOf('/'))) {
    if (await files.exists(`${dir}/${PACKED}`)) return dir;
  }
  return undefined;
}

/** Opens the repository of a folder, or a new one that has nothing in it yet. */
export async function openRepository(files: ShellFiles, dir: string): Promise<OpenRepository> {
  const place = `${dir}/${PACKED}`;
  const packed = (await files.exists(place)) ? await files.readFileBuffer(place) : undefined;
  const own = new Map(packed && Object.entries(unzipSync(packed)));
  const links = new Set<string>();
  const fs = { promises: filesFor(files, own, links) };
  const repository: Repository = { fs, dir, gitdir: GIT_DIR, cache: {} };
  if (own.has('index')) {
    await walk({
      ...repository,
      trees: [STAGE()],
      async map(path, [entry]) {
        if ((await entry?.mode()) === LINK) links.add(`${dir}/${path}`);
      },
    });
  }
  return {
    ...repository,
    async save() {
      // What stands in it is packed already. Without dates, the same content has the same bytes.
      const options = { level: 0, mtime: '1980-01-01' } as const;
      const all: Zippable = Object.fromEntries(
        [...own].map(([name, bytes]) => [name, [bytes, options]]),
      );
      await files.writeFile(place, zipSync(all));
    },
  };
}

/**
 * One system of files out of the two. `links` are files that are links for others: a conversation has none, so each holds
 * the path to which it leads.
 */
function filesFor(
  files: ShellFiles,
  own: Map<string, Uint8Array>,
  links: Set<string>,
): PromiseFsClient['promises'] {
  const ownName = (path: string) =>
    path === GIT_DIR || path.startsWith(`${GIT_DIR}/`) ? path.slice(GIT_DIR.length + 1) : undefined;
  const namesIn = (folder: string): string[] => {
    const beginning = folder === '' ? '' : `${folder}/`;
    const within = [...own.keys()].filter((name) => name.startsWith(beginning));
    return [...new Set(within.map((name) => name.slice(beginning.length).split('/', 1)[0] ?? ''))];
  };

  const lstat = async (path: string) => {
    const name = ownName(path);
    if (name === undefined) return statsOf(await coded(files.lstat(path)), links.has(path));
    const size = own.get(name)?.length;
    if (size === undefined && name !== '' && namesIn(name).length === 0) throw missing(path);
    const kind = { isFile: size !== undefined, isDirectory: size === undefined };
    return statsOf({ ...kind, mode: 0, size: size ?? 0, mtime: new Date(0) }, false);
  };

  return {
    lstat,
    stat: lstat,
    async readFile(path: string, options?: string | { encoding?: string }) {
      const name = ownName(path);
      const bytes = name === undefined ? await coded(files.readFileBuffer(path)) : own.get(name);
      if (!bytes) throw missing(path);
      const encoding = typeof options === 'string' ? options : options?.encoding;
      return encoding === 'utf8' ? Buffer.from(bytes).toString() : bytes;
    },
    async writeFile(path: string, content: string | Uint8Array, options?: { mode?: number }) {
      const name = ownName(path);
      if (name !== undefined) own.set(name, new Uint8Array(Buffer.from(content)));
      else {
        links.delete(path);
        await coded(files.writeFile(path, content));
        if (options?.mode !== undefined) await files.chmod(path, 0o755);
      }
    },
    async readdir(path: string) {
      const name = ownName(path);
      return name === undefined ? await coded(files.readdir(path)) : namesIn(name);
    },
    async unlink(path: string) {
      const name = ownName(path);
      if (name === undefined) await coded(files.rm(path));
      else if (!own.delete(name)) throw missing(path);
    },
    async mkdir(path: string) {
      if (ownName(path) === undefined) await coded(files.mkdir(path));
    },
    async rmdir(path: string) {
      if (ownName(path) !== undefined) return;
      if ((await coded(files.readdir(path))).length > 0) throw failure('ENOTEMPTY', path);
      await files.rm(path, { recursive: true });
    },
    async readlink(path: string) {
      return coded(files.readFileBuffer(path));
    },
    async symlink(target: string, path: string) {
      await coded(files.writeFile(path, target));
      links.add(path);
    },
  };
}

const LINK = 0o120000;
const PROGRAM = 0o100755;

interface Facts {
  isFile: boolean;
  isDirectory: boolean;
  mode: number;
  size: number;
  mtime: Date;
}

/** A conversation does not keep which files can be started: without a mode, one stays what it was for others. */
function statsOf({ isFile, isDirectory, mode, size, mtime }: Facts, isLink: boolean) {
  return {
    isFile: () => isFile && !isLink,
    isDirectory: () => isDirectory,
    isSymbolicLink: () => isLink,
    mode: isLink ? LINK : isFile && mode & 0o111 ? PROGRAM : 0,
    size,
    mtimeMs: mtime.getTime(),
    ctimeMs: mtime.getTime(),
    dev: 0,
    ino: 0,
    uid: 0,
    gid: 0,
  };
}

/** The library tells failures apart by their codes. */
async function coded<Result>(working: Promise<Result>): Promise<Result> {
  try {
    return await working;
  } catch (error) {
    const why = error instanceof Error ? error.message : String(error);
    throw Object.assign(new Error(why), { code: /\bE[A-Z]{3,}\b/.exec(why)?.[0] });
  }
}

const failure = (code: string, path: string) =>
  Object.assign(new Error(`${code}: ${path}`), { code });
const missing = (path: string) => failure('ENOENT', path);
