import type { bridge as french } from '../fr/bridge.ts';
import { translationOf } from '../dictionary.ts';

export const bridge = translationOf<typeof french>()({
  blobDigestHeld: 'This file is being held for review. Try again later.',
  blobDigestMismatch: 'The file was damaged on its way. Send it again.',
  blobVerifyUnfinished: 'The file is still being checked. Try again in a moment.',
  malformedDataUrl: 'The content received can’t be read.',
  manifestUnreadable: 'This package’s description can’t be read.',
  manifestNamesNoEntry: 'This package doesn’t say where to start.',
  noAppOpened: 'No app opened this address.',
  popupBlocked: 'Your browser blocked the new window. Allow it, then try again.',
  locatorNoRelPath: 'This address doesn’t name a file: {{path}}',
});
