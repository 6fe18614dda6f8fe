import type {
  feedRows as frenchFeedRows,
  flowView as frenchFlowView,
  media as frenchMedia,
  scheduler as frenchScheduler,
  uxTransportCard as frenchUxTransportCard,
} from '../fr/feed.ts';
import { translationOf } from '../dictionary.ts';
import { report, webCrawl } from './webWork.ts';

export const feedRows = translationOf<typeof frenchFeedRows>()({
  report,
  webCrawl,
  handedOffBy: 'Handed over by {{assistant}}',
  commentedOn: 'About “{{title}}”',
  messageMore: 'Show it all',
  messageLess: 'Show less',
  messagePending: 'Sending',
  copyMessage: 'Copy the message',
  copyAnswer: 'Copy the answer',
  generating: 'Writing the answer',
  inspectRunHint: 'See how this answer came about',
  previousAnswer: 'Previous answer',
  nextAnswer: 'Next answer',
  answerVariantLabel: 'Answer {{index}} of {{total}}',
  unreadableRow: 'This part of the conversation can’t be shown.',
  copyCode: 'Copy the code',
  copyCsv: 'Copy as CSV',
  code: 'Code',
  table: 'Table',
  run: {
    steps: '{{n}} {{n:step|steps}}',
    stepsAtLeast: 'At least {{n}} {{n:step|steps}}',
    failed: '{{n}} failed',
    fold: 'show or hide the steps',
    kind: {
      read: '{{n}} {{n:read|reads}}',
      search: '{{n}} {{n:search|searches}}',
      command: '{{n}} {{n:command|commands}}',
      step: '{{n}} {{n:other|others}}',
    },
  },
  runErrorLabel: 'Stopped early.',
  runErrorRelaunch: 'Start again',
  runErrorDetails: 'See what happened',
  unfinishedTurn: 'The agent stopped before it answered.',
  unfinishedTurnBecause: 'The agent stopped before it answered: {{cause}}.',
  unfinishedTurnGathered: 'It had gathered {{n}} {{n:finding|findings}}.',
  unfinishedTurnFiles: 'Files that were kept: {{files}}.',
  unfinishedTurnAskAgain: 'Ask again to go on.',
  endingCause: {
    time_limit: 'time ran out',
    steps_spent: 'it would have taken too many steps',
    no_progress: 'it made no progress',
    repeated_failure: 'the same action kept failing',
    run_error: 'there was an error',
    llm_stalled: 'the model stopped responding',
    killed: 'it was interrupted',
  },
  mutation: {
    changed: 'Changed',
    undone: 'Change undone:',
    document: 'a document',
    version: 'version {{n}}',
  },
  chip: {
    building: 'Being prepared',
    failed: 'Failed',
    ready: 'Ready',
    site: 'Website',
    file: 'File',
    artifact: 'Document',
  },
  question: {
    answered: 'Answer: {{answer}}',
  },
});

export const flowView = translationOf<typeof frenchFlowView>()({
  openInViewer: 'Open the file',
  openInViewerAtLine: 'Open the file at line {{line}}',
});

export const media = translationOf<typeof frenchMedia>()({
  aiGeneratedImage: 'Image made by AI',
});

export const scheduler = translationOf<typeof frenchScheduler>()({
  newTask: 'New scheduled task',
});

export const uxTransportCard = translationOf<typeof frenchUxTransportCard>()({
  stopCount: '{{n}} {{n:stop|stops}}',
});
