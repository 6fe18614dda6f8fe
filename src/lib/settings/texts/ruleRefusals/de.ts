/*
 * Supplies the German explanations of what is wrong with the text of a rule, one for each kind of
 * mistake, in the shape of the French ones.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * The pieces “domain:”, “to:” and “:*” are part of how a rule is written, so they stay as they are
 * in every language. Only the sentence around them is translated.
 */
export default translationOf<typeof french>()({
  interrupt: {
    ruleRefusal: {
      syntax: 'Schreiben Sie den Namen des Werkzeugs und in Klammern, wofür die Regel gilt.',
      unescapedParenthesis:
        'Vor einer Klammer, die zum Text gehört, steht ein umgekehrter Schrägstrich: \\( oder \\).',
      emptyPrefix: 'Schreiben Sie mindestens ein Wort vor «:*».',
      hostFormat: 'Schreiben Sie «domain:» und einen Domainnamen, zum Beispiel domain:example.org.',
      recipientFormat:
        'Schreiben Sie «to:» und eine E-Mail-Adresse, zum Beispiel to:ada@example.org.',
      perCallTool:
        'Diese Aktion braucht jedes Mal Ihre Zustimmung. Im Voraus können Sie sie nur ablehnen.',
      mailNeedsRecipient:
        'Geben Sie an, an wen der Agent schreiben darf, zum Beispiel (to:ada@example.org).',
      otherTool: 'Lassen Sie am Anfang den Namen des Werkzeugs stehen, um das es hier geht.',
    },
  },
});
