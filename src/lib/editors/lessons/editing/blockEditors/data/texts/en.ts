import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  dataEditor: {
    phTitle: 'Title (optional)',
    phCaption: 'Caption (optional)',
    diagramText: 'Text of the diagram',
    notDrawn: 'This text can’t be drawn yet.',
    notDrawnLine: 'This text can’t be drawn yet: look at line {{line}}.',
    signOf: 'Sign, row {{row}}, column {{column}}',
    signs: {
      none: 'No sign',
      positive: 'Yes',
      negative: 'No',
      warning: 'Caution',
      info: 'Worth knowing',
    },
    space: 'Space',
    spaces: { s: 'Small', m: 'Medium', l: 'Large' },
    phContinue: 'Continue',
    seconds: 'Seconds to wait',
    phNumber: 'Number',
    phSectionTitle: 'Title',
    phBlurb: 'What it is about (optional)',
  },
});
