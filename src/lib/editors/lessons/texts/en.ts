import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifacts: {
    newFlow: 'Lesson',
    untitledFlow: 'Untitled lesson',
    pickTemplateHint: 'Choose what to begin with. Everything can be changed later.',
    creatingDocument: 'The lesson is being made…',
  },
  flowViewer: {
    kind: 'Lesson',
    openingPackage: 'Opening the lesson…',
    bridgeUnavailable: 'Lessons can’t be opened here.',
    openFailed: 'This lesson can’t be opened: {{error}}',
    notAFlow: 'This file is no lesson but “{{kind}}”.',
    noSections: 'it has no sections',
    missing: 'its file can’t be found',
    downloadDvf: 'Download the lesson (.dvf)',
    webPictures: 'This lesson has films, sounds or pictures from the web.',
    showPictures: 'Show them',
    begins: 'The first sections are on their way…',
    downloadFailed: 'The lesson could not be downloaded.',
  },
});
