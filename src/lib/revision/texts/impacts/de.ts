import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  impacts: {
    eyebrow: 'Geänderte Quelle',
    gone: 'Diese Karten können gerade nicht angezeigt werden.',
    back: 'Zum Posteingang',
    changed: 'Betroffene Karten',
    from: 'Verglichen mit: {{version}}',
    stateOpen: 'Zu entscheiden',
    stateApplied: 'Übernommen',
    stateDismissed: 'Belassen',
    cardApplied: 'Korrigiert',
    cardSkipped: 'Unverändert',
    right: 'richtig',
    was: 'Vorher',
    now: 'Jetzt',
    actions: 'Entscheiden',
    apply: 'Neuen Wortlaut übernehmen',
    dismiss: 'Karten so lassen',
    tellCohort: 'Gruppe informieren',
    next: 'Wie es weitergeht',
    nextOpen: 'Die Karten ändern sich, und was Sie davon gelernt haben, bleibt.',
    nextCopies:
      'Haben Sie eine Karte inzwischen bearbeitet, wird der neue Wortlaut zu einer Kopie daneben.',
    nextCohort:
      'Andere, die diese Karten wiederholen: {{n}}. Sie können sie informieren, sobald die Karten korrigiert sind.',
    nextDone: 'Die Karten folgen dem Dokument. Sie können sie weiterhin selbst korrigieren.',
    told: 'Die Gruppe ist informiert.',
    closedApplied: 'Neuer Wortlaut übernommen am {{when}}',
    closedDismissed: 'Belassen am {{when}}',
    applied: 'Korrigierte Karten: {{applied}}, unverändert: {{skipped}}',
    appliedCopies: 'Eine inzwischen bearbeitete Karte hat eine Kopie bekommen.',
    appliedCopiesPlural: 'Inzwischen bearbeitete Karten mit einer Kopie: {{n}}',
    dismissed: 'Die Karten bleiben, wie sie sind',
    cohortTold: 'Informierte Personen: {{n}}',
    failed: 'Das hat nicht geklappt.',
  },
});
