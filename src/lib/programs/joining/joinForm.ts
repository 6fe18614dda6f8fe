import { readingIn } from '@dovrane/engines/goals/forms/measureForm.ts';
import type { Follower, JoinPayload, ShareChoice } from '../records.ts';
import type { JoinTrack } from './joinPreview.ts';
import { sharePayloadOf } from './shareChoices.ts';

// What somebody answers to an invitation, as the fields of the form hold it.

/** By the keys of the tracks, but for the choices. */
export interface JoinFormValues {
  reminders: Record<string, boolean>;
  baselines: Record<string, string>;
  /** The second value of a pair. */
  baselines2: Record<string, string>;
  choices: ShareChoice[];
}

export interface JoinProblem {
  kind: 'baselineBad' | 'baselineHalf';
  trackKey: string;
  name: string;
}

type Tracks = readonly JoinTrack[];

export function readJoinForm(
  form: FormData,
  followers: readonly Follower[],
  tracks: Tracks,
): JoinFormValues {
  const isOn = (name: string) => form.get(name) === 'on';
  const typed = (end: string) =>
    Object.fromEntries(
      tracks.flatMap(({ key }) => {
        const text = form.get(`baseline:${key}${end}`);
        return typeof text === 'string' && text.trim() ? [[key, text]] : [];
      }),
    );
  const keys = tracks.map(({ key }) => key);
  return {
    reminders: Object.fromEntries(
      keys.filter((key) => isOn(`cadence:${key}`)).map((key) => [key, true]),
    ),
    baselines: typed(''),
    baselines2: typed(':2'),
    choices: followers.map(({ userId, name }) => {
      const field = `share:${userId}`;
      const chosen = form.get(`${field}:scope`);
      const scope = chosen === 'all' || chosen === 'tracks' ? chosen : 'none';
      const level = form.get(`${field}:level`) === 'log' ? 'log' : 'progress';
      const trackKeys = keys.filter((key) => scope === 'tracks' && isOn(`${field}:track:${key}`));
      return { userId, name, scope, trackKeys, level };
    }),
  };
}

export const joinProblems = (
  values: JoinFormValues,
  tracks: Tracks,
  locale: string,
): JoinProblem[] =>
  tracks.flatMap((track) => {
    const reading = baselineOf(track, values, locale);
    const { key: trackKey, name } = track;
    return typeof reading === 'string' ? [{ kind: `baseline${reading}`, trackKey, name }] : [];
  });

/** Null while something in the form is wrong. */
export function joinPayloadOf(
  values: JoinFormValues,
  tracks: Tracks,
  locale: string,
): JoinPayload | null {
  if (joinProblems(values, tracks, locale).length > 0) return null;
  const cadences = tracks
    .filter(({ key, cadence }) => cadence !== undefined && values.reminders[key])
    .map(({ key: trackKey }) => ({ trackKey }));
  const baseline = tracks.flatMap((track) => {
    const reading = baselineOf(track, values, locale);
    return typeof reading === 'object' ? [{ trackKey: track.key, ...reading }] : [];
  });
  const shares = sharePayloadOf(values.choices);
  return {
    ...(cadences.length > 0 && { cadences }),
    ...(baseline.length > 0 && { baseline }),
    ...(shares.length > 0 && { shares }),
  };
}

const baselineOf = (
  { key, unit }: JoinTrack,
  { baselines, baselines2 }: JoinFormValues,
  locale: string,
) => unit && readingIn(unit, baselines[key] ?? '', baselines2[key] ?? '', locale);
