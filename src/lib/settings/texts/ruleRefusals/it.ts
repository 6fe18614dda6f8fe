/*
 * Supplies the Italian explanations for refused rule texts, under the same interrupt.ruleRefusal
 * keys as the French ones.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * Each text gives the remedy, not just the mistake: emptyPrefix asks for a word before “:*”, so
 * “:*” alone is refused while one word followed by it meets the request.
 */
export default translationOf<typeof french>()({
  interrupt: {
    ruleRefusal: {
      syntax: 'Scrivi il nome dello strumento e, tra parentesi, a che cosa si applica la regola.',
      unescapedParenthesis:
        'Una parentesi che fa parte del testo vuole una barra rovesciata davanti: \\( o \\).',
      emptyPrefix: 'Scrivi almeno una parola prima di «:*».',
      hostFormat: 'Scrivi «domain:» e poi un nome di dominio, per esempio domain:example.org.',
      recipientFormat: 'Scrivi «to:» e poi un indirizzo e-mail, per esempio to:ada@example.org.',
      perCallTool:
        'Questa azione richiede ogni volta il tuo consenso. In anticipo puoi solo rifiutarla.',
      mailNeedsRecipient: 'Indica a chi l’agente può scrivere, per esempio (to:ada@example.org).',
      otherTool: 'Lascia all’inizio il nome dello strumento di cui si parla qui.',
    },
  },
});
