import { aimsOf } from '#lib/bridge/permissions/calls.ts';
import type { Reach } from '../area/tool.ts';

/** Programs that only read, as they are mostly called. */
const READING = new Set(
  `basename cat column comm cut date diff dirname du echo egrep expr fgrep file fold grep head join jq ls md5sum nl od
  paste printf pwd rev rg seq sha256sum sort stat strings tac tail tr tree true uniq wc which`.split(
    /\s+/,
  ),
);

const GIT_READING = /^git (?:status|diff|log)\b/;

export const GIT_LINE = /\bgit\b/;

/** Whether a line speaks with the server of a repository, whose address it need not name. */
export function usesRemote(command: string): boolean {
  return /\bgit\b[^;&|\n]*\s(?:pull|push)\b/.test(command);
}

/** What a line can change, as far as its words show. */
export function reachOf(command: string): Reach {
  if (hostsIn(command).length > 0 || usesRemote(command)) return 'outside';
  const aims = aimsOf('bash', { command });
  const isReading = ({ value, unclear }: (typeof aims)[number]) =>
    !unclear && (READING.has(value.split(' ', 1)[0] ?? '') || GIT_READING.test(value));
  return aims.every(isReading) ? 'nothing' : 'files';
}

/** The hosts that a line names with their addresses. One that a variable holds shows only while the command runs. */
export function hostsIn(command: string): string[] {
  const addresses = command.match(/\bhttps?:\/\/[^\s'"<>|;&()`\\]+/gi) ?? [];
  const hosts = addresses.flatMap((address) => URL.parse(address)?.hostname ?? []);
  return [...new Set(hosts.filter((host) => /^[\w.:[\]-]+$/.test(host)))];
}
