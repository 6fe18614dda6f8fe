import type { Follower, ShareChoice, SharePayload } from '../records.ts';

export const SCOPES = ['none', 'all', 'tracks'] as const satisfies readonly ShareChoice['scope'][];
export const LEVELS = ['progress', 'log'] as const satisfies readonly ShareChoice['level'][];

/** What each follower sees now: nothing, until somebody chooses otherwise. */
export const shareChoicesOf = (
  followers: readonly Follower[],
  shares: readonly SharePayload[] = [],
): ShareChoice[] =>
  followers.map(({ userId, name }) => {
    const shared = shares.find((share) => share.userId === userId);
    return { userId, name, scope: 'none', trackKeys: [], level: 'progress', ...shared };
  });

/** Whoever sees nothing is left out, also where no track was chosen. */
export const sharePayloadOf = (choices: readonly ShareChoice[]): SharePayload[] =>
  choices.flatMap(({ userId, scope, trackKeys, level }) => {
    if (scope === 'none' || (scope === 'tracks' && trackKeys.length === 0)) return [];
    return [{ userId, scope, trackKeys: scope === 'tracks' ? trackKeys : [], level }];
  });
