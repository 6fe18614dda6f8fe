import type { lostEdit as french } from '../fr/lostEdit.ts';
import { translationOf } from '../dictionary.ts';

export const lostEdit = translationOf<typeof french>()({
  named: 'La tua modifica a «{{name}}» non è stata salvata.',
  unnamed: 'Una delle tue modifiche non è stata salvata.',
  deletedNamed: '«{{name}}» è stato eliminato altrove prima che la tua modifica fosse salvata.',
  deletedUnnamed:
    'Quello che stavi modificando è stato eliminato altrove prima che la tua modifica fosse salvata.',
  see: 'Vedi',
  seeTip: 'Rileggi che cosa conteneva la tua modifica',
  hide: 'Nascondi',
  title: 'Modifica non salvata',
  body: 'Nel frattempo il contenuto è cambiato altrove. Ecco che cosa conteneva la tua modifica:',
  bodyDeleted: 'Il contenuto non esiste più. Ecco che cosa conteneva la tua modifica:',
  letGo: 'Lascia perdere',
  takeBack: 'Riprendi',
  takeBackTip: 'Rimetti al suo posto la tua modifica',
});
