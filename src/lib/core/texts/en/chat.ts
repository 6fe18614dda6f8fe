import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';

export const chat = translationOf<typeof french>()({
  threadAsset: {
    'not-kept-by-the-thread': 'This conversation didn’t keep the file.',
    'not-addressable-here': 'This file is on another device and can’t be opened here.',
    'not-pushed-yet': 'The agent hasn’t handed over this file yet. Try again in a moment.',
    'storage-unreachable': 'File storage isn’t responding. Try again in a moment.',
  },
  notice: {
    runStartRefusals: {
      'thread-runs-on-owner-device': 'Agents in this conversation only run on its owner’s device.',
      'device-gone': 'The device this conversation ran on is no longer connected.',
    },
  },
});
