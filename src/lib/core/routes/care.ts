import { withQuery } from './address.ts';

export const patientsHref = () => '/patients';

/** A patient's record, which opens on the treatment unless another tab is named. */
export function patientHref(patientId: string, tab: string): string {
  const record = `/patients/${encodeURIComponent(patientId)}`;
  return tab === 'treatment' ? record : `${record}?tab=${tab}`;
}

export const patientLetterHref = (patientId: string, letterId: string) =>
  withQuery(patientHref(patientId, 'treatment'), { tab: 'letters', letter: letterId });
