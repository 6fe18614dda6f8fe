import type { lostEdit as french } from '../fr/lostEdit.ts';
import { translationOf } from '../dictionary.ts';

export const lostEdit = translationOf<typeof french>()({
  named: 'Your change to “{{name}}” couldn’t be saved.',
  unnamed: 'One of your changes couldn’t be saved.',
  deletedNamed: '“{{name}}” was deleted elsewhere before your change was saved.',
  deletedUnnamed: 'What you were changing was deleted elsewhere before your change was saved.',
  see: 'View',
  seeTip: 'Read what your change contained',
  hide: 'Hide',
  title: 'Change not saved',
  body: 'The content changed elsewhere in the meantime. This is what your change contained:',
  bodyDeleted: 'The content no longer exists. This is what your change contained:',
  letGo: 'Let it go',
  takeBack: 'Take it back',
  takeBackTip: 'Put your change back in place',
});
