import type { NextCall, Scenario, Step } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { cardsSkill as skill } from '../agent/cardsSkill.ts';
import { asksForCardAgain, asksForCards, asksForNewerCards, pastedIn } from './asksForCards.ts';

const makesCards = words(
  'Fait des cartes de révision',
  'Makes revision cards',
  'Macht Lernkarten',
  'Prepara carte di ripasso',
  'Prepara tarjetas de repaso',
  'Prepara cartões de revisão',
);

const ofFiles: NextCall = ({ attached, made }) =>
  made > 0 ? undefined : { asked: '{{asked}}', pasted: '{{pasted}}', files: attached };

const makes: readonly Step[] = [
  {
    does: 'use',
    tool: 'cards_of_text',
    when: 'artifact',
    unless: 'attached',
    keeps: 'deck',
    words: makesCards,
    with: { asked: '{{asked}}', pasted: '', artifact: '{{artifact}}' },
  },
  {
    does: 'use',
    tool: 'cards_of_text',
    unless: 'deck',
    keeps: 'deck',
    words: makesCards,
    with: ofFiles,
  },
];

/** Makes cards of a text, of a file, or of what the files of a project say. */
export const cardsOfText: Scenario = {
  name: 'cardsOfText',
  title: 'Makes revision cards of a text or a file',
  skill,
  suits: asksForCards,
  reads: (request) => ({ asked: request.text, pasted: pastedIn(request) }),
  steps: [
    {
      does: 'think',
      words: words(
        'Je cherche dans le texte les phrases qui disent quelque chose à elles seules, et j’en retire le mot qui compte.',
        'I look in the text for sentences that say something by themselves, and take out the word that matters.',
        'Ich suche im Text Sätze, die für sich allein etwas sagen, und nehme das Wort heraus, auf das es ankommt.',
        'Cerco nel testo le frasi che dicono qualcosa da sole, e ne tolgo la parola che conta.',
        'Busco en el texto las frases que dicen algo por sí solas, y les quito la palabra que importa.',
        'Procuro no texto as frases que dizem algo por si só, e tiro-lhes a palavra que conta.',
      ),
    },
    ...makes,
    {
      does: 'say',
      when: 'deck',
      words: words(
        'Vos cartes sont prêtes : {{deck}}. Elles reprennent les phrases du texte. Pour des questions plus libres, il me faudrait un modèle de langage.',
        'Your cards are ready: {{deck}}. They use the sentences of the text. For questions of my own I’d need a language model.',
        'Ihre Karten sind bereit: {{deck}}. Sie bestehen aus Sätzen des Textes. Für eigene Fragen bräuchte ich ein Sprachmodell.',
        'Le tue carte sono pronte: {{deck}}. Riprendono le frasi del testo. Per domande più libere mi servirebbe un modello linguistico.',
        'Tus tarjetas están listas: {{deck}}. Toman las frases del texto. Para preguntas más libres necesitaría un modelo de lenguaje.',
        'Os cartões estão prontos: {{deck}}. Usam as frases do texto. Para perguntas mais livres, precisaria de um modelo de linguagem.',
      ),
    },
    {
      does: 'say',
      unless: 'deck',
      words: words(
        'Je n’ai pas trouvé de texte dont faire des cartes. Collez-en un après deux points, ou joignez un fichier.',
        'I found no text to make cards of. Paste one after a colon, or attach a file.',
        'Ich habe keinen Text gefunden, aus dem Karten werden könnten. Fügen Sie einen nach einem Doppelpunkt ein, oder hängen Sie eine Datei an.',
        'Non ho trovato un testo da cui ricavare carte. Incollane uno dopo i due punti, o allega un file.',
        'No he encontrado un texto del que sacar tarjetas. Pega uno después de dos puntos, o adjunta un archivo.',
        'Não encontrei um texto para fazer cartões. Pode colar um depois de dois pontos, ou anexar um ficheiro.',
      ),
    },
  ],
};

/** Asks in another way what one card asks. */
export const cardAgain: Scenario = {
  name: 'cardAgain',
  title: 'Makes one revision card again',
  skill,
  suits: asksForCardAgain,
  reads: ({ text }) => ({ asked: text }),
  steps: [
    {
      does: 'use',
      tool: 'card_again',
      keeps: 'card',
      words: words(
        'Refait la carte',
        'Makes the card again',
        'Macht die Karte neu',
        'Rifà la carta',
        'Rehace la tarjeta',
        'Refaz o cartão',
      ),
      with: { asked: '{{asked}}' },
    },
    {
      does: 'say',
      when: 'card',
      words: words(
        'La carte demande maintenant : {{card}}\n\nCe que vous en avez déjà appris est conservé.',
        'The card now asks: {{card}}\n\nWhat you have learnt of it is kept.',
        'Die Karte fragt jetzt: {{card}}\n\nWas Sie davon schon gelernt haben, bleibt erhalten.',
        'La carta ora chiede: {{card}}\n\nQuello che ne hai già imparato resta.',
        'La tarjeta pregunta ahora: {{card}}\n\nLo que ya has aprendido de ella se conserva.',
        'O cartão pergunta agora: {{card}}\n\nO que já foi aprendido mantém-se.',
      ),
    },
    {
      does: 'say',
      unless: 'card',
      words: words(
        'Je n’ai pas trouvé d’autre façon de poser cette question. Il me faudrait pour cela un modèle de langage. Vous pouvez corriger la carte vous-même sur la page de son jeu de cartes.',
        'I found no other way to ask this. For that I’d need a language model. You can change the card yourself on the page of its deck.',
        'Ich habe keine andere Art gefunden, das zu fragen. Dafür bräuchte ich ein Sprachmodell. Sie können die Karte auf der Seite ihres Stapels selbst ändern.',
        'Non ho trovato un altro modo di chiederlo. Mi servirebbe un modello linguistico. Puoi cambiare la carta da te, nella pagina del suo mazzo.',
        'No he encontrado otra forma de preguntarlo. Para eso necesitaría un modelo de lenguaje. Puedes cambiar la tarjeta en la página de su mazo.',
        'Não encontrei outra forma de perguntar isto. Precisaria de um modelo de linguagem. O cartão pode ser alterado na página do seu baralho.',
      ),
    },
  ],
};

const comparesCards = words(
  'Compare les cartes avec le fichier',
  'Compares the cards with the file',
  'Vergleicht die Karten mit der Datei',
  'Confronta le carte con il file',
  'Compara las tarjetas con el archivo',
  'Compara os cartões com o ficheiro',
);

const renewFrom: NextCall = ({ attached, made }) =>
  made > 0 ? undefined : { asked: '{{asked}}', files: attached };

/** Compares a deck with a newer file, and changes what no longer holds. */
export const newerCards: Scenario = {
  name: 'newerCards',
  title: 'Brings revision cards up to date with a newer file',
  skill,
  suits: asksForNewerCards,
  reads: ({ text }) => ({ asked: text }),
  steps: [
    {
      does: 'use',
      tool: 'cards_renew',
      when: 'artifact',
      unless: 'attached',
      keeps: 'changes',
      words: comparesCards,
      with: { asked: '{{asked}}', artifact: '{{artifact}}' },
    },
    {
      does: 'use',
      tool: 'cards_renew',
      unless: 'changes',
      keeps: 'changes',
      words: comparesCards,
      with: renewFrom,
    },
    {
      does: 'say',
      when: 'changes',
      words: words(
        'Les cartes suivent maintenant le nouveau fichier : {{changes}}',
        'The cards now follow the newer file: {{changes}}',
        'Die Karten folgen jetzt der neueren Datei: {{changes}}',
        'Le carte seguono ora il nuovo file: {{changes}}',
        'Las tarjetas siguen ahora el archivo nuevo: {{changes}}',
        'Os cartões seguem agora o ficheiro mais recente: {{changes}}',
      ),
    },
    {
      does: 'say',
      unless: 'changes',
      words: words(
        'Je n’ai trouvé ni le jeu de cartes ni un fichier lisible. Joignez le nouveau fichier et nommez le jeu de cartes.',
        'I found no such deck, or no file that I can read. Attach the newer file, and name the deck.',
        'Ich habe den Stapel oder eine lesbare Datei nicht gefunden. Hängen Sie die neuere Datei an, und nennen Sie den Stapel.',
        'Non ho trovato il mazzo, o un file leggibile. Allega il nuovo file e indica il mazzo.',
        'No he encontrado el mazo, o un archivo legible. Adjunta el archivo nuevo y nombra el mazo.',
        'Não encontrei o baralho, ou um ficheiro legível. Com o novo ficheiro em anexo e o nome do baralho, posso fazê-lo.',
      ),
    },
  ],
};
