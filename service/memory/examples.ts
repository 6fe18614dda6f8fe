import type { Scenario } from '../area/scenario.ts';
import { asksToRemember, saidForGood } from './saidForGood.ts';

/** "What do you know about me?", in plain letters. */
const WHAT_IS_KNOWN = new RegExp(
  `^(${[
    'what do you (know|remember) (about|of) me',
    "(que|qu'est-ce que) (tu )?(sais|savez|te souviens|vous souvenez)(-tu|-vous| vous)? (de|sur) moi",
    '(tu sais|vous savez) quoi (de|sur) moi',
    'was (weisst|weißt|wissen) (du|sie) (uber mich|von mir)',
    '(che )?cosa (sai|ricordi) (di|su) (di )?me',
    'que (sabes|sabe|recuerdas|recuerda) (de|sobre) mi',
    '(o )?que (sabes|sabe|te lembras|se lembra) (de|sobre) mim',
  ].join('|')})`,
  'u',
);

/** Tells what agents remember of the person, with links to each. */
const whatIsKnown: Scenario = {
  name: 'whatIsKnown',
  title: 'Tells what it remembers of the person',
  suits: ({ plain }) => WHAT_IS_KNOWN.test(plain),
  aside: true,
  clear: true,
  steps: [
    {
      does: 'use',
      tool: 'recount_memories',
      keeps: 'known',
      words: {
        en: 'Looks up what it remembers of you',
        fr: 'Cherche ce qu’il a retenu de vous',
        de: 'Sieht nach, was von Ihnen gemerkt ist',
        it: 'Cerca che cosa ricorda di te',
        es: 'Mira qué recuerda de ti',
        pt: 'Vê o que ficou na memória',
      },
    },
    {
      does: 'say',
      when: 'known',
      words: {
        en: 'This is what I remember of you. Open a line to correct it or to have it forgotten:\n\n{{known}}',
        fr: 'Voici ce que j’ai retenu de vous. Ouvrez une ligne pour la corriger ou la faire oublier :\n\n{{known}}',
        de: 'Das habe ich mir von Ihnen gemerkt. Öffnen Sie eine Zeile, um sie zu berichtigen oder vergessen zu lassen:\n\n{{known}}',
        it: 'Ecco che cosa ricordo di te. Apri una riga per correggerla o farla dimenticare:\n\n{{known}}',
        es: 'Esto es lo que recuerdo de ti. Abre una línea para corregirla o hacer que se olvide:\n\n{{known}}',
        pt: 'Isto é o que tenho na memória. Cada linha abre para corrigir ou esquecer:\n\n{{known}}',
      },
    },
    {
      does: 'say',
      unless: 'known',
      words: {
        en: 'I remember nothing of you here. Tell me, for instance, “Remember that my class has 22 pupils”.',
        fr: 'Je n’ai rien retenu de vous ici. Dites-moi par exemple : « Retiens que ma classe a 22 élèves ».',
        de: 'Hier habe ich mir nichts von Ihnen gemerkt. Sagen Sie mir zum Beispiel: «Merk dir: Meine Klasse hat 22 Kinder».',
        it: 'Qui non ricordo nulla di te. Dimmi per esempio: «Ricorda che la mia classe ha 22 alunni».',
        es: 'Aquí no recuerdo nada de ti. Dime, por ejemplo: «Recuerda que mi clase tiene 22 alumnos».',
        pt: 'Aqui não tenho nada na memória. Um exemplo: «Lembra-te de que a minha turma tem 22 alunos».',
      },
    },
  ],
};

const remember: Scenario = {
  name: 'remember',
  title: 'Remembers what it is told',
  suits: ({ said, files }) => files.length === 0 && asksToRemember(said) && isAllForGood(said),
  clear: true,
  reads: ({ said }) => ({ said }),
  aside: true,
  steps: [
    {
      does: 'use',
      tool: 'note_for_person',
      keeps: 'kept',
      with: { words: '{{said}}' },
      words: {
        en: 'Remembers it',
        fr: 'Le retient',
        de: 'Merkt es sich',
        it: 'Lo tiene a mente',
        es: 'Lo recuerda',
        pt: 'Guarda na memória',
      },
    },
    {
      does: 'say',
      when: 'kept',
      words: {
        en: 'I’ll keep it in mind, also in other conversations:\n\n{{kept}}',
        fr: 'Je le retiens, aussi pour d’autres conversations :\n\n{{kept}}',
        de: 'Das merke ich mir, auch für andere Gespräche:\n\n{{kept}}',
        it: 'Lo tengo a mente, anche per altre conversazioni:\n\n{{kept}}',
        es: 'Lo tendré en cuenta, también en otras conversaciones:\n\n{{kept}}',
        pt: 'Fica na memória, também para outras conversas:\n\n{{kept}}',
      },
    },
    {
      does: 'say',
      unless: 'kept',
      words: {
        en: 'Memory is switched off here, so I keep nothing of it.',
        fr: 'La mémoire est désactivée ici : je n’en garde rien.',
        de: 'Das Gedächtnis ist hier ausgeschaltet, darum behalte ich nichts davon.',
        it: 'Qui la memoria è disattivata, quindi non ne conservo nulla.',
        es: 'La memoria está desactivada aquí, así que no guardo nada.',
        pt: 'A memória está desligada aqui, por isso nada fica guardado.',
      },
    },
  ],
};

/** Every sentence is to be remembered: there is nothing else to do. */
function isAllForGood(said: string): boolean {
  const noted = saidForGood(said);
  const kept = noted.map(({ evidence }) => evidence ?? '').join('').length;
  return noted.length > 0 && kept >= said.replace(/\s+/g, '').length * 0.8;
}

/** The same for whoever only says how it is, which may also answer what was done before. */
const hear: Scenario = {
  name: 'hear',
  title: 'Remembers what the person says of themselves',
  suits: ({ said, files }) => files.length === 0 && isAllForGood(said),
  reads: ({ said }) => ({ said }),
  aside: true,
  steps: remember.steps,
};

export const memoryExamples: readonly Scenario[] = [whatIsKnown, remember, hear];
