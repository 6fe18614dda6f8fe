/*
 * Supplies the Spanish explanations for a rule that is written wrongly or may not be set as asked,
 * keyed like the French ones.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * Two refusals aren’t about spelling. perCallTool is for an action that can be refused in advance
 * but not allowed, and mailNeedsRecipient asks for a recipient in parentheses.
 */
export default translationOf<typeof french>()({
  interrupt: {
    ruleRefusal: {
      syntax: 'Escribe el nombre de la herramienta y, entre paréntesis, a qué se aplica la regla.',
      unescapedParenthesis:
        'Un paréntesis que forma parte del texto lleva una barra invertida delante: \\( o \\).',
      emptyPrefix: 'Escribe al menos una palabra antes de «:*».',
      hostFormat: 'Escribe «domain:» y un nombre de dominio, por ejemplo domain:example.org.',
      recipientFormat: 'Escribe «to:» y una dirección de correo, por ejemplo to:ada@example.org.',
      perCallTool:
        'Esta acción necesita tu aprobación cada vez. De antemano solo puedes rechazarla.',
      mailNeedsRecipient:
        'Indica a quién puede escribir el agente, por ejemplo (to:ada@example.org).',
      otherTool: 'Deja al principio el nombre de la herramienta de la que se trata aquí.',
    },
  },
});
