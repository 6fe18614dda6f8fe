import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/viewer.ts';

export default translationOf<typeof french>()({
  fileViewer: {
    notOpenable: 'This file can’t be opened here, so it’s being saved to your device.',
    arriving: 'The agent hasn’t handed over this file yet. It’ll show as soon as it’s here.',
    truncated: 'This text is long: only its beginning is shown ({{size}}).',
    text: 'Text',
    lineNumbers: 'Line numbers',
    line: 'Line',
    copyAddress: 'Copy address',
    openPage: 'Open as a page',
    unchanged: '{{n}} unchanged {{n:line|lines}}',
  },
});
