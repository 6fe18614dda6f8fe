import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  bridgeError: {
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
  },
  bridge: {
    blobDigestHeld: 'This file is being held for review. Try again later.',
    blobDigestMismatch: 'The file was damaged on its way. Send it again.',
    blobVerifyUnfinished: 'The file is still being checked. Try again in a moment.',
    malformedDataUrl: 'The content received can’t be read.',
    manifestUnreadable: 'This package’s description can’t be read.',
    manifestNamesNoEntry: 'This package doesn’t say where to start.',
    noAppOpened: 'No app opened this address.',
    popupBlocked: 'Your browser blocked the new window. Allow it, then try again.',
    locatorNoRelPath: 'This address doesn’t name a file: {{path}}',
  },
  chat: {
    fileOpOutOfWorkspace: 'This path leads out of the conversation’s files.',
    threadAsset: {
      'not-kept-by-the-thread': 'This conversation didn’t keep the file.',
      'not-addressable-here': 'This file doesn’t exist in this conversation.',
      'not-pushed-yet': 'The agent hasn’t handed over this file yet. Try again in a moment.',
      'storage-unreachable': 'File storage isn’t responding. Try again in a moment.',
    },
    notice: {
      runStartRefusals: {
        'thread-runs-on-owner-device':
          'Agents in this conversation only run on its owner’s device.',
        'device-gone': 'The device this conversation ran on is no longer connected.',
      },
    },
  },
  artifacts: { folderGone: 'That folder no longer exists. Choose another one.' },
  kept: {
    back: 'Your unsaved changes are back.',
    ownCopy: 'You can no longer change “{title}”. This copy is yours.',
    ownTitle: '{title} (my changes)',
  },
  artifactPage: { rateLimited: 'Too many requests at once. Wait a moment, then try again.' },
});
