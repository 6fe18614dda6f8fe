import { aimsOf } from '#lib/bridge/permissions/calls.ts';
import type { Reach } from '../area/tool.ts';

/** Programs that only read, as they are mostly called. */
const READING = new Set(
  `basename cat column comm cut date diff dirname du echo egrep expr fgrep file fold grep head join jq ls md5sum nl od
  paste printf pwd rev rg seq sha256sum sort stat strings tac tail tr tree true uniq wc which`.split(
    /\s+/,
  ),
);

/** What a line can change, as far as its words show. */
export function reachOf(command: string): Reach {
  if (hostsIn(command).length > 0) return 'outside';
  const aims = aimsOf('bash', { command });
  const isReading = ({ value, unclear }: (typeof aims)[number]) =>
    !unclear && READING.has(value.split(' ', 1)[0] ?? '');
  return aims.every(isReading) ? 'nothing' : 'files';
}

/** The hosts that a line names with their addresses. */
export function hostsIn(command: string): string[] {
  const addresses = command.match(/\bhttps?:\/\/[^\s'"<>|;&()`\\]+/gi) ?? [];
  return [...new Set(addresses.flatMap((address) => URL.parse(address)?.hostname ?? []))];
}
