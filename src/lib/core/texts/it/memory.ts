import type { memory as french } from '../fr/memory.ts';
import { translationOf } from '../dictionary.ts';

export const memory = translationOf<typeof french>()({
  switch: {
    title: 'Memoria degli agenti',
    label: 'Ricordarsi di te',
    onHint: 'Gli agenti ricordano ciò che conta da una conversazione all’altra.',
    offHint: 'Gli agenti non ricordano nulla di nuovo. Ciò che sanno già resta salvato.',
  },
  line: {
    offThread: 'In questa conversazione la memoria è disattivata.',
    offPerson: 'La memoria è disattivata.',
    openSettings: 'Impostazioni della memoria',
    used: '{{n:Ricordo usato|Ricordi usati}}:',
  },
});
