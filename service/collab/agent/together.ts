import { SHARED_TABLE } from '#lib/bridge/wire/sharedTable.ts';
import { answersComment } from '../../area/answersComment.ts';
import type { Scenario, Step, Text, Words } from '../../area/scenario.ts';

const ADDED: Words = {
  en: `
## {{heading}}

- What we know:
- What is still open:
- Who does it, and by when:
`,
  fr: `
## {{heading}}

- Ce que nous savons :
- Ce qui reste ouvert :
- Qui s’en charge, et pour quand :
`,
  de: `
## {{heading}}

- Was wir wissen:
- Was noch offen ist:
- Wer es übernimmt, und bis wann:
`,
  it: `
## {{heading}}

- Che cosa sappiamo:
- Che cosa resta aperto:
- Chi se ne occupa, ed entro quando:
`,
  es: `
## {{heading}}

- Lo que sabemos:
- Lo que queda por decidir:
- Quién se encarga y para cuándo:
`,
  pt: `
## {{heading}}

- O que sabemos:
- O que falta decidir:
- Quem trata disso e até quando:
`,
};

/** Answers where the person asked, and says the same in the conversation. */
const tell = (words: Text, { when = [], unless = [] }: Record<string, string[]>): Step[] => [
  answersComment(words, { when: ['comment', ...when], unless }),
  { does: 'say', when, unless, words },
];

/** What an agent does that was called in a comment: it adds to the text, or looks up what stands there. */
export const together: Scenario = {
  name: 'together',
  title: 'Writes where others write at the same time',
  reads: ({ asks, said }) => ({
    artifact: SHARED_TABLE.id,
    question: asks || said.endsWith('?') ? said : '',
  }),
  steps: [
    {
      does: 'use',
      tool: 'look_up_shared_text',
      when: 'question',
      keeps: 'found',
      words: {
        en: 'Looks it up in the text',
        fr: 'Cherche dans le texte',
        de: 'Sieht im Text nach',
        it: 'Cerca nel testo',
        es: 'Lo busca en el texto',
        pt: 'Procura no texto',
      },
      with: { artifact: '{{artifact}}', question: '{{question}}' },
    },
    {
      does: 'use',
      tool: 'write_shared_text',
      unless: 'question',
      keeps: 'written',
      words: {
        en: 'Writes in the text, with the others',
        fr: 'Écrit dans le texte, avec les autres',
        de: 'Schreibt im Text, mit den anderen',
        it: 'Scrive nel testo, con gli altri',
        es: 'Escribe en el texto, con los demás',
        pt: 'Escreve no texto, com os outros',
      },
      with: { artifact: '{{artifact}}', text: ADDED },
    },
    ...tell('{{found}}', { when: ['found'] }),
    ...tell(
      {
        en: 'I’ve added “{{heading}}” at the end of the text, with three points to fill in together. To write more than that, I’d need a language model.',
        fr: 'J’ai ajouté « {{heading}} » à la fin du texte, avec trois points à compléter ensemble. Pour en écrire davantage, il me faudrait un modèle de langage.',
        de: 'Ich habe am Ende des Textes „{{heading}}“ ergänzt, mit drei Punkten zum gemeinsamen Ausfüllen. Um mehr zu schreiben, bräuchte ich ein Sprachmodell.',
        it: 'Ho aggiunto «{{heading}}» in fondo al testo, con tre punti da completare insieme. Per scrivere di più mi servirebbe un modello linguistico.',
        es: 'He añadido «{{heading}}» al final del texto, con tres puntos para completar entre todos. Para escribir más, necesitaría un modelo de lenguaje.',
        pt: 'Acrescentei «{{heading}}» no fim do texto, com três pontos para preencher em conjunto. Para escrever mais, precisaria de um modelo de linguagem.',
      },
      { when: ['written'] },
    ),
    ...tell(
      {
        en: 'I haven’t finished it: my words were taken back, or the text was closed.',
        fr: 'Je n’ai pas terminé : mes mots ont été retirés, ou le texte a été fermé.',
        de: 'Ich bin nicht fertig geworden: Meine Worte wurden zurückgenommen, oder der Text wurde geschlossen.',
        it: 'Non ho finito: le mie parole sono state ritirate, oppure il testo è stato chiuso.',
        es: 'No lo he terminado: se han retirado mis palabras o se ha cerrado el texto.',
        pt: 'Não terminei: as minhas palavras foram retiradas ou o texto foi fechado.',
      },
      { unless: ['found', 'written'] },
    ),
  ],
};
