import type { palette as french } from '../fr/palette.ts';
import { translationOf } from '../dictionary.ts';

export const palette = translationOf<typeof french>()({
  title: 'Pesquisar em tudo',
  placeholder: 'Uma conversa, uma página, uma ação…',
  hint: 'Escreva algumas letras.',
  nothing: 'Sem resultados',
  conversation: 'Conversa',
  groups: {
    act: 'Ações',
    patient: 'Pacientes',
    tariff: 'Posições tarifárias',
    artifact: 'Documentos',
    go: 'Ir para',
  },
});
