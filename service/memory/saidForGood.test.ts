import { expect, test } from 'vitest';
import { saidForGood } from './saidForGood.ts';

test.each([
  ['My class has 22 pupils.', 'my-class'],
  ['Remember that we meet on Mondays', 'we-meet-on-mondays'],
  ['Retiens que ma classe a 22 élèves', 'ma-classe'],
  ['Merk dir: Meine Klasse hat 22 Kinder', 'meine-klasse'],
  ['Vergiss nicht, dass ich Vegetarierin bin', 'vergiss-nicht-dass-ich-vegetarierin-bin'],
  ['Ricorda che la mia classe ha 22 alunni', 'la-mia-classe'],
  ['Recuerda que mi clase tiene 22 alumnos', 'mi-clase'],
  ['Lembra-te de que a minha turma tem 22 alunos', 'a-minha-turma'],
  ['J’enseigne la physique', 'j-enseigne-la-physique'],
  ['My class has 3 pupils with glasses', 'my-class-has-3-pupils-with-glasses'],
  ['I am tired', undefined],
  ['My class has a test today', undefined],
  ['Do you remember that letter?', undefined],
])('of “%s”, %s is remembered', (said, name) => {
  expect(saidForGood(said)[0]?.name).toBe(name);
});
