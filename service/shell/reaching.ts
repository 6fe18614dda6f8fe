/*
 * Finds out from the words of a command which hosts it may speak with, and which secrets could go
 * to each of them. Hosts come from addresses in the line or, where it pulls or pushes, from the
 * `config` of repositories stored with the conversation. The result holds the names of the
 * secrets, not their values.
 */
import { unzipSync } from 'fflate';
import type { Reaching } from '../area/tool.ts';
import { readContent } from '../common/contents.ts';
import type { Service } from '../common/service.ts';
import { openSecrets } from '../settings/secrets.ts';
import {
  isRepository,
  listFiles,
  type StoredFile,
  type Workspace,
} from '../threads/threadFiles.ts';
import { GIT_LINE, hostsIn, usesRemote } from './line.ts';
import { secretsNamedIn } from './secretsAtWork.ts';
import { withScripts } from './scripts.ts';

/** The hosts that a line names, or that its repositories come from, with the secrets that may go there. */
export function reachedBy(service: Service, workspace: Workspace, command: string): Reaching[] {
  const hosts = hostsIn(command);
  if (hosts.length === 0 && !usesRemote(command)) return [];
  const files = listFiles(service, workspace, { repositories: true });
  const all = new Set([
    ...hosts,
    ...(usesRemote(command) ? remotesFor(service, files, command) : []),
  ]);
  const secrets = openSecrets(service, workspace.accountId);
  // The text does not show which host gets a value, so a named secret is listed for each host. One
  // that signs in to a Git server is added below, for its own host.
  const named = secretsNamedIn(secrets, withScripts(service, command, files));
  return [...all].map((host) => {
    const signsIn = GIT_LINE.test(command)
      ? secrets.filter(({ gitHost }) => gitHost?.hostname === host)
      : [];
    return { host, secrets: [...named, ...signsIn].map(({ name }) => name) };
  });
}

/** Of the repositories whose folders the line names; of all, where it names none. */
function remotesFor(service: Service, files: readonly StoredFile[], command: string): string[] {
  const repositories = files.filter(({ path }) => isRepository(path));
  const isNamed = ({ path }: StoredFile) => {
    // For `notes/site/x` this is `site`. A path without a folder gives undefined and counts as not
    // named.
    const folder = path.split('/').at(-2);
    return folder !== undefined && command.includes(folder);
  };
  const named = repositories.filter(isNamed);
  return (named.length > 0 ? named : repositories).flatMap(({ sha256 }) => {
    const packed = readContent(service, sha256);
    // A repository is kept as a zip, of which the filter unpacks nothing but `config`. Missing
    // content or a missing `config` gives no hosts.
    const { config } = packed ? unzipSync(packed, { filter: ({ name }) => name === 'config' }) : {};
    return config ? hostsIn(Buffer.from(config).toString()) : [];
  });
}
