import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { extname, join } from 'node:path';

const cache = join(import.meta.dirname, '../../.cache');

/** Debian's source packages with many files of one kind, and what these are called. */
interface Collection {
  folder: string;
  packages: readonly string[];
  endings: readonly string[];
  /** For the program that unpacks them: one pattern for all, as one that finds nothing counts as a failure. */
  pattern: string;
}

const OFFICE: Collection = {
  folder: join(cache, 'public'),
  packages: ['libapache-poi-java', 'python-docxcompose'],
  endings: ['.docx', '.pptx', '.xlsx'],
  pattern: '*.[dpx][opl][cts]x',
};
const PDFS: Collection = {
  folder: join(cache, 'publicPdfs'),
  packages: ['libpdfbox2-java', 'pypdf'],
  endings: ['.pdf'],
  pattern: '*.pdf',
};

export interface PublicFile {
  name: string;
  bytes: Uint8Array;
}

/** Some 560 office files, collected by those who read such files for a living; fetched from Debian once. */
export const publicFiles = () => filesOf(OFFICE);
export const publicPdfs = () => filesOf(PDFS);

function filesOf(collection: Collection): PublicFile[] {
  const { folder, endings } = collection;
  if (!existsSync(join(folder, 'complete'))) fetchSources(collection);
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => endings.includes(extname(name)))
    .toSorted()
    .map((name) => ({ name, bytes: new Uint8Array(readFileSync(join(folder, name))) }));
}

/** With lists of its own, so that the machine's package manager stays as it is. */
function fetchSources({ folder, packages, pattern }: Collection): void {
  for (const part of ['lists/partial', 'archives/partial']) {
    mkdirSync(join(folder, part), { recursive: true });
  }
  const sources = join(folder, 'sources.list');
  const keys = '/usr/share/keyrings/debian-archive-keyring.gpg';
  const release = /VERSION_CODENAME=(\w+)/.exec(readFileSync('/etc/os-release', 'utf8'))?.[1];
  const host = /https?:\/\/\S+\/debian\b/.exec(
    execFileSync('apt-cache', ['policy']).toString(),
  )?.[0];
  writeFileSync(sources, `deb-src [signed-by=${keys}] ${host} ${release} main\n`);
  const options = {
    'Dir::Etc::SourceList': sources,
    'Dir::Etc::SourceParts': '/dev/null',
    'Dir::State::Lists': join(folder, 'lists'),
    'Dir::Cache': folder,
    'APT::Sandbox::User': 'root',
  };
  const own = Object.entries(options).flatMap(([name, value]) => ['-o', `${name}=${value}`]);
  const run = (program: string, ...options: string[]) =>
    execFileSync(program, options, { cwd: folder, stdio: 'pipe' });
  run('apt-get', ...own, 'update');
  run('apt-get', ...own, 'source', '--download-only', '--tar-only', ...packages);
  for (const archive of readdirSync(folder).filter((name) => name.includes('.orig.tar'))) {
    run('tar', 'xf', archive, '--wildcards', pattern);
  }
  writeFileSync(join(folder, 'complete'), '');
}
