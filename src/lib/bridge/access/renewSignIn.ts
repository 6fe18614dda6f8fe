import { signInHref } from '#lib/core/routes/signIn.ts';
import { accountRead } from './accountReads.ts';

/** "leaving": the page is being left for the sign-in page, which leads back to it. */
export type SignInRenewal = 'renewed' | 'leaving' | 'failed';

/** For an act that was refused because the service wants to see the person signed in first. */
export async function renewSignIn(): Promise<{ how: SignInRenewal; onlyHere: boolean }> {
  const { err } = await accountRead();
  // Another tab may have signed in meanwhile.
  if (!err) return { how: 'renewed', onlyHere: false };
  if (err.kind !== 'unauthorized') return { how: 'failed', onlyHere: false };
  window.location.assign(signInHref());
  return { how: 'leaving', onlyHere: false };
}
