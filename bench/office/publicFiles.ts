import { execFileSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { extname, join } from 'node:path';

const folder = join(import.meta.dirname, '../../.cache/public');
const OFFICE = ['.docx', '.pptx', '.xlsx'];

export interface PublicFile {
  name: string;
  bytes: Uint8Array;
}

/** Some 560 office files, collected by those who read such files for a living; fetched from Debian once. */
export function publicFiles(): PublicFile[] {
  if (!existsSync(join(folder, 'complete'))) fetchSources();
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => OFFICE.includes(extname(name)))
    .toSorted()
    .map((name) => ({ name, bytes: new Uint8Array(readFileSync(join(folder, name))) }));
}

const PACKAGES = ['libapache-poi-java', 'python-docxcompose'];

/** With lists of its own, so that the machine's package manager stays as it is. */
function fetchSources(): void {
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
  run('apt-get', ...own, 'source', '--download-only', '--tar-only', ...PACKAGES);
  for (const archive of readdirSync(folder).filter((name) => name.includes('.orig.tar'))) {
    // One pattern for all three: one that finds nothing would count as a failure.
    run('tar', 'xf', archive, '--wildcards', '*.[dpx][opl][cts]x');
  }
  writeFileSync(join(folder, 'complete'), '');
}
