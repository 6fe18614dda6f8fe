import type { Values, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

const right = (text: Words, feedback: Words): Values => ({ text, correct: true, feedback });
const wrong = (text: Words, feedback: Words): Values => ({ text, correct: false, feedback });

const QUESTIONS: readonly Values[] = [
  {
    id: 'disagree',
    question: words(
      'Deux sources se contredisent. Que faites-vous ?',
      'Two sources disagree. What do you do?',
      'Zwei Quellen widersprechen sich. Was tun Sie?',
      'Due fonti si contraddicono. Che cosa fai?',
      'Dos fuentes se contradicen. ¿Qué haces?',
      'Duas fontes contradizem-se. O que fazer?',
    ),
    options: [
      wrong(
        words(
          'Je prends celle que j’ai trouvée en premier.',
          'I take the one that I found first.',
          'Ich nehme die, die ich zuerst gefunden habe.',
          'Prendo quella che ho trovato per prima.',
          'Me quedo con la que encontré primero.',
          'Ficar com a que se encontrou primeiro.',
        ),
        words(
          'La première place ne dit pas qui a raison.',
          'The first place doesn’t tell who is right.',
          'Der erste Platz sagt nicht, wer recht hat.',
          'Il primo posto non dice chi ha ragione.',
          'El primer puesto no dice quién tiene razón.',
          'O primeiro lugar não diz quem tem razão.',
        ),
      ),
      wrong(
        words(
          'Je prends le milieu entre les deux.',
          'I take the middle of both.',
          'Ich nehme die Mitte von beiden.',
          'Prendo la via di mezzo.',
          'Tomo el punto medio de las dos.',
          'Escolher o meio-termo entre as duas.',
        ),
        words(
          'Entre une erreur et un fait, le milieu est encore une erreur.',
          'Between an error and a fact, the middle is an error still.',
          'Zwischen einem Irrtum und einer Tatsache ist auch die Mitte ein Irrtum.',
          'Tra un errore e un fatto, anche la via di mezzo è un errore.',
          'Entre un error y un hecho, el punto medio sigue siendo un error.',
          'Entre um erro e um facto, o meio-termo continua a ser um erro.',
        ),
      ),
      right(
        words(
          'Je regarde d’où chacune tient ce qu’elle dit.',
          'I look where each of them has it from.',
          'Ich sehe nach, woher jede es hat.',
          'Guardo da dove ciascuna l’ha preso.',
          'Miro de dónde lo ha sacado cada una.',
          'Ver onde cada uma foi buscar o que diz.',
        ),
        words(
          'Souvent, l’une des deux n’a fait que copier une troisième.',
          'Often one of them has only copied a third.',
          'Oft hat eine der beiden nur von einer dritten abgeschrieben.',
          'Spesso una delle due ha solo copiato da una terza.',
          'A menudo una de las dos solo ha copiado a una tercera.',
          'Muitas vezes, uma delas só copiou uma terceira.',
        ),
      ),
    ],
  },
  {
    id: 'understood',
    question: words(
      'Comment remarque-t-on que l’on a compris ?',
      'How do you notice that you’ve understood something?',
      'Woran merkt man, dass man etwas verstanden hat?',
      'Come ci si accorge di aver capito?',
      '¿Cómo se nota que se ha entendido algo?',
      'Como se nota que se percebeu algo?',
    ),
    options: [
      right(
        words(
          'On peut l’expliquer à quelqu’un sans regarder le texte.',
          'You can explain it to somebody without looking at the text.',
          'Man kann es jemandem erklären, ohne in den Text zu schauen.',
          'Si riesce a spiegarlo a qualcuno senza guardare il testo.',
          'Se puede explicar a alguien sin mirar el texto.',
          'Consegue-se explicar a alguém sem olhar para o texto.',
        ),
        words(
          'Et l’on remarque aussitôt ce qui manque encore.',
          'And you notice at once what is still missing.',
          'Und man merkt sofort, was noch fehlt.',
          'E ci si accorge subito di quello che manca ancora.',
          'Y se nota enseguida lo que todavía falta.',
          'E nota-se logo o que ainda falta.',
        ),
      ),
      wrong(
        words(
          'Le texte paraît facile.',
          'The text seems easy.',
          'Der Text kommt einem leicht vor.',
          'Il testo sembra facile.',
          'El texto parece fácil.',
          'O texto parece fácil.',
        ),
        words(
          'C’est le texte que l’on connaît alors, pas encore la chose.',
          'Then it’s the text that you know, not yet the thing.',
          'Dann kennt man den Text, aber noch nicht die Sache.',
          'Allora si conosce il testo, non ancora la cosa.',
          'Entonces se conoce el texto, todavía no la cosa.',
          'Então conhece-se o texto, ainda não a coisa.',
        ),
      ),
    ],
  },
  {
    id: 'remember',
    question: words(
      'Qu’est-ce qui aide à savoir encore un texte dans une semaine ?',
      'What helps you to still know a text in a week?',
      'Was hilft, einen Text in einer Woche noch zu wissen?',
      'Che cosa aiuta a sapere ancora un testo tra una settimana?',
      '¿Qué ayuda a saber todavía un texto dentro de una semana?',
      'O que ajuda a saber ainda um texto daqui a uma semana?',
    ),
    options: [
      wrong(
        words(
          'Le relire',
          'Reading it again',
          'Ihn nochmals lesen',
          'Rileggerlo',
          'Releerlo',
          'Relê-lo',
        ),
        words(
          'Cela n’aide que pour peu de temps.',
          'That helps for a short time only.',
          'Das hilft nur für kurze Zeit.',
          'Aiuta solo per poco tempo.',
          'Eso ayuda solo por poco tiempo.',
          'Isso só ajuda por pouco tempo.',
        ),
      ),
      right(
        words(
          'Écrire de mémoire ce qu’il dit',
          'Writing down from memory what it says',
          'Aus dem Kopf aufschreiben, was darin steht',
          'Scrivere a memoria quello che dice',
          'Escribir de memoria lo que dice',
          'Escrever de memória o que ele diz',
        ),
        words(
          'Ce que l’on va chercher dans sa mémoire y reste plus longtemps.',
          'What you fetch from memory stays there longer.',
          'Was man aus dem Gedächtnis holt, bleibt länger dort.',
          'Quello che si va a prendere nella memoria ci resta più a lungo.',
          'Lo que se saca de la memoria se queda más tiempo en ella.',
          'O que se vai buscar à memória fica lá mais tempo.',
        ),
      ),
      wrong(
        words(
          'Souligner l’important',
          'Marking what is important',
          'Wichtiges anstreichen',
          'Sottolineare le cose importanti',
          'Subrayar lo importante',
          'Sublinhar o que é importante',
        ),
        words(
          'La main travaille alors plus que la tête.',
          'Then the hand works more than the head.',
          'Dann arbeitet die Hand mehr als der Kopf.',
          'Così lavora più la mano della testa.',
          'Así trabaja más la mano que la cabeza.',
          'Assim, a mão trabalha mais do que a cabeça.',
        ),
      ),
    ],
  },
];

/** By this name the second sitting finds the result of the first. */
const OBJECTIVE = 'solid-answers';

export const QUIZ_BEFORE: Values = {
  type: 'quiz',
  props: {
    role: 'pretest',
    objectiveId: OBJECTIVE,
    maxAttempts: 1,
    title: words(
      'Un premier essai',
      'A first try',
      'Ein erster Versuch',
      'Una prima prova',
      'Un primer intento',
      'Uma primeira tentativa',
    ),
    instruction: words(
      'Trois questions que vous retrouverez à la fin. Devinez sans crainte.',
      'Three questions that you’ll meet again at the end. Feel free to guess.',
      'Drei Fragen, die am Ende wiederkommen. Raten Sie ruhig.',
      'Tre domande che ritroverai alla fine. Tira pure a indovinare.',
      'Tres preguntas que volverás a ver al final. Adivina sin miedo.',
      'Três perguntas que voltam no fim. Pode-se adivinhar à vontade.',
    ),
    questions: QUESTIONS,
  },
};

/** They weigh so much that nobody fails the lesson by what they did not know before it. */
const POINTS_AFTER = 5;

export const QUIZ_AFTER: Values = {
  type: 'quiz',
  variant: 'review_at_end',
  props: {
    role: 'posttest',
    objectiveId: OBJECTIVE,
    title: words(
      'Les mêmes questions',
      'The same questions',
      'Dieselben Fragen',
      'Le stesse domande',
      'Las mismas preguntas',
      'As mesmas perguntas',
    ),
    questions: QUESTIONS.map((question) => ({ ...question, points: POINTS_AFTER })),
    feedbackPass: words(
      'Reprenez maintenant vos trois phrases du début : lesquelles tiennent ?',
      'Now take your three sentences from the beginning: which of them hold?',
      'Nehmen Sie nun Ihre drei Sätze vom Anfang: Welche stimmen?',
      'Ora riprendi le tue tre frasi dell’inizio: quali reggono?',
      'Vuelve ahora a tus tres frases del principio: ¿cuáles se sostienen?',
      'É altura de voltar às três frases do início: quais se confirmam?',
    ),
    feedbackFail: words(
      'Regardez ce qui est dit à côté des réponses, puis essayez encore.',
      'Look at what is said beside the answers, then try again.',
      'Sehen Sie sich an, was bei den Antworten steht, und versuchen Sie es noch einmal.',
      'Guarda che cosa c’è scritto accanto alle risposte, poi riprova.',
      'Mira lo que se dice junto a las respuestas e inténtalo de nuevo.',
      'Vale a pena ver o que está escrito ao lado das respostas e tentar de novo.',
    ),
  },
};
