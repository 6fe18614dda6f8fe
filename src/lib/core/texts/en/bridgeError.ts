import type { bridgeError as french } from '../fr/bridgeError.ts';
import { translationOf } from '../dictionary.ts';

export const bridgeError = translationOf<typeof french>()({
  network: 'No connection. Check your network, then try again.',
  unauthorized: 'Your session has ended. Sign in again to continue.',
  sign_in_failed: 'Signing in didn’t work. Try again.',
  payment_required: 'Your plan doesn’t cover this, or its budget is used up.',
  forbidden: 'You don’t have permission to do this.',
  not_found: 'This item doesn’t exist, or no longer does.',
  gone: 'This item has been deleted.',
  conflict: 'Someone else changed this in the meantime. Take a look before you try again.',
  precondition_failed: 'There is a newer version. Reload, then make your change again.',
  rate_limited: 'Too many requests at once. Wait a moment.',
  validation: 'This can’t be accepted as it stands.',
  too_long: 'That’s too long. Shorten it, then try again.',
  server: 'The service ran into a problem. Try again in a moment.',
  not_configured: 'This feature isn’t set up here yet.',
  no_bridge: 'The app isn’t connected to the service. Reload the page.',
  unknown: 'That didn’t work. Try again.',
});
