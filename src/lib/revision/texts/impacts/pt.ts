import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  impacts: {
    eyebrow: 'Fonte alterada',
    gone: 'De momento, estes cartões não podem ser mostrados.',
    back: 'Para a caixa de entrada',
    changed: 'Cartões afetados',
    from: 'Comparado com: {{version}}',
    stateOpen: 'Por decidir',
    stateApplied: 'Aplicado',
    stateDismissed: 'Deixado como estava',
    cardApplied: 'Corrigido',
    cardSkipped: 'Inalterado',
    right: 'certa',
    was: 'Antes',
    now: 'Agora',
    actions: 'Decidir',
    apply: 'Aplicar os novos textos',
    dismiss: 'Deixar os cartões como estão',
    tellCohort: 'Avisar o grupo',
    next: 'O que acontece a seguir',
    nextOpen: 'Os cartões mudam, e o que já foi aprendido mantém-se.',
    nextCopies: 'Se um cartão foi entretanto alterado, o novo texto passa a ser uma cópia ao lado.',
    nextCohort:
      'Outras pessoas que reveem estes cartões: {{n}}. Podem ser avisadas quando os cartões estiverem corrigidos.',
    nextDone: 'Os cartões seguem o documento. Podem sempre ser corrigidos à mão.',
    told: 'O grupo foi avisado.',
    closedApplied: 'Novos textos aplicados a {{when}}',
    closedDismissed: 'Deixado como estava a {{when}}',
    applied: 'Cartões corrigidos: {{applied}}, inalterados: {{skipped}}',
    appliedCopies: 'Um cartão entretanto alterado recebeu uma cópia.',
    appliedCopiesPlural: 'Cartões entretanto alterados que receberam uma cópia: {{n}}',
    dismissed: 'Os cartões ficam como estão',
    cohortTold: 'Pessoas avisadas: {{n}}',
    failed: 'Não funcionou.',
  },
});
