import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  impacts: {
    eyebrow: 'Changed source',
    gone: 'These cards can’t be shown right now.',
    back: 'To the inbox',
    changed: 'Cards affected',
    from: 'Compared with: {{version}}',
    stateOpen: 'To decide',
    stateApplied: 'Taken over',
    stateDismissed: 'Left as it was',
    cardApplied: 'Corrected',
    cardSkipped: 'Unchanged',
    right: 'right',
    was: 'Before',
    now: 'Now',
    actions: 'Decide',
    apply: 'Take over the new wording',
    dismiss: 'Leave the cards as they are',
    tellCohort: 'Tell the group',
    next: 'What happens next',
    nextOpen: 'The cards change, and what you have learnt of them stays.',
    nextCopies: 'If you have edited a card meanwhile, the new wording becomes a copy beside it.',
    nextCohort:
      'Others who revise these cards: {{n}}. You can tell them once the cards are corrected.',
    nextDone: 'The cards follow the document. You can still correct them yourself.',
    told: 'The group has been told.',
    closedApplied: 'New wording taken over on {{when}}',
    closedDismissed: 'Left as it was on {{when}}',
    applied: 'Cards corrected: {{applied}}, unchanged: {{skipped}}',
    appliedCopies: 'A card that was edited meanwhile has got a copy.',
    appliedCopiesPlural: 'Cards edited meanwhile that have got a copy: {{n}}',
    dismissed: 'The cards stay as they are',
    cohortTold: 'People told: {{n}}',
    failed: 'That didn’t work.',
  },
});
