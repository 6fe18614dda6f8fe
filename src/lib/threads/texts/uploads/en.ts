import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  chat: {
    removeFile: 'Remove {{name}}',
    editImage: 'Edit {{name}}',
    editVideo: 'Edit {{name}}',
    openVideoEditor: 'Cut the film, add titles and subtitles',
    annotateHint: 'Draw on the picture',
    subtitles: 'What is said in {{name}}',
    subtitlesFromAudio: 'See what is said at the beginning',
    subtitlesRunning: 'What is said is being written down',
    attachDriveFailed: 'This document couldn’t be attached: {{error}}',
    microsoftReading: 'Fetching a Microsoft file…',
    uploads: {
      list: 'Files of your message',
      running: 'Uploading',
      failed: 'Not uploaded',
      messageWaits: 'Your message goes as soon as the files are there.',
      sendLater: 'Don’t send yet',
      unreadable: 'it can’t be read. Folders can’t be attached.',
      tooLarge: 'it’s larger than {{max}}.',
      leftOut: 'A conversation starts with {{max}} files at most. These weren’t added: {{files}}',
    },
    attachMenu: {
      files: 'Files',
      pictures: 'Pictures',
      camera: 'From your photos, or taken now',
    },
    notice: {
      uploadFailed: '{{file}} couldn’t be uploaded: {{why}}',
      captionsOf: '{{file}}: “{{text}}”',
      transcriptionFailed: '{{file}}: {{why}}',
    },
  },
  chat2: {
    edit: 'Edit',
    edited: 'Edited',
    editSavedSidecar: 'Your changes are kept beside the file.',
  },
  annotator: {
    hint: 'Draw on the picture, or put a frame on it.',
    tools: 'Tools',
    addFrame: 'Add a frame',
    frame: 'Frame {{n}}',
    frameKeys: 'Arrow keys move it, with Shift they change its size, Delete removes it.',
    colour: 'Colour',
    colours: {
      red: 'Red',
      black: 'Black',
      blue: 'Blue',
    },
    undo: 'Undo',
    attach: 'Attach to the message',
    unreadable: 'The picture couldn’t be opened.',
    notKept: 'Your drawing couldn’t be kept: {{why}}',
    drawnOn: '{{name}} (drawn on)',
  },
});
