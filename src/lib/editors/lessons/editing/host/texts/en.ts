import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonActs: {
    assistant: 'Assistant',
    links: 'Links',
    media: 'Picture, film or sound',
    mediaKind: 'Kind',
    publish: 'Publish on the blog…',
    landing: 'The agent is writing. You can go on in a moment.',
    file: 'File',
    new: 'New lesson…',
    open: 'Open a .dvf file…',
    take: 'Take along',
    dvf: 'To go on elsewhere (.dvf)',
    look: 'Dark writing area',
    steps: 'One section at a time',
    help: 'Keyboard shortcuts',
    preview: 'Preview',
    saved: '.dvf file saved',
    savedWithOne: '.dvf file saved, with one medium',
    savedWithMany: '.dvf file saved, with {{count}} media',
    saveFailed: 'The .dvf file could not be saved',
    opened: '.dvf file opened. The lesson before stays among the versions.',
    openFailed: 'This .dvf file can’t be opened',
    missing: 'A medium can’t be found: {{path}}',
    empty: 'The lesson has no sections.',
    gone: 'It can’t be changed right now.',
    saveLeftUnsaved:
      '“{{title}}” isn’t saved yet. Your last words stay on this device and come back when you open the lesson.',
  },
});
