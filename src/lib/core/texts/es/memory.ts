import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Memoria de los agentes',
    label: 'Acordarse de ti',
    onHint: 'Los agentes recuerdan lo importante de una conversación a otra.',
    offHint: 'Los agentes no recuerdan nada nuevo. Lo que ya saben sigue guardado.',
  },
  line: {
    offThread: 'La memoria está desactivada en esta conversación.',
    offPerson: 'La memoria está desactivada.',
    openSettings: 'Ajustes de la memoria',
    used: '{{n:Recuerdo usado|Recuerdos usados}}:',
  },
});
