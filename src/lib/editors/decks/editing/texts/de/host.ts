import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/host.ts';

export default translationOf<typeof french>()({
  deckEditor: {
    conflict: {
      text: 'Diese Präsentation wurde anderswo geändert. Was Sie hier gemacht haben, ist noch nicht gespeichert.',
      keepMine: 'Meine behalten',
      openNewer: 'Andere Fassung öffnen',
      ask: 'Andere Fassung öffnen?',
      lost: 'Was Sie hier seit dem letzten Speichern gemacht haben, geht verloren.',
    },
    replaceAsk: 'Diese Präsentation ersetzen?',
    replaceText: 'Sie bleibt bei den Versionen und lässt sich dort zurückholen.',
    replaceOk: 'Ersetzen',
    replaceUnsaved:
      'Ihre letzten Änderungen sind noch nicht gespeichert. Versuchen Sie es gleich noch einmal.',
    openAgain: 'Präsentation neu öffnen',
    exportMissing:
      '{{n}} {{n:Datei konnte nicht geholt werden und fehlt|Dateien konnten nicht geholt werden und fehlen}} im Export.',
    exportSave: 'Trotzdem speichern',
    slideText: 'Text der Folie',
    textAtCaret: 'Text in Bearbeitung',
    slideCanvas: 'Folie {{n}} von {{count}}',
    stripFold: 'Folien ausblenden',
    stripActs: 'Aktionen für Folie {{n}}',
    stripAdd: 'Dahinter einfügen',
    stripUp: 'Nach oben',
    stripDown: 'Nach unten',
    stripSkip: 'Beim Präsentieren überspringen',
    stripSkipped: 'Übersprungen',
    stripMoved: 'Folie verschoben: {{n}} von {{count}}',
  },
});
