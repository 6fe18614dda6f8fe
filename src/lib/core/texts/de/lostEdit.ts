import type { lostEdit as french } from '../fr/lostEdit.ts';
import { translationOf } from '../dictionary.ts';

export const lostEdit = translationOf<typeof french>()({
  named: 'Ihre Änderung an «{{name}}» konnte nicht gespeichert werden.',
  unnamed: 'Eine Ihrer Änderungen konnte nicht gespeichert werden.',
  deletedNamed: '«{{name}}» wurde anderswo gelöscht, bevor Ihre Änderung gespeichert war.',
  deletedUnnamed:
    'Was Sie gerade änderten, wurde anderswo gelöscht, bevor Ihre Änderung gespeichert war.',
  see: 'Ansehen',
  seeTip: 'Nachlesen, was Ihre Änderung enthielt',
  hide: 'Ausblenden',
  title: 'Änderung nicht gespeichert',
  body: 'Der Inhalt wurde inzwischen anderswo geändert. Das enthielt Ihre Änderung:',
  bodyDeleted: 'Den Inhalt gibt es nicht mehr. Das enthielt Ihre Änderung:',
  letGo: 'Verwerfen',
  takeBack: 'Zurückholen',
  takeBackTip: 'Ihre Änderung wieder einsetzen',
});
