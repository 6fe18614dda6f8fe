import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/trash.ts';

export default translationOf<typeof french>()({
  library: {
    trash: 'Papierkorb',
    sortDeleted: 'Löschdatum',
    restore: 'Wiederherstellen',
    purge: 'Endgültig löschen',
    purgeTitle: '{{n}} {{n:Element|Elemente}} endgültig löschen?',
    purgeOne: '«{{name}}» endgültig löschen?',
    purgeText: 'Das lässt sich nicht rückgängig machen.',
    purgeHolds: 'Was in den Ordnern liegt, verschwindet auch.',
    purged: '{{n}} {{n:Element|Elemente}} endgültig gelöscht',
    purgeFailed: 'Das konnte nicht gelöscht werden.',
    emptyTrash: 'Papierkorb leeren',
    emptyTrashTitle: 'Papierkorb leeren?',
    emptyTrashText: '{{n}} {{n:Element wird|Elemente werden}} endgültig gelöscht.',
    chooseWholeTrash: 'Alle {{n}} auswählen',
    trashItems: '{{n}} {{n:Element|Elemente}}',
    timeLeft: 'Verbleibt',
    cameFrom: 'Herkunft',
  },
  artifacts: {
    trashPurgeInDays: 'Noch {{n}} {{n:Tag|Tage}}',
    trashPurgeInHours: 'Noch {{n}} {{n:Stunde|Stunden}}',
    trashFrom: '{{folder}}',
    trashFromRoot: 'Meine Dateien',
    trashFromGone: '{{folder}} (auch gelöscht)',
    trashHint: 'Was Sie löschen, bleibt {{days}} Tage hier und verschwindet dann endgültig.',
    trashEmpty: 'Der Papierkorb ist leer',
    trashNoneOfKind: 'Nichts von dieser Art im Papierkorb',
    restored: '«{{title}}» ist zurück',
    restoredMany: '{{n}} {{n:Element ist|Elemente sind}} zurück',
    restoreFailed: '«{{title}}» konnte nicht wiederhergestellt werden.',
    restoreFailedMany: 'Diese Elemente konnten nicht wiederhergestellt werden.',
    restoreTooLate:
      '«{{title}}» wurde vor zu langer Zeit gelöscht und lässt sich nicht mehr wiederherstellen.',
    restoreNotFound: '«{{title}}» ist nicht mehr im Papierkorb.',
  },
});
