import type { LoadEvent } from '@sveltejs/kit';
import type { BridgeEnvelope } from '#lib/bridge/failures/envelope.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_GOALS } from '#lib/core/loadKeys.ts';
import { otherEnrolment } from './joining/otherEnrolment.ts';
import { joinRefusalOf } from './joining/refusals.ts';
import type { EnrolmentPreview, JoinRefusal, ProgramEnrolment } from './records.ts';

export interface JoinProgramData {
  refusal: JoinRefusal | 'failed' | null;
  enrolment: ProgramEnrolment | null;
  preview: EnrolmentPreview | null;
  /** The same programme in another session. */
  also: ProgramEnrolment | null;
}

/** The enrolments that links gave, by their tokens: a link is used once, however often its page is read. */
const invited = new Map<string, string>();

/** The link invites anew the next time, whoever had declined before. */
export const forgetLink = (token: string): void => void invited.delete(token);

const NOTHING = { refusal: null, enrolment: null, preview: null, also: null };

export async function loadJoinProgram(
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
  token: string,
): Promise<JoinProgramData> {
  depends(DEP_GOALS);
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return NOTHING;
  if (!invited.has(token)) {
    const joined = await answered(bridge.invoke('programLinks:join', { token }));
    if (!joined?.ok) return { ...NOTHING, refusal: joinRefusalOf(joined?.error) };
    invited.set(token, joined.data.id);
  }
  const enrolmentId = invited.get(token) ?? '';
  const [previewed, listed] = await Promise.all([
    answered(bridge.invoke('programEnrolments:preview', { enrolmentId })),
    answered(bridge.invoke('programEnrolments:list', {})),
  ]);
  const preview = previewed?.ok ? previewed.data : null;
  const all = listed?.ok ? listed.data : [];
  const enrolment = all.find(({ id }) => id === enrolmentId) ?? preview?.enrolment;
  if (!enrolment) return { ...NOTHING, refusal: 'failed' };
  return { refusal: null, enrolment, preview, also: otherEnrolment(all, enrolment) };
}

const answered = <Data>(call: Promise<BridgeEnvelope<Data>>) => call.catch(() => null);
