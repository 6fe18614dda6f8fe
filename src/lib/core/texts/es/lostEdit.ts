import type { lostEdit as french } from '../fr/lostEdit.ts';
import { translationOf } from '../dictionary.ts';

export const lostEdit = translationOf<typeof french>()({
  named: 'No se ha podido guardar tu cambio en «{{name}}».',
  unnamed: 'No se ha podido guardar uno de tus cambios.',
  deletedNamed: '«{{name}}» se eliminó en otro lugar antes de que se guardara tu cambio.',
  deletedUnnamed:
    'Lo que estabas cambiando se eliminó en otro lugar antes de que se guardara tu cambio.',
  see: 'Ver',
  seeTip: 'Releer lo que contenía tu cambio',
  hide: 'Ocultar',
  title: 'Cambio sin guardar',
  body: 'Mientras tanto, el contenido cambió en otro lugar. Esto es lo que contenía tu cambio:',
  bodyDeleted: 'El contenido ya no existe. Esto es lo que contenía tu cambio:',
  letGo: 'Descartar',
  takeBack: 'Recuperar',
  takeBackTip: 'Volver a aplicar tu cambio',
});
