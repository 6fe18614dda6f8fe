/*
 * Connects a repository with a server through clone, pull and push. Their requests go through the
 * request function of the place, wrapped as the HTTP client that isomorphic-git expects. Clone
 * saves the repository itself, while pull and push leave that to their caller. A pull that meets
 * conflicts leaves a marker which the next commit turns into a second parent.
 */
import { posix } from 'node:path';
import {
  checkout,
  clone as cloneInto,
  currentBranch,
  fetch,
  merge,
  push as pushTo,
  resolveRef,
  type HttpClient,
} from 'isomorphic-git';
import type { ProgramPlace } from '../../hooks.ts';
import { readAsked, type Given } from './asked.ts';
import { authorOf, changedFiles, MERGED } from './commits.ts';
import { Refused } from './reasons.ts';
import { openRepository } from './repository.ts';

/** Whoever signs in is known to the service alone. */
const httpOf = ({ request }: ProgramPlace): HttpClient => ({
  async request({ url, method = 'GET', headers = {}, body }) {
    // The library sends its body in parts, and request takes one piece, so they are joined first.
    // No parts means no body.
    const parts: Uint8Array[] = [];
    for await (const part of body ?? []) parts.push(part);
    const sent = parts.length > 0 ? Buffer.concat(parts) : undefined;
    const answer = await request({ program: 'git', url, method, headers, body: sent });
    return {
      url: answer.url,
      method,
      statusCode: answer.status,
      statusMessage: answer.statusText,
      headers: { ...answer.headers },
      body: oneAfterOther([answer.body]),
    };
  },
});

async function* oneAfterOther<Part>(parts: readonly Part[]) {
  yield* parts;
}

/** Takes the newest state only. */
export async function clone(place: ProgramPlace, args: readonly string[]): Promise<string> {
  // These options are listed so that their values are not mistaken for the address or the folder;
  // the depth stays 1 whatever is said.
  const asked = readAsked(args, ['b', 'branch', 'depth', 'o', 'origin']);
  const [address = '', folder] = asked.words;
  // Gives null for what is no address instead of throwing, so the check below covers that case
  // too.
  const url = URL.parse(address);
  if (url?.protocol !== 'https:') {
    throw new Refused(`“${address}” is no address that begins with https://`);
  }
  // Addresses are stored, and keys are not.
  const { username, password } = url;
  url.username = url.password = '';
  const isKeyed = username !== '' || password !== '';
  // In an address both parts are percent-encoded, but the header needs them plain: "a%40b" becomes
  // "a@b".
  const key = [username, password].map(decodeURIComponent).join(':');
  const headers = isKeyed && { authorization: `Basic ${Buffer.from(key).toString('base64')}` };

  // Without a folder, the end of the address names it: /group/app.git gives app.
  const name = folder ?? posix.basename(url.pathname).replace(/\.git$/, '');
  const dir = posix.resolve(place.cwd, name);
  // An empty folder may be used. The check comes before mkdir, so a refusal leaves nothing behind.
  if ((await place.files.exists(dir)) && (await place.files.readdir(dir)).length > 0) {
    throw new Refused(`There are files in ${name} already.`);
  }
  await place.files.mkdir(dir, { recursive: true });
  const repository = await openRepository(place.files, dir);
  const [ref] = asked.values('b', 'branch');
  await cloneInto({
    ...repository,
    http: httpOf(place),
    url: url.href,
    depth: 1,
    singleBranch: true,
    ...(ref && { ref }),
    ...(headers && { headers }),
  });
  await repository.save();
  return `Cloned into ${name}\n`;
}

export async function pull({ repository, place }: Given): Promise<string> {
  // Files unknown to the repository, with head and staged both 0, do not stand in the way.
  const changed = (await changedFiles(repository)).filter(({ head, staged }) => head + staged > 0);
  if (changed.length > 0) throw new Refused('Commit first what has changed here.');
  const ours = await currentBranch(repository);
  if (!ours) throw new Refused('There is no branch here.');
  const http = httpOf(place);
  const { fetchHead } = await fetch({ ...repository, http, ref: ours, singleBranch: true });
  if (fetchHead === null) return 'There is nothing yet.\n';
  const before = await resolveRef({ ...repository, ref: ours });
  const merging = { ...repository, ours, theirs: fetchHead, author: authorOf(place) };
  const message = `Merge branch '${ours}' of the server`;
  try {
    // With abortOnConflict off, the library writes both versions into the files instead of leaving
    // the folder as it was.
    await merge({ ...merging, message, abortOnConflict: false });
  } catch (error) {
    // The error of a conflict lists its files; any other error is passed on.
    const files: unknown = Object(error).data?.filepaths;
    if (!Array.isArray(files)) throw error;
    // commit reads this as the second parent and deletes it afterwards.
    await repository.fs.promises.writeFile(`${repository.gitdir}/${MERGED}`, fetchHead);
    throw new Refused(
      `Others have changed the same lines in ${files.join(', ')}. Both stand there now: choose, then add and commit.`,
    );
  }
  // merge moves the branch but not the files in the folder, which follow here.
  await checkout({ ...repository, ref: ours });
  const after = await resolveRef({ ...repository, ref: ours });
  return before === after
    ? 'Already up to date\n'
    : `Updated ${before.slice(0, 7)}..${after.slice(0, 7)}\n`;
}

export async function push({ repository, asked, place }: Given): Promise<string> {
  const [remote = 'origin', ref] = asked.words;
  const http = httpOf(place);
  // HEAD is not passed on as a name; without a ref, the library pushes the current branch.
  const done = await pushTo({
    ...repository,
    http,
    remote,
    ...(ref && ref !== 'HEAD' && { ref }),
    force: asked.has('f', 'force', 'force-with-lease'),
  });
  if (!done.ok)
    throw new Refused(`The server does not take it: ${done.error ?? 'it does not say why'}`);
  return `Pushed to ${remote}\n`;
}
