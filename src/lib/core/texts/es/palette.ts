import type { palette as french } from '../fr/palette.ts';
import { translationOf } from '../dictionary.ts';

export const palette = translationOf<typeof french>()({
  title: 'Buscar en todo',
  placeholder: 'Una conversación, una página, una acción…',
  hint: 'Escribe unas letras.',
  nothing: 'Sin resultados',
  conversation: 'Conversación',
  groups: {
    act: 'Acciones',
    patient: 'Pacientes',
    tariff: 'Posiciones tarifarias',
    artifact: 'Documentos',
    go: 'Ir a',
  },
});
