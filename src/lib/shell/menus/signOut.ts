import { leavePushOnSignOut } from '#lib/agenda/notificationsClient.ts';
import { forgetUnsavedWork } from '#lib/bridge/device/unsavedWork.ts';
import { personSignsOut } from '#lib/bridge/live/cloudSession.svelte.ts';
import { forgetKeptWork } from '#lib/bridge/saving/keptWork.ts';
import { postTo } from '#lib/core/leavePage.ts';
import { signOutTarget } from '#lib/core/routes/signIn.ts';

/** Ends the session here and at the service, and leaves the page. */
export async function signOut(): Promise<void> {
  // While the session still lasts: the service must be told to push nothing here any more.
  await leavePushOnSignOut();
  // While it is known whose it is.
  await forgetKeptWork();
  await personSignsOut();
  forgetUnsavedWork();
  // The service that this page came from also ends its session.
  postTo(signOutTarget({ webMode: true }).href);
}
