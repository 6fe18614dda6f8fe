import type { PanelField } from './panelField.ts';

/** What all questions have that count towards the score. */
export const CHECK_PANEL_FIELDS = [
  {
    key: 'feedbackCorrect',
    input: 'lines',
    label: 'pnlFeedbackCorrect',
    hint: 'pnlFeedbackCorrectHint',
  },
  {
    key: 'feedbackIncorrect',
    input: 'lines',
    label: 'pnlFeedbackIncorrect',
    hint: 'pnlFeedbackIncorrectHint',
  },
  { key: 'points', input: 'number', label: 'pnlPoints', hint: 'pnlPointsHint' },
  {
    key: 'objectiveId',
    input: 'line',
    label: 'pnlObjectifScorm',
    hint: 'pnlObjectifScormHint',
  },
] as const satisfies readonly PanelField[];
