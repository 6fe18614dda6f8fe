import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  projectsColumn: {
    label: 'Ihre Projekte',
    search: 'Projekte suchen',
    found: '{{n}} {{n:Projekt|Projekte}} gefunden',
    noMatch: 'Kein Projekt heisst so.',
    none: 'Noch keine Projekte.',
    failed: 'Ihre Projekte konnten nicht geladen werden.',
    createTitle: 'Neues Projekt',
    createLead:
      'Ein Projekt vereint Unterhaltungen und Dateien, mit Anweisungen, an die sich seine Agenten immer halten.',
    name: 'Name',
    instructions: 'Anweisungen für Agenten',
    instructionsHint: 'Freiwillig. Sie können sie jederzeit ändern.',
    create: 'Projekt anlegen',
    createFailed: 'Das Projekt konnte nicht angelegt werden. Versuchen Sie es gleich noch einmal.',
    choose: 'Öffnen Sie ein Projekt',
    chooseText: 'Hier stehen dann seine Unterhaltungen, Dateien und Anweisungen.',
    archivedTitle: 'Archivierte Projekte',
    archivedText: 'Sie behalten ihre Unterhaltungen und Dateien und können jederzeit zurückkommen.',
    archivedNone: 'Keine archivierten Projekte',
    archivedOn: 'Archiviert am {{date}}',
    restore: 'Zurückholen',
  },
  projectPage: {
    unreadable: 'Dieses Projekt konnte nicht geladen werden.',
    deleted: 'Dieses Projekt wurde gelöscht.',
    archived: 'Dieses Projekt ist archiviert.',
    next: 'Nächste Termine',
    aside: 'Anweisungen und Dateien',
    instructions: 'Anweisungen',
    instructionsEdit: 'Anweisungen bearbeiten',
    instructionsEmpty: 'Was Agenten hier immer beachten müssen.',
    instructionsWrite: 'Anweisungen schreiben',
    changedElsewhere:
      'Die Anweisungen wurden inzwischen anderswo geändert. Wenn Sie speichern, ersetzt Ihr Text sie.',
    instructionsNow: 'Anweisungen jetzt',
    instructionsNone: 'Es gibt keine mehr.',
    filter: 'Stand',
    search: 'In diesem Projekt suchen',
    pinned: 'Angeheftet',
    threadsFailed: 'Die Unterhaltungen konnten nicht geladen werden.',
    threadsNone: 'Hier gibt es noch keine Unterhaltungen.',
    threadsNoMatch: 'Keine Unterhaltung passt dazu.',
    byAssistant: 'Antwort eines Agenten',
    byPerson: 'Von {{name}}',
    nobody: 'Noch nichts gesagt',
  },
  contextMenu: {
    editDescription: 'Beschreibung bearbeiten',
    confirmArchive: '«{{name}}» archivieren?',
    confirmArchiveText:
      'Es verschwindet aus Ihren Listen, mit seinen Anweisungen und Dateien. Sie finden es bei den archivierten Projekten.',
    confirmDelete: '«{{name}}» löschen?',
    confirmDeleteText:
      'Seine Anweisungen, Dateien und Termine sind endgültig weg. Seine Unterhaltungen und Dokumente bleiben, ausserhalb von Projekten.',
  },
});
