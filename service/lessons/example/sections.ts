import type { Values, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { QUIZ_AFTER, QUIZ_BEFORE } from './quiz.ts';
import { WHAT_STAYS } from './whatStays.ts';

export const PATH_FILE = 'path.svg';
export const BARS_FILE = 'bars.svg';

export interface ExampleSection {
  title: Words;
  blocks: readonly Values[];
}

const picture = (value: string, alt: Words) => ({ mode: 'asset', value, alt });
const right = (text: Words): Values => ({ text, correct: true });
const wrong = (text: Words): Values => ({ text, correct: false });

/** A lesson that suits any subject: it teaches how to get to the bottom of one. */
export const SECTIONS: readonly ExampleSection[] = [
  {
    title: words(
      'Ce que vous savez déjà',
      'What you know already',
      'Was Sie schon wissen',
      'Quello che sai già',
      'Lo que ya sabes',
      'O que já se sabe',
    ),
    blocks: [
      {
        type: 'paragraph',
        variant: 'lead',
        props: {
          text: words(
            'Il s’agit de « {{about}} ». Dans dix minutes, vous saurez comment arriver à une réponse solide, et à qui vous fier.',
            'This is about “{{about}}”. In ten minutes you’ll know how to get to an answer that holds, and whom you can believe.',
            'Es geht um «{{about}}». In zehn Minuten wissen Sie, wie man zu einer Antwort kommt, die hält, und wem man glauben kann.',
            'Si parla di «{{about}}». Tra dieci minuti saprai come arrivare a una risposta che regge, e di chi fidarti.',
            'Se trata de «{{about}}». En diez minutos sabrás cómo llegar a una respuesta sólida, y en quién confiar.',
            'Trata-se de «{{about}}». Dentro de dez minutos fica claro como chegar a uma resposta sólida, e em quem confiar.',
          ),
        },
      },
      {
        type: 'image',
        props: {
          image: picture(
            PATH_FILE,
            words(
              'Un chemin qui monte par quatre étapes : question, sources, comparaison, réponse',
              'A path that rises over four stations: question, sources, comparison, answer',
              'Ein Weg, der über vier Stationen ansteigt: Frage, Quellen, Vergleich, Antwort',
              'Un sentiero che sale in quattro tappe: domanda, fonti, confronto, risposta',
              'Un camino que sube en cuatro etapas: pregunta, fuentes, comparación, respuesta',
              'Um caminho que sobe em quatro etapas: pergunta, fontes, comparação, resposta',
            ),
          ),
          caption: words(
            'Le chemin de cette leçon',
            'The way through this lesson',
            'Der Weg durch diese Lektion',
            'Il percorso di questa lezione',
            'El camino de esta lección',
            'O caminho desta lição',
          ),
        },
      },
      {
        type: 'note',
        variant: 'b',
        props: {
          title: words(
            'Avant de continuer',
            'Before you go on',
            'Bevor es weitergeht',
            'Prima di continuare',
            'Antes de seguir',
            'Antes de continuar',
          ),
          text: words(
            'Notez trois choses que vous pensez savoir à ce sujet. À la fin, vous verrez lesquelles tiennent.',
            'Write down three things that you think you know about it. At the end you’ll see which of them hold.',
            'Notieren Sie drei Dinge, die Sie darüber zu wissen glauben. Am Ende sehen Sie, welche davon stimmen.',
            'Scrivi tre cose che pensi di sapere sull’argomento. Alla fine vedrai quali reggono.',
            'Anota tres cosas que crees saber sobre el tema. Al final verás cuáles se sostienen.',
            'Vale a pena anotar três coisas que se julga saber sobre o assunto. No fim vê-se quais se confirmam.',
          ),
        },
      },
      QUIZ_BEFORE,
    ],
  },
  {
    title: words(
      'Une question à la fois',
      'One question at a time',
      'Eine Frage nach der anderen',
      'Una domanda alla volta',
      'Una pregunta cada vez',
      'Uma pergunta de cada vez',
    ),
    blocks: [
      {
        type: 'paragraph',
        props: {
          text: words(
            'Une bonne question tient sur une ligne, et l’on remarque quand elle a sa réponse. Ensuite, le chemin est toujours le même.',
            'A good question fits on one line, and you notice when it is answered. From there the way is always the same.',
            'Eine gute Frage passt in eine Zeile, und man merkt, wann sie beantwortet ist. Von da an ist der Weg immer derselbe.',
            'Una buona domanda sta in una riga, e ci si accorge quando ha avuto risposta. Da lì il percorso è sempre lo stesso.',
            'Una buena pregunta cabe en una línea, y se nota cuándo está respondida. Desde ahí el camino es siempre el mismo.',
            'Uma boa pergunta cabe numa linha, e nota-se quando está respondida. A partir daí o caminho é sempre o mesmo.',
          ),
        },
      },
      {
        type: 'list',
        variant: 'numbered',
        props: {
          items: [
            {
              text: words(
                '**Question** : que voulez-vous savoir exactement ?',
                '**Question**: what exactly do you want to know?',
                '**Frage**: Was genau möchten Sie wissen?',
                '**Domanda**: che cosa vuoi sapere di preciso?',
                '**Pregunta**: ¿qué quieres saber exactamente?',
                '**Pergunta**: o que se quer saber ao certo?',
              ),
            },
            {
              text: words(
                '**Sources** : trouvez-en deux qui ne se copient pas.',
                '**Sources**: find two that don’t copy each other.',
                '**Quellen**: Suchen Sie zwei, die nicht voneinander abschreiben.',
                '**Fonti**: trovane due che non si copiano a vicenda.',
                '**Fuentes**: busca dos que no se copien entre sí.',
                '**Fontes**: encontrar duas que não se copiem uma à outra.',
              ),
            },
            {
              text: words(
                '**Comparaison** : où sont-elles d’accord, où ne le sont-elles pas ?',
                '**Comparison**: where do they agree, and where don’t they?',
                '**Vergleich**: Wo sind sie sich einig, wo nicht?',
                '**Confronto**: dove concordano, e dove no?',
                '**Comparación**: ¿en qué coinciden y en qué no?',
                '**Comparação**: em que concordam, e em que não?',
              ),
            },
            {
              text: words(
                '**Réponse** : dites-la en une phrase, avec vos mots.',
                '**Answer**: say it in one sentence, in your own words.',
                '**Antwort**: Sagen Sie sie in einem Satz, mit eigenen Worten.',
                '**Risposta**: dilla in una frase, con parole tue.',
                '**Respuesta**: dila en una frase, con tus palabras.',
                '**Resposta**: dizê-la numa frase, por palavras próprias.',
              ),
            },
          ],
        },
      },
      {
        type: 'mcq',
        props: {
          question: words(
            'À laquelle de ces questions peut-on répondre aujourd’hui ?',
            'Which of these questions can be answered today?',
            'Welche dieser Fragen lässt sich heute beantworten?',
            'A quale di queste domande si può rispondere oggi?',
            '¿Cuál de estas preguntas se puede responder hoy?',
            'A qual destas perguntas se pode responder hoje?',
          ),
          options: [
            wrong(
              words(
                'Que faut-il en savoir ?',
                'What is there to know about it?',
                'Was muss man darüber wissen?',
                'Che cosa c’è da sapere?',
                '¿Qué hay que saber sobre el tema?',
                'O que há para saber sobre o assunto?',
              ),
            ),
            right(
              words(
                'Qu’en savait-on il y a cent ans ?',
                'What was known about it a hundred years ago?',
                'Was wusste man vor hundert Jahren darüber?',
                'Che cosa se ne sapeva cent’anni fa?',
                '¿Qué se sabía de ello hace cien años?',
                'O que se sabia disso há cem anos?',
              ),
            ),
            wrong(
              words(
                'Pourquoi est-ce ainsi, et pas autrement ?',
                'Why is it as it is, and not otherwise?',
                'Warum ist es so und nicht anders?',
                'Perché è così e non altrimenti?',
                '¿Por qué es así y no de otro modo?',
                'Porque é assim e não de outra forma?',
              ),
            ),
          ],
          feedbackCorrect: words(
            'C’est cela : on remarque quand on a la réponse.',
            'Right: you notice when you have the answer.',
            'Genau: Man merkt, wann man die Antwort hat.',
            'Esatto: ci si accorge quando si ha la risposta.',
            'Eso es: se nota cuándo se tiene la respuesta.',
            'Certo: nota-se quando se tem a resposta.',
          ),
          feedbackIncorrect: words(
            'Avec celle-là, on n’a jamais fini. Cherchez celle qui a une fin.',
            'You’d never be done with that one. Look for the one that has an end.',
            'Damit wäre man nie fertig. Suchen Sie die Frage, die ein Ende hat.',
            'Con questa non si finisce mai. Cerca quella che ha una fine.',
            'Con esa no se acaba nunca. Busca la que tiene un final.',
            'Com essa nunca se acaba. A certa é a que tem um fim.',
          ),
        },
      },
    ],
  },
  {
    title: words(
      'À qui se fier ?',
      'Whom can you believe?',
      'Wem kann man glauben?',
      'Di chi fidarsi?',
      '¿En quién confiar?',
      'Em quem confiar?',
    ),
    blocks: [
      {
        type: 'table',
        props: {
          headers: [
            words('Source', 'Source', 'Quelle', 'Fonte', 'Fuente', 'Fonte'),
            words('Utile pour', 'Good for', 'Gut für', 'Utile per', 'Sirve para', 'Serve para'),
            words('Attention', 'Watch out', 'Achtung', 'Attenzione', 'Cuidado', 'Atenção'),
          ],
          rows: [
            [
              words(
                'Encyclopédie',
                'Encyclopedia',
                'Lexikon',
                'Enciclopedia',
                'Enciclopedia',
                'Enciclopédia',
              ),
              words(
                'une vue d’ensemble',
                'an overview',
                'einen Überblick',
                'una visione d’insieme',
                'una visión general',
                'uma visão geral',
              ),
              words(
                'suivez ses références',
                'follow its references',
                'den Belegen nachgehen',
                'segui i suoi riferimenti',
                'sigue sus referencias',
                'seguir as referências',
              ),
            ],
            [
              words('Journal', 'Newspaper', 'Zeitung', 'Giornale', 'Periódico', 'Jornal'),
              words(
                'ce qui est récent',
                'what is new',
                'Neues',
                'le novità',
                'lo reciente',
                'o que é recente',
              ),
              words(
                'l’opinion n’est pas loin',
                'opinion stands close by',
                'Meinung steht gleich daneben',
                'l’opinione è vicina',
                'la opinión está cerca',
                'a opinião está por perto',
              ),
            ],
            [
              words(
                'Une personne du métier',
                'Somebody who does it',
                'Jemand vom Fach',
                'Una persona del mestiere',
                'Alguien del oficio',
                'Alguém do ofício',
              ),
              words(
                'vos propres questions',
                'questions of your own',
                'eigene Fragen',
                'le tue domande',
                'tus propias preguntas',
                'perguntas próprias',
              ),
              words(
                'demandez d’où elle le sait',
                'ask how they know',
                'fragen, woher sie es wissen',
                'chiedi come lo sa',
                'pregunta cómo lo sabe',
                'perguntar como o sabe',
              ),
            ],
          ],
        },
      },
      {
        type: 'matching',
        props: {
          instruction: words(
            'Où chercher la réponse en premier ?',
            'Where do you look for the answer first?',
            'Wo suchen Sie die Antwort zuerst?',
            'Dove cerchi prima la risposta?',
            '¿Dónde buscas primero la respuesta?',
            'Onde procurar primeiro a resposta?',
          ),
          pairs: [
            {
              left: words(
                'De quoi s’agit-il, en gros ?',
                'What is it about, roughly?',
                'Worum geht es ungefähr?',
                'Di che cosa si tratta, a grandi linee?',
                '¿De qué se trata, a grandes rasgos?',
                'De que se trata, em traços gerais?',
              ),
              right: words(
                'Dans une encyclopédie',
                'In an encyclopedia',
                'In einem Lexikon',
                'In un’enciclopedia',
                'En una enciclopedia',
                'Numa enciclopédia',
              ),
            },
            {
              left: words(
                'Qu’y a-t-il de nouveau ?',
                'What is new about it?',
                'Was gibt es Neues?',
                'Che cosa c’è di nuovo?',
                '¿Qué hay de nuevo?',
                'O que há de novo?',
              ),
              right: words(
                'Dans un journal',
                'In a newspaper',
                'In einer Zeitung',
                'In un giornale',
                'En un periódico',
                'Num jornal',
              ),
            },
            {
              left: words(
                'Comment s’y prend-on en pratique ?',
                'How is it really done?',
                'Wie macht man es in Wirklichkeit?',
                'Come si fa in pratica?',
                '¿Cómo se hace en la práctica?',
                'Como se faz na prática?',
              ),
              right: words(
                'Auprès d’une personne du métier',
                'With somebody who does it',
                'Bei jemandem vom Fach',
                'Da una persona del mestiere',
                'Con alguien del oficio',
                'Junto de alguém do ofício',
              ),
            },
          ],
        },
      },
      {
        type: 'multiple_response',
        props: {
          question: words(
            'Qu’est-ce qui parle en faveur d’une source ?',
            'What speaks for a source?',
            'Was spricht für eine Quelle?',
            'Che cosa depone a favore di una fonte?',
            '¿Qué habla a favor de una fuente?',
            'O que abona a favor de uma fonte?',
          ),
          options: [
            right(
              words(
                'On voit qui l’a écrite, et quand.',
                'You can see who wrote it, and when.',
                'Man sieht, wer sie geschrieben hat und wann.',
                'Si vede chi l’ha scritta, e quando.',
                'Se ve quién la escribió, y cuándo.',
                'Vê-se quem a escreveu, e quando.',
              ),
            ),
            wrong(
              words(
                'Elle vient en premier dans la recherche.',
                'It comes first in the search.',
                'Sie steht in der Suche zuoberst.',
                'È la prima nella ricerca.',
                'Sale la primera en la búsqueda.',
                'Aparece em primeiro lugar na pesquisa.',
              ),
            ),
            right(
              words(
                'Elle dit d’où viennent ses chiffres.',
                'It says where its figures come from.',
                'Sie sagt, woher ihre Zahlen kommen.',
                'Dice da dove vengono le sue cifre.',
                'Dice de dónde salen sus cifras.',
                'Diz de onde vêm os seus números.',
              ),
            ),
            wrong(
              words(
                'Elle dit ce que je pensais déjà.',
                'It says what I thought anyway.',
                'Sie sagt, was ich ohnehin dachte.',
                'Dice quello che pensavo già.',
                'Dice lo que yo ya pensaba.',
                'Diz o que eu já pensava.',
              ),
            ),
          ],
          feedbackCorrect: words(
            'Oui : ce qu’on peut vérifier mérite la confiance.',
            'Yes: what can be checked deserves trust.',
            'Ja: Was sich prüfen lässt, verdient Vertrauen.',
            'Sì: ciò che si può verificare merita fiducia.',
            'Sí: lo que se puede comprobar merece confianza.',
            'Sim: o que se pode verificar merece confiança.',
          ),
          feedbackPartial: words(
            'Pas tout à fait. Demandez-vous à chaque fois : puis-je le vérifier ?',
            'Not quite. Ask yourself each time: can I check it?',
            'Noch nicht ganz. Fragen Sie sich jedes Mal: Kann ich es prüfen?',
            'Non del tutto. Chiediti ogni volta: posso verificarlo?',
            'No del todo. Pregúntate cada vez: ¿puedo comprobarlo?',
            'Ainda não. A pergunta é sempre a mesma: pode-se verificar?',
          ),
          feedbackIncorrect: words(
            'Ni la première place ni notre propre avis ne prouvent quelque chose.',
            'Neither the first place nor our own opinion proves anything.',
            'Weder der erste Platz noch die eigene Meinung beweist etwas.',
            'Né il primo posto né la nostra opinione provano qualcosa.',
            'Ni el primer puesto ni la propia opinión prueban nada.',
            'Nem o primeiro lugar nem a própria opinião provam alguma coisa.',
          ),
        },
      },
    ],
  },
  {
    title: words(
      'Regardez deux fois',
      'Look twice',
      'Zweimal hinsehen',
      'Guarda due volte',
      'Mira dos veces',
      'Olhar duas vezes',
    ),
    blocks: [
      {
        type: 'paragraph',
        props: {
          text: words(
            'Une image convainc plus vite que des mots. Les deux dessins montrent les mêmes trois chiffres.',
            'A picture convinces faster than words. Both drawings show the same three figures.',
            'Ein Bild überzeugt schneller als Worte. Beide Zeichnungen zeigen dieselben drei Zahlen.',
            'Un’immagine convince più in fretta delle parole. I due disegni mostrano le stesse tre cifre.',
            'Una imagen convence antes que las palabras. Los dos dibujos muestran las mismas tres cifras.',
            'Uma imagem convence mais depressa do que palavras. Os dois desenhos mostram os mesmos três números.',
          ),
        },
      },
      {
        type: 'image',
        props: {
          image: picture(
            BARS_FILE,
            words(
              'Deux diagrammes en barres avec les valeurs 96, 98 et 100. L’axe de gauche va de 0 à 100, celui de droite de 95 à 100.',
              'Two bar charts with the values 96, 98 and 100. The axis on the left goes from 0 to 100, the one on the right from 95 to 100.',
              'Zwei Säulendiagramme mit den Werten 96, 98 und 100. Die Achse links geht von 0 bis 100, die rechts von 95 bis 100.',
              'Due grafici a barre con i valori 96, 98 e 100. L’asse a sinistra va da 0 a 100, quello a destra da 95 a 100.',
              'Dos gráficos de barras con los valores 96, 98 y 100. El eje de la izquierda va de 0 a 100, el de la derecha de 95 a 100.',
              'Dois gráficos de barras com os valores 96, 98 e 100. O eixo da esquerda vai de 0 a 100, o da direita de 95 a 100.',
            ),
          ),
        },
      },
      {
        type: 'mcq',
        props: {
          question: words(
            'Lequel fait paraître les écarts plus grands qu’ils ne sont ?',
            'Which one makes the differences look larger than they are?',
            'Welche lässt die Unterschiede grösser aussehen, als sie sind?',
            'Quale fa sembrare le differenze più grandi di quanto siano?',
            '¿Cuál hace que las diferencias parezcan mayores de lo que son?',
            'Qual faz as diferenças parecerem maiores do que são?',
          ),
          options: [
            wrong(
              words(
                'Celui de gauche',
                'The one on the left',
                'Die linke',
                'Quello a sinistra',
                'El de la izquierda',
                'O da esquerda',
              ),
            ),
            right(
              words(
                'Celui de droite',
                'The one on the right',
                'Die rechte',
                'Quello a destra',
                'El de la derecha',
                'O da direita',
              ),
            ),
          ],
          feedbackCorrect: words(
            'Oui : son axe commence à 95, et non à 0.',
            'Yes: its axis begins at 95, not at 0.',
            'Ja: Ihre Achse beginnt bei 95, nicht bei 0.',
            'Sì: il suo asse comincia da 95, non da 0.',
            'Sí: su eje empieza en 95, no en 0.',
            'Sim: o seu eixo começa em 95, e não em 0.',
          ),
          feedbackIncorrect: words(
            'Regardez où commence chaque axe.',
            'Look where each axis begins.',
            'Achten Sie darauf, wo jede Achse beginnt.',
            'Guarda da dove comincia ciascun asse.',
            'Fíjate en dónde empieza cada eje.',
            'A resposta está no sítio onde cada eixo começa.',
          ),
        },
      },
    ],
  },
  WHAT_STAYS,
  {
    title: words(
      'À vous maintenant',
      'Now it’s your turn',
      'Jetzt sind Sie dran',
      'Ora tocca a te',
      'Ahora te toca a ti',
      'Agora é a sua vez',
    ),
    blocks: [QUIZ_AFTER],
  },
];
