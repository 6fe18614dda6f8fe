import type { Scenario } from '../../area/scenario.ts';

/** "What can you do?", "Who are you?", "Help", in plain letters. */
const WHAT_IT_IS = new RegExp(
  `^(${[
    "(what can|what do|how can) (you|i) (do|ask|help)|who are you|what are you|what's your name|are you (a|an) |help[.!?]*$",
    "qui (es-tu|etes-vous)|(que|qu'est-ce que)( puis-je| peux-tu| pouvez-vous| je peux| tu peux| vous pouvez)|(tu|vous) (es|etes) qui|aide[.!?]*$",
    'was (kannst|konnen|machst|machen|kann) (du|sie|ich)|wer (bist|sind) (du|sie)|hilfe[.!?]*$',
    '(che )?cosa (puoi|sai|posso) (fare|chiedere)|chi sei|aiuto[.!?]*$',
    'que (puedes|sabes|puedo) (hacer|pedir)|quien eres|ayuda[.!?]*$',
    '(o )?que (podes|pode|sabes|sabe|posso) (fazer|pedir)|quem (es|e) (tu|voce)|ajuda[.!?]*$',
  ].join('|')})`,
);

/** Greets, says what it is and what it can do. */
export const greeting: Scenario = {
  name: 'greeting',
  title: 'Greets, and says what it can do',
  suits: ({ courtesy, plain, asks, orders }) =>
    (courtesy === 'greeting' && !(asks || orders || plain.endsWith('?'))) || WHAT_IT_IS.test(plain),
  aside: true,
  steps: [
    {
      does: 'say',
      words: {
        fr: `Bonjour ! Aucun modèle de langage n’est encore connecté : je m’en tiens donc à des exemples écrits d’avance. Voici ce que je sais faire dès maintenant :

{{requests}}

Pour parler de tout le reste, démarrez Dovrane avec l’adresse d’un modèle : \`npm start -- --llm ADRESSE\`.`,
        en: `Hello! No language model is connected yet, so I follow written examples. This is what I can do right away:

{{requests}}

To talk about everything else, start Dovrane with the address of a model: \`npm start -- --llm ADDRESS\`.`,
        de: `Guten Tag! Noch ist kein Sprachmodell verbunden, darum folge ich geschriebenen Beispielen. Das kann ich sofort:

{{requests}}

Um über alles andere zu sprechen, starten Sie Dovrane mit der Adresse eines Modells: \`npm start -- --llm ADRESSE\`.`,
        it: `Ciao! Non è ancora collegato nessun modello linguistico, quindi seguo esempi già scritti. Ecco che cosa so fare subito:

{{requests}}

Per parlare di tutto il resto, avvia Dovrane con l’indirizzo di un modello: \`npm start -- --llm INDIRIZZO\`.`,
        es: `¡Hola! Todavía no hay ningún modelo de lenguaje conectado, así que sigo ejemplos ya escritos. Esto es lo que puedo hacer ahora mismo:

{{requests}}

Para hablar de todo lo demás, inicia Dovrane con la dirección de un modelo: \`npm start -- --llm DIRECCIÓN\`.`,
        pt: `Olá! Ainda não há nenhum modelo de linguagem ligado, por isso sigo exemplos já escritos. Isto é o que posso fazer desde já:

{{requests}}

Para falar de tudo o resto, basta iniciar o Dovrane com o endereço de um modelo: \`npm start -- --llm ENDEREÇO\`.`,
      },
    },
  ],
};
