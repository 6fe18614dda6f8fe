/** So many files of those that an answer names are looked for. */
const MOST_MENTIONED = 10;

/** What a text names: files by their path, and files by their name alone. */
export interface Mentions {
  paths: readonly string[];
  named: readonly string[];
}

/** A file of the workspace, as whoever looked for it found it. */
export interface StoredFile {
  path: string;
  bytes: number;
  mimeType?: string | undefined;
  /** What it is called, where that is not the end of its path. */
  name?: string | undefined;
}

export interface FoundFile {
  path: string;
  bytes: number;
  mimeType?: string | undefined;
  /** Only where its path does not end with it. */
  label?: string;
}

interface Resolvers {
  byPath(path: string): Promise<StoredFile | undefined>;
  byName(name: string): Promise<StoredFile | undefined>;
}

/**
 * Finds the files that an answer names, in its order. Those that are attached to it already, and those
 * that nobody finds, are left out.
 */
export async function resolveMentionedFiles(
  { paths, named }: Mentions,
  attached: readonly string[],
  { byPath, byName }: Resolvers,
): Promise<FoundFile[]> {
  const asked = [
    ...paths.map((path) => () => byPath(path)),
    ...named.map((name) => async () => {
      const file = await byName(name);
      return file && nameOf(file) === name ? file : undefined;
    }),
  ].slice(0, MOST_MENTIONED);
  const answers = await Promise.allSettled(asked.map((ask) => ask()));

  const taken = new Set(attached.map(normalPath));
  /** Of these attachments no more is known than their name. */
  const names = new Set([...taken].filter((path) => !path.includes('/')));
  const found: FoundFile[] = [];
  for (const answer of answers) {
    const file = answer.status === 'fulfilled' ? answer.value : undefined;
    if (!file) continue;
    const name = nameOf(file);
    const key = normalPath(file.path) || name;
    if (taken.has(key) || names.has(name)) continue;
    taken.add(key);
    const { path, bytes, mimeType } = file;
    found.push({ path, bytes, mimeType, ...(name !== lastOf(path) && { label: name }) });
  }
  return found;
}

const nameOf = ({ name, path }: StoredFile) => name || lastOf(path);
const lastOf = (path: string) => normalPath(path).split('/').at(-1) ?? '';

/** One form for all the ways in which agents write a path. */
function normalPath(path: string): string {
  const steps = path
    .replaceAll('\\', '/')
    .replace(/^\/workspace\//, '')
    .split('/');
  return steps.filter((step) => step !== '' && step !== '.').join('/');
}
