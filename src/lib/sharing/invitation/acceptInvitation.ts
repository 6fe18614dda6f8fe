import { failureKind, failureStatus } from '#lib/bridge/failures/failure.ts';
import { DEP_SHARED_WITH_ME } from '#lib/core/loadKeys.ts';
import { artifactHref, sharedFolderHref, sharedWithMeHref } from '#lib/core/routes/library.ts';
import type { BridgedAction } from '#lib/loading/formAction.ts';
import { acceptAccessInvite } from '../accessChannels.ts';
import { refusalOf, type InviteRefusal } from '../loadInvitation.ts';

/** Takes the person to what was shared with them. */
export const acceptInvitation: BridgedAction = {
  success: sharedWithMeHref,
  invalidates: DEP_SHARED_WITH_ME,
  async submit(form, bridge) {
    const refuse = (refusal: InviteRefusal, status: number) =>
      ({ ok: false, status, data: { refusal } }) as const;
    const token = form.get('token');
    if (typeof token !== 'string' || token === '') return refuse('reopen', 400);
    const { res, err } = await acceptAccessInvite(token, bridge);
    if (err) {
      const isSignedOut = failureKind(err) === 'unauthorized';
      return refuse(isSignedOut ? 'reopen' : refusalOf(err), failureStatus(err));
    }
    const { targetType, targetId } = res;
    const location = targetType === 'folder' ? sharedFolderHref(targetId) : artifactHref(targetId);
    return { ok: true, location };
  },
};
