import type { Step, Text } from './scenario.ts';

/** For examples that somebody calls in a comment: says there what came of it. */
export const answersComment = (
  text: Text,
  condition: Partial<Pick<Step, 'when' | 'unless'>> = { when: 'comment' },
): Step => ({
  does: 'use',
  tool: 'answer_comment',
  ...condition,
  words: {
    en: 'Answers in the comments',
    fr: 'Répond dans les commentaires',
    de: 'Antwortet in den Kommentaren',
    it: 'Risponde nei commenti',
    es: 'Responde en los comentarios',
    pt: 'Responde nos comentários',
  },
  with: { artifact: '{{artifact}}', comment: '{{comment}}', text },
});
