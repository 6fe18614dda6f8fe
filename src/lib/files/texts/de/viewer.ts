import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/viewer.ts';

export default translationOf<typeof french>()({
  fileViewer: {
    notOpenable: 'Diese Datei lässt sich hier nicht öffnen und wird auf Ihrem Gerät gespeichert.',
    arriving: 'Der Agent hat diese Datei noch nicht übergeben. Sie erscheint, sobald sie da ist.',
    truncated: 'Dieser Text ist lang: Es steht nur sein Anfang da ({{size}}).',
    text: 'Text',
    lineNumbers: 'Zeilennummern',
    line: 'Zeile',
    copyAddress: 'Adresse kopieren',
    openPage: 'Als Seite öffnen',
    unchanged: '{{n}} unveränderte {{n:Zeile|Zeilen}}',
  },
});
