import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Memória dos agentes',
    label: 'Guardar na memória',
    onHint: 'Os agentes lembram-se do que importa de uma conversa para a outra.',
    offHint: 'Os agentes não memorizam nada de novo. O que já sabem continua guardado.',
  },
  line: {
    offThread: 'A memória está desativada nesta conversa.',
    offPerson: 'A memória está desativada.',
    openSettings: 'Definições da memória',
    used: '{{n:Memória usada|Memórias usadas}}:',
  },
});
