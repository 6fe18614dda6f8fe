import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  artifactPanel: {
    workbookSheets: 'Tabellen',
    workbookSheetEmpty: 'Diese Tabelle ist leer',
    workbookSheetWriting: 'In Arbeit',
    workbookSheetWritingText: 'Ein Agent füllt diese Tabelle',
    workbookSheetPlanned: 'Geplant',
    workbookSheetPlannedText: 'Diese Tabelle kommt noch',
    workbookOpening: '{{label}} wird geöffnet…',
    workbookUnreadable: '{{label}} kann hier nicht gelesen werden.',
    workbookSheetTabWriting: 'Ein Agent schreibt diese Tabelle',
    workbookSheetTabPlanned: 'Ein Agent schreibt diese Tabelle noch',
    workbookSheetTabFresh: 'Neu',
  },
  sheets: {
    new: 'Arbeitsmappe',
    untitled: 'Arbeitsmappe ohne Titel',
    bar: 'Inhalt der Zelle',
    reference: 'Zelle',
    content: 'Wert oder Formel',
    tooMany: 'Zu viele Zellen auf einmal. Wählen Sie weniger aus.',
    howToLeave: 'Escape und dann Tab verlässt die Zellen.',
    calculating: 'Wird berechnet…',
    notCalculated: 'Nicht berechnet',
    filled: 'Eine Formel füllt {{range}}. Diese Zellen lassen sich nicht einzeln ändern.',
    slip: 'Diese Formel lässt sich ab «{{from}}» nicht lesen.',
    unwritten:
      '{{cells}} {{count:lässt|lassen}} sich nicht in der Datei speichern und {{count:bleibt|bleiben}} auf diesem Gerät. Alles andere ist gespeichert.',
    charts: '{{count}} {{count:Diagramm|Diagramme}}',
    pictures: '{{count}} {{count:Bild|Bilder}}',
    conditions: '{{count}} bedingte {{count:Formatierung|Formatierungen}}',
    inFile: '{{things}} {{count:ist|sind}} in der Datei',
    unreadable:
      'Diese Arbeitsmappe kann hier nicht gelesen werden. Ihre Datei lässt sich herunterladen.',
    printedInPart: 'Gedruckt bis Zeile {{row}}. Die Tabelle geht weiter.',
    conflict: '{{cell}} wurde zweimal geändert: hier «{{mine}}», anderswo «{{theirs}}».',
    sheetGone:
      'Die Tabelle mit {{cell}} wurde inzwischen ersetzt. Sie hatten dort «{{mine}}» geschrieben.',
    takeMine: 'Meinen Wert nehmen',
    leaveTheirs: 'Den anderen lassen',
    nothing: 'leer',
  },
});
