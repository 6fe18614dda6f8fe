import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  impacts: {
    eyebrow: 'Fonte modificata',
    gone: 'Al momento queste carte non possono essere mostrate.',
    back: 'Alla posta in arrivo',
    changed: 'Carte interessate',
    from: 'Confronto con: {{version}}',
    stateOpen: 'Da decidere',
    stateApplied: 'Ripreso',
    stateDismissed: 'Lasciato com’era',
    cardApplied: 'Corretta',
    cardSkipped: 'Invariata',
    right: 'giusto',
    was: 'Prima',
    now: 'Ora',
    actions: 'Decidi',
    apply: 'Riprendi i nuovi testi',
    dismiss: 'Lascia le carte come sono',
    tellCohort: 'Avvisa il gruppo',
    next: 'E poi',
    nextOpen: 'Le carte cambiano, e quello che ne hai imparato resta.',
    nextCopies:
      'Se nel frattempo hai modificato una carta, il nuovo testo diventa una copia accanto.',
    nextCohort:
      'Altre persone che ripassano queste carte: {{n}}. Potrai avvisarle quando le carte saranno corrette.',
    nextDone: 'Le carte seguono il documento. Puoi sempre correggerle da te.',
    told: 'Il gruppo è stato avvisato.',
    closedApplied: 'Nuovi testi ripresi il {{when}}',
    closedDismissed: 'Lasciato com’era il {{when}}',
    applied: 'Carte corrette: {{applied}}, invariate: {{skipped}}',
    appliedCopies: 'Una carta modificata nel frattempo ha ricevuto una copia.',
    appliedCopiesPlural: 'Carte modificate nel frattempo che hanno ricevuto una copia: {{n}}',
    dismissed: 'Le carte restano come sono',
    cohortTold: 'Persone avvisate: {{n}}',
    failed: 'Non ha funzionato.',
  },
});
