/*
 * Supplies the Portuguese explanations for refused rule texts, typed after the French ones through
 * translationOf.
 */
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

/**
 * hostFormat and recipientFormat each show a complete example after the prefix, a bare domain name
 * in one and a full e-mail address in the other, so the examples can’t be exchanged.
 */
export default translationOf<typeof french>()({
  interrupt: {
    ruleRefusal: {
      syntax: 'Escreva o nome da ferramenta e, entre parênteses, aquilo a que se aplica a regra.',
      unescapedParenthesis:
        'Um parêntese que faz parte do texto leva uma barra invertida antes: \\( ou \\).',
      emptyPrefix: 'Escreva pelo menos uma palavra antes de «:*».',
      hostFormat: 'Escreva «domain:» e um nome de domínio, por exemplo domain:example.org.',
      recipientFormat: 'Escreva «to:» e um endereço de e-mail, por exemplo to:ada@example.org.',
      perCallTool: 'Esta ação exige sempre a sua autorização. De antemão, só a pode recusar.',
      mailNeedsRecipient:
        'Indique a quem o agente pode escrever, por exemplo (to:ada@example.org).',
      otherTool: 'Deixe no início o nome da ferramenta em causa.',
    },
  },
});
