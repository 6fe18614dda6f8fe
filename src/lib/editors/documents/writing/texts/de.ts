import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  documentEditor: {
    text: 'Text des Dokuments',
    howToLeave: 'Escape und dann Tab verlässt die Seite.',
    waiting: 'Was Sie tippen, erscheint, sobald der Editor bereit ist.',
    noPicture: 'Das ist kein Bild, das hier gezeigt werden kann.',
    refused: {
      readOnly: 'Dieser Teil des Dokuments lässt sich nicht ändern.',
      lineBreak: 'In einem Formularfeld sind keine Zeilenumbrüche möglich.',
      sectionEnd:
        'In der Auswahl endet ein Abschnitt, und sein Ende muss bleiben. Wählen Sie nur aus, was davor oder danach steht.',
      trackedTable:
        'In Tabellen lassen sich Änderungen nicht verfolgen. Schalten Sie «Änderungen verfolgen» aus, um hier zu schreiben.',
    },
    note: 'Fussnote {{number}}',
    plainNote: 'Fussnote',
    deleteNote: 'Fussnote löschen',
    noteDone: 'Fertig',
    unreadableBlockInFile: '[Dieser Teil konnte nicht gespeichert werden]',
    touch: {
      label: 'Ausgewählter Text',
      cut: 'Ausschneiden',
      copy: 'Kopieren',
      paste: 'Einfügen',
      refused: 'Ihr Browser erlaubt das hier nicht. Verwenden Sie die Tastatur.',
    },
    previousPage: 'Vorherige Seite',
    nextPage: 'Nächste Seite',
    pageOf: 'Seite {{page}} von {{count}}',
    zone: {
      header: 'Kopfzeile',
      footer: 'Fusszeile',
      firstHeader: 'Kopfzeile der ersten Seite',
      firstFooter: 'Fusszeile der ersten Seite',
      evenHeader: 'Kopfzeile gerader Seiten',
      evenFooter: 'Fusszeile gerader Seiten',
      howToLeave: 'Escape führt zurück in den Text.',
    },
    find: {
      label: 'Suchen',
      both: 'Suchen und ersetzen',
      previous: 'Vorheriger Treffer',
      next: 'Nächster Treffer',
      close: 'Suche schliessen',
      none: 'Kein Treffer',
      count: '{{at}} von {{count}}',
      matchCase: 'Gross- und Kleinschreibung beachten',
      wholeWord: 'Ganzes Wort',
      replacement: 'Ersetzen durch',
      replace: 'Ersetzen',
      replaceAll: 'Alle ersetzen',
      replaced: '{{n}} {{n:Ersetzung|Ersetzungen}}.',
      left: '{{n}} {{n:Treffer konnte|Treffer konnten}} nicht ersetzt werden.',
    },
    ruler: {
      label: 'Lineal',
      marginLeft: 'Linker Rand',
      marginRight: 'Rechter Rand',
      firstLine: 'Einzug der ersten Zeile',
      indentLeft: 'Einzug links',
      indentRight: 'Einzug rechts',
      cm: 'cm',
    },
  },
});
