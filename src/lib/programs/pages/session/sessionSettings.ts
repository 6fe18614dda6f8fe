import {
  MOST_PARTICIPANTS,
  SESSION_STATUSES,
  type ProgramSession,
  type SessionStatus,
} from '../../records.ts';

/** What can be changed of a session, as it stands in its fields. */
export interface SessionFields {
  title: string;
  endsOn: string;
  status: string;
  max: string;
}

export interface SessionPatch {
  title?: string;
  endsOn?: string | null;
  status?: SessionStatus;
  maxParticipants?: number;
}

type Stored = Pick<ProgramSession, 'title' | 'startsOn' | 'endsOn' | 'status' | 'maxParticipants'>;

export const fieldsOf = ({ title, endsOn, status, maxParticipants }: Stored): SessionFields => ({
  title,
  endsOn: endsOn ?? '',
  status,
  max: `${maxParticipants}`,
});

/** A session that was read anew changes the fields that nobody has touched since they were given. */
export function fieldsAfter(
  typed: SessionFields,
  given: SessionFields,
  next: SessionFields,
): SessionFields {
  const pick = (name: keyof SessionFields) =>
    typed[name] === given[name] ? next[name] : typed[name];
  return {
    title: pick('title'),
    endsOn: pick('endsOn'),
    status: pick('status'),
    max: pick('max'),
  };
}

export const endsTooEarly = ({ endsOn }: SessionFields, { startsOn }: Stored): boolean =>
  endsOn !== '' && endsOn < startsOn;

/** Undefined for what is no number of participants. */
export function participantsIn({ max }: SessionFields): number | undefined {
  if (!/^\d{1,3}$/.test(max.trim())) return undefined;
  const number = Number(max);
  return number >= 1 && number <= MOST_PARTICIPANTS ? number : undefined;
}

/** What differs from the session as it is stored; a title is never taken away. */
export function patchOf(fields: SessionFields, stored: Stored): SessionPatch {
  const title = fields.title.trim();
  const endsOn = fields.endsOn || null;
  const status = SESSION_STATUSES.find((one) => one === fields.status);
  const maxParticipants = participantsIn(fields);
  return {
    ...(title !== '' && title !== stored.title && { title }),
    ...(endsOn !== stored.endsOn && { endsOn }),
    ...(status && status !== stored.status && { status }),
    ...(maxParticipants !== undefined &&
      maxParticipants !== stored.maxParticipants && { maxParticipants }),
  };
}
