import type { lostEdit as french } from '../fr/lostEdit.ts';
import { translationOf } from '../dictionary.ts';

export const lostEdit = translationOf<typeof french>()({
  named: 'Não foi possível guardar a alteração a «{{name}}».',
  unnamed: 'Não foi possível guardar uma das alterações.',
  deletedNamed: '«{{name}}» foi eliminado noutro lugar antes de a alteração ser guardada.',
  deletedUnnamed:
    'O conteúdo em edição foi eliminado noutro lugar antes de a alteração ser guardada.',
  see: 'Ver',
  seeTip: 'Reler o que a alteração continha',
  hide: 'Ocultar',
  title: 'Alteração por guardar',
  body: 'Entretanto, o conteúdo mudou noutro lugar. A alteração continha isto:',
  bodyDeleted: 'O conteúdo já não existe. A alteração continha isto:',
  letGo: 'Descartar',
  takeBack: 'Recuperar',
  takeBackTip: 'Voltar a aplicar a alteração',
});
