import type { TrackMethod } from '@dovrane/engines/goals/contract.ts';
import type { ProgramSpec } from '@dovrane/engines/goals/programSpec.ts';
import type { TrackProgress } from '@dovrane/engines/goals/records.ts';
import type { VersionChange } from '@dovrane/engines/goals/versions/changes.ts';
import type { LaidOutGoal, LaidOutTrack } from '@dovrane/engines/goals/versions/layOut.ts';

export { VERSION_CHANGES, type VersionChange } from '@dovrane/engines/goals/versions/changes.ts';

/** "cohort": all begin on the session's first day; "own_pace": each on the day of joining. */
export const SESSION_MODES = ['cohort', 'own_pace'] as const;
export type SessionMode = (typeof SESSION_MODES)[number];

/** Nobody new joins a closed session. */
export const SESSION_STATUSES = ['open', 'closed', 'ended'] as const;
export type SessionStatus = (typeof SESSION_STATUSES)[number];

/** Why a link lets nobody in. */
export const JOIN_REFUSALS = ['unknown', 'closed', 'ended', 'full'] as const;
export type JoinRefusal = (typeof JOIN_REFUSALS)[number];

export const LONGEST_PROGRAM_TITLE = 120;
export const MOST_PARTICIPANTS = 999;
/** Any figure about fewer people is withheld. */
export const LEAST_POOLED = 5;

interface VersionRef {
  id: string;
  number: number;
}

export interface Program {
  id: string;
  title: string;
  summary: string | null;
  archived: boolean;
  spec: ProgramSpec;
  draft: VersionRef | null;
  published: VersionRef | null;
  /** Names what a save replaces. */
  etag: string;
}

export interface ProgramVersion extends VersionRef {
  status: 'draft' | 'published';
  publishedAt: string | null;
}

export interface ProgramSession {
  id: string;
  programId: string;
  programTitle: string;
  title: string;
  version: VersionRef;
  mode: SessionMode;
  startsOn: string;
  endsOn: string | null;
  status: SessionStatus;
  maxParticipants: number;
  followers: { userId: string; name: string }[];
  /** Of the link that invites; its page is `joinProgramHref`. */
  linkToken: string;
  joined: number;
  etag: string;
}

export type EnrolmentStatus = 'invited' | 'active' | 'declined' | 'left';

/** One person in a session, as its leader knows them. */
export interface RosterEntry {
  enrolmentId: string;
  name: string;
  status: EnrolmentStatus;
  /** When they accepted. */
  joinedAt: string | null;
}

/** A document of the library that participants read. */
export interface ProgramResource {
  key: string;
  artifactId: string;
  title: string;
}

export interface ProgramEnrolment {
  id: string;
  status: EnrolmentStatus;
  goalId: string | null;
  program: { id: string; title: string; summary: string | null };
  session: {
    id: string;
    title: string;
    /** Whether somebody new can still join it. */
    isOpen: boolean;
  };
  /** Which the participant follows. */
  version: { number: number };
  /** The version that waits for their answer. */
  offered: { number: number } | null;
  resources: ProgramResource[];
}

/** Somebody who may be shown how a participant gets on. */
export interface Follower {
  userId: string;
  name: string;
}

export interface PreviewDeck {
  key: string;
  name: string;
  cards: number;
}

/** A version as it would stand from a day on. */
export interface VersionPreview {
  goal: LaidOutGoal;
  tracks: LaidOutTrack[];
  decks: PreviewDeck[];
  resources: ProgramResource[];
}

export interface EnrolmentPreview {
  enrolment: ProgramEnrolment;
  /** The day from which its days count. */
  startsOn: string;
  tracks: LaidOutTrack[];
  decks: PreviewDeck[];
  resources: ProgramResource[];
  followers: Follower[];
}

export interface ShareChoice extends Follower {
  scope: 'none' | 'all' | 'tracks';
  /** Only where the scope is "tracks". */
  trackKeys: string[];
  level: 'progress' | 'log';
}

/** What travels: somebody who gets nothing is left out. */
export interface SharePayload {
  userId: string;
  scope: 'all' | 'tracks';
  trackKeys: string[];
  level: ShareChoice['level'];
}

export interface JoinPayload {
  /** The tracks that remind. */
  cadences?: { trackKey: string }[];
  baseline?: { trackKey: string; value: number; value2?: number }[];
  shares?: SharePayload[];
}

export interface EnrolmentShares {
  followers: Follower[];
  tracks: { key: string; name: string }[];
  shares: SharePayload[];
}

export interface VersionOffer {
  enrolmentId: string;
  from: { number: number };
  to: { number: number };
  changes: VersionChange[];
}

export interface FollowShare {
  shareId: string;
  participantName: string;
  programTitle: string;
  sessionTitle: string;
  level: ShareChoice['level'];
}

export interface FollowView {
  participantName: string;
  programTitle: string;
  sessionTitle: string;
  level: ShareChoice['level'];
  tracks: { id: string; name: string; method: TrackMethod; progress: TrackProgress | null }[];
  /** Null where the participant shares no log. */
  entries:
    { occurredAt: string; trackId: string; effort: number | null; note: string | null }[] | null;
}

/** From 0 to 1, or withheld. */
type Share = number | null;

interface Pooled<Method extends TrackMethod> {
  trackKey: string;
  name: string;
  method: Method;
  adjustedShare: Share;
}

/** What a track says of all who follow it together; weeks count from 0. */
export type TrackFigures =
  | (Pooled<'train'> & {
      sessionTypes: { itemKey: string; everLoggedShare: Share }[];
      /** Null also where none stands out. */
      mostSkippedWeek: number | null;
      weeks: { week: number; medianDoneShare: Share; metPlanShare: Share }[];
    })
  | (Pooled<'habit'> & {
      onTrackShare: Share;
      weeks: { week: number; medianRegularity: Share; atTargetShare: Share }[];
    })
  | (Pooled<'milestones'> & {
      steps: {
        itemKey: string;
        reachedShare: Share;
        reachedLateShare: Share;
        overdueShare: Share;
        medianDaysLate: number | null;
      }[];
    })
  | (Pooled<'measure'> & {
      anyReadingShare: Share;
      medianReadingsPerWeek: number | null;
      atTargetShare: Share;
      medianProgress: Share;
    })
  | (Pooled<'repertoire'> & {
      pieces: {
        itemKey: string;
        masteredShare: Share;
        failureRate: Share;
        neverPractisedShare: Share;
      }[];
    })
  | (Pooled<'memorize'> & {
      decks: { deckKey: string; completionShare: Share; retention: Share }[];
      weakestCards: { front: string; failureRate: Share }[];
    });

export interface SessionAggregate {
  /** On which the figures were computed. */
  versionNumber: number;
  invited: number;
  joined: number;
  activeLast7Days: number | null;
  left: number | null;
  /** How many of the participants logged something, by the week since their own start. */
  weeks: { week: number; share: Share }[];
  tracks: TrackFigures[];
}
