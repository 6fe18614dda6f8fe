import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/images.ts';

export default translationOf<typeof french>()({
  imageAi: {
    open: 'Pictures from words',
    shortcut: 'Ctrl+J',
    label: 'Ask for a picture',
    mode: 'What to do',
    modes: { new: 'New', sketch: 'From the drawing', edit: 'Change' },
    act: { new: 'Make the picture', sketch: 'Make the picture', edit: 'Change the picture' },
    prompt: {
      label: 'What the picture should show',
      new: 'What should the picture show?',
      sketch: 'What should become of this drawing?',
      edit: 'What should change in this picture?',
      changes: 'For example: black and white, lighter, mirrored, without the background',
      needed: 'First say what you would like.',
    },
    examples:
      'Pictures are simple examples here, put together from the things that your words name.',
    result: { text: 'The picture is on the board.', change: 'Change it further' },
    references: { add: 'Add a picture to go along', remove: 'Remove picture {{n}}' },
    undo: { act: 'Take it back', shortcut: 'Ctrl+Z', shortcutMac: '⌘Z' },
    closedNote: {
      saved: 'The picture is on the board, and saved.',
      session: 'The picture is on the board.',
      savedDetail: '{{keys}} takes it back too. Version {{v}} keeps the drawing from before.',
      sessionDetail: '{{keys}} takes it back too.',
    },
    failed: {
      noBridge: 'No service makes pictures here.',
      noneChosen: 'First select a picture in the drawing.',
      nothingDrawn: 'Nothing has been drawn yet.',
      gone: 'The picture to change is no longer in the drawing.',
      examples_know_nothing:
        'The examples know nothing that these words name. Try animals, plants, food, vehicles or everyday things. For everything else, start the service with “--images ADDRESS”.',
      examples_cannot_change:
        'Without a picture server, a picture can be made grey, sepia, lighter, darker, softer, sharper, warmer, colder or negative, mirrored, turned, or freed from a plain background. For everything else, start the service with “--images ADDRESS”.',
      no_plain_ground: 'This picture has no plain background that could be removed.',
      picture_server_away: 'The picture server doesn’t answer. Try again in a moment.',
      picture_server_busy: 'The picture server is busy. Try again in a moment.',
      picture_key_refused:
        'The picture server refuses the key of this service. Whoever started it can change that.',
      picture_refused: 'The picture server refuses this request: {{says}}',
      too_large: 'These pictures are too large for the picture server.',
      storage_full: 'There is no room left for a picture.',
      refused: 'You can’t use one of these pictures.',
      quota: 'The picture server has no credit left.',
      failure: 'The picture couldn’t be made. Try again in a moment.',
    },
  },
});
