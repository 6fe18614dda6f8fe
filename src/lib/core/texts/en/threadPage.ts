import type { threadNotices as frenchNotices, threadPage as french } from '../fr/threadPage.ts';
import { translationOf } from '../dictionary.ts';

export const threadPage = translationOf<typeof french>()({
  newConversation: 'New conversation',
  pendingSay: {
    region: 'Messages the agent hasn’t read yet',
    sending: 'Sending…',
    unread: 'Not read yet',
    withdraw: 'Take this message back',
  },
  slash: {
    new: 'Start a new conversation',
    stop: 'Stop the agent',
    play: 'Play an example scenario',
    playArgs: 'scenario',
  },
  stopping: 'Stopping',
  relaunchQuestion: 'Have an agent work on this again',
  backToQuestion: 'Back to your question',
  toLatest: 'Go to the end',
  emptyThread: 'Nothing has been said here yet.',
  emptyThreadHint: 'Write below what the agent should do.',
  archivedThread: 'This conversation is archived.',
  threadGone: 'This conversation doesn’t exist',
  threadGoneHint: 'It was deleted, or it belongs to someone else.',
  unreadable: 'The conversation couldn’t be read.',
  viewDetailed: 'Show every step',
  viewSimple: 'Sum up the steps',
  earlier: 'Earlier messages',
});

export const threadNotices = translationOf<typeof frenchNotices>()({
  sayTooLong: 'That’s too long for an agent at work. Your message is back in the text field.',
  sayStopping: 'The agent is just stopping. Your message is back in the text field.',
  sayAlreadyRead: 'The agent has already read this message.',
  sayWithdrawFailed: 'The message couldn’t be taken back. Try again in a moment.',
  signedOut: 'Agents only work for someone who’s signed in. Sign in again, then send your message.',
  llmPreflightFailed: '{{agent}} can’t be reached: {{why}}',
  runStartFailed: 'The agent couldn’t start: {{why}}',
  threadWithdrawn: 'This conversation is no longer available.',
  unknownCommand: 'There’s no command “{{command}}”.',
  answeredAlready: 'This question has already been answered. Your text is back in the field.',
  stopFailed: 'The agent couldn’t be stopped. Try again in a moment.',
});
