/*
 * Keeps the given files of a conversation in an in-memory file system and fetches their contents
 * in batches when something reads them. A map from place to given file records which contents are
 * still the given ones. The overridden methods run the base operation first and then adjust that
 * map. With it, facts are answered without loading a content, and changes() can tell new bytes
 * from a mere move or copy.
 */
import { InMemoryFs, type FileContent, type FsStat } from 'just-bash';
import type { FileFacts } from '../hooks.ts';
import type { GivenFile, WrittenFile } from './task.ts';

/** Where the files of the conversation stand; what is written elsewhere goes with the command. */
export const HOME = '/home/user';

const MOST_BYTES = 256 * 1024 * 1024;

/** Gives the contents in the order of the paths; undefined for what is not there any more. */
export type ReadFiles = (paths: readonly string[]) => Promise<readonly (Uint8Array | undefined)[]>;

interface Untouched {
  file: GivenFile;
  mode: number;
  mtime: Date;
}

/** The files of a conversation, read when a command asks for them. It knows which ones are no longer as they were. */
export class ConversationFiles extends InMemoryFs {
  readonly #given: readonly GivenFile[];
  /** Whose content nobody has changed, by the place where they stand now. */
  readonly #untouched = new Map<string, Untouched>();

  constructor(given: readonly GivenFile[], read: ReadFiles) {
    // No initial files go in here: the private fields exist only once super() has returned, so an
    // overridden method running inside it could not reach the map.
    super(undefined, { maxTotalBytes: MOST_BYTES });
    this.#given = given;
    this.mkdirSync(HOME, { recursive: true });
    const readOne = readAhead(given, read);
    for (const [index, file] of given.entries()) {
      const place = `${HOME}/${file.path}`;
      const mtime = new Date(file.writtenAt);
      this.writeFileLazy(place, () => readOne(index), { mtime });
      this.#untouched.set(place, { file, mode: 0o644, mtime });
    }
  }

  async changes(): Promise<{ written: WrittenFile[]; removed: string[] }> {
    const written: WrittenFile[] = [];
    const there = new Set<string>();
    for (const place of this.getAllPaths()) {
      // Folders, symbolic links and what stands outside HOME are not reported.
      if (!place.startsWith(`${HOME}/`) || !(await this.lstat(place)).isFile) continue;
      const path = place.slice(HOME.length + 1);
      there.add(path);
      // A given a.txt moved to b.txt is written as b.txt with from "a.txt", and a.txt is listed as
      // removed. A given file still at its own path adds nothing, even if its mode or time has
      // changed.
      const from = this.#untouched.get(place)?.file.path;
      if (from === undefined) written.push({ path, bytes: await this.readFileBuffer(place) });
      else if (from !== path) written.push({ path, from });
    }
    return { written, removed: this.#given.flatMap(({ path }) => (there.has(path) ? [] : path)) };
  }

  // Facts are known without the content.

  override async stat(path: string): Promise<FsStat> {
    return this.#factsOf(path) ?? (await super.stat(path));
  }

  override async lstat(path: string): Promise<FsStat> {
    return this.#factsOf(path) ?? (await super.lstat(path));
  }

  #factsOf(path: string): (FileFacts & { identity: string }) | undefined {
    const place = this.#placeOf(path);
    const known = this.#untouched.get(place);
    if (!known) return undefined;
    const { file, mode, mtime } = known;
    const kind = { isFile: true, isDirectory: false, isSymbolicLink: false };
    return { ...kind, mode, mtime, size: file.size, identity: `given:${place}` };
  }

  #placeOf(path: string): string {
    return this.resolvePath('/', path);
  }

  // Whatever changes a file says so.

  override writeFileSync(...args: Parameters<InMemoryFs['writeFileSync']>): void {
    super.writeFileSync(...args);
    this.#untouched.delete(this.#placeOf(args[0]));
  }

  override async appendFile(
    path: string,
    content: FileContent,
    options?: Parameters<InMemoryFs['appendFile']>[2],
  ): Promise<void> {
    await super.appendFile(path, content, options);
    this.#untouched.delete(this.#placeOf(path));
  }

  override async rm(...args: Parameters<InMemoryFs['rm']>): Promise<void> {
    await super.rm(...args);
    this.#untouched.delete(this.#placeOf(args[0]));
  }

  override async mv(from: string, to: string): Promise<void> {
    await super.mv(from, to);
    // Moving a file onto itself must end here, or the delete below would make an untouched file
    // count as written.
    if (this.#placeOf(from) === this.#placeOf(to)) return;
    this.#follow(from, to);
    this.#untouched.delete(this.#placeOf(from));
  }

  override async cp(...args: Parameters<InMemoryFs['cp']>): Promise<void> {
    await super.cp(...args);
    // Both places now lead to the same given file, so the copy is reported by its origin, without
    // its bytes.
    this.#follow(args[0], args[1]);
  }

  #follow(from: string, to: string): void {
    const known = this.#untouched.get(this.#placeOf(from));
    // Otherwise the target was overwritten with content that is not a given one, and its old entry
    // would hide that.
    if (known) this.#untouched.set(this.#placeOf(to), known);
    else this.#untouched.delete(this.#placeOf(to));
  }

  override async chmod(path: string, mode: number): Promise<void> {
    await super.chmod(path, mode);
    this.#note(path, { mode });
  }

  override async utimes(path: string, atime: Date, mtime: Date): Promise<void> {
    await super.utimes(path, atime, mtime);
    this.#note(path, { mtime });
  }

  #note(path: string, facts: Partial<Untouched>): void {
    const place = this.#placeOf(path);
    const known = this.#untouched.get(place);
    // A new object is needed because a copy shares its record with the original; altering it in
    // place would change the facts of both.
    if (known) this.#untouched.set(place, { ...known, ...facts });
  }
}

const MOST_AHEAD = 256;
const MOST_BYTES_AHEAD = 2 * 1024 * 1024;

/** Who reads one file after the other gets more and more of them at once: asking takes longer than reading. */
function readAhead(given: readonly GivenFile[], read: ReadFiles) {
  const coming = new Map<number, Promise<Uint8Array | undefined>>();
  let ahead = 0;
  return async (index: number): Promise<Uint8Array> => {
    if (!coming.has(index)) {
      const wanted = [index];
      let size = 0;
      for (let next = index + 1; wanted.length <= ahead && next < given.length; next += 1) {
        // Files that are already coming count towards the limit as well; the file that was asked
        // for does not.
        size += given[next]?.size ?? 0;
        if (size > MOST_BYTES_AHEAD) break;
        if (!coming.has(next)) wanted.push(next);
      }
      // Grows 0, 1, 3, 7 up to 255 and then 256, so the first batches hold at most 1, 2, 4 and 8
      // files.
      ahead = Math.min(2 * ahead + 1, MOST_AHEAD);
      const all = read(wanted.flatMap((one) => given[one]?.path ?? []));
      for (const [place, one] of wanted.entries()) {
        coming.set(
          one,
          all.then((contents) => contents[place]),
        );
      }
    }
    const content = await coming.get(index);
    // An empty file is an empty array, which is truthy, and passes.
    if (!content) throw new Error('ENOENT: the file is not there any more');
    return content;
  };
}
