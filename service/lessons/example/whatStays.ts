import type { Values, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

/** Of a study with students in the United States, named below the chart. */
const READ_AGAIN = ['81', '54', '42'];
const FROM_MEMORY = ['75', '68', '56'];

export const WHAT_STAYS: { title: Words; blocks: readonly Values[] } = {
  title: words(
    'Ce qui reste',
    'What stays',
    'Was bleibt',
    'Quello che resta',
    'Lo que queda',
    'O que fica',
  ),
  blocks: [
    {
      type: 'paragraph',
      props: {
        text: words(
          'Des étudiants ont lu un texte. Les uns l’ont ensuite relu, les autres ont écrit de mémoire ce qu’ils en savaient encore. Peu après, relire semblait la meilleure voie ; une semaine plus tard, c’était l’inverse [1]. On appelle cela l’effet de test.',
          'Students read a text. Some of them then read it again, the others wrote down from memory what they still knew. Soon after, reading again looked like the better way; a week later it was the other way round [1]. This is called the testing effect.',
          'Studierende lasen einen Text. Die einen lasen ihn danach nochmals, die anderen schrieben aus dem Kopf auf, was sie noch wussten. Kurz darauf schien das Lesen besser zu sein, eine Woche später war es umgekehrt [1]. Das nennt man den Testeffekt.',
          'Alcuni studenti hanno letto un testo. Gli uni poi l’hanno riletto, gli altri hanno scritto a memoria quello che ricordavano. Poco dopo rileggere sembrava la via migliore; una settimana più tardi era il contrario [1]. Si chiama effetto test.',
          'Unos estudiantes leyeron un texto. Unos lo releyeron después; los otros escribieron de memoria lo que aún sabían. Poco después, releer parecía lo mejor; una semana más tarde era al revés [1]. Eso se llama efecto test.',
          'Alguns estudantes leram um texto. Uns releram-no depois, os outros escreveram de memória o que ainda sabiam. Pouco depois, reler parecia o melhor caminho; uma semana mais tarde era o contrário [1]. Chama-se a isto efeito de teste.',
        ),
      },
    },
    {
      type: 'chart',
      props: {
        kind: 'bar',
        title: words(
          'Ce qu’ils savaient encore, en pour cent',
          'What they still knew, in per cent',
          'Was sie noch wussten, in Prozent',
          'Quello che sapevano ancora, in percentuale',
          'Lo que aún sabían, en porcentaje',
          'O que ainda sabiam, em percentagem',
        ),
        cats: [
          words(
            'Après 5 minutes',
            'After 5 minutes',
            'Nach 5 Minuten',
            'Dopo 5 minuti',
            'A los 5 minutos',
            'Após 5 minutos',
          ),
          words(
            'Après 2 jours',
            'After 2 days',
            'Nach 2 Tagen',
            'Dopo 2 giorni',
            'A los 2 días',
            'Após 2 dias',
          ),
          words(
            'Après 1 semaine',
            'After 1 week',
            'Nach 1 Woche',
            'Dopo 1 settimana',
            'Tras 1 semana',
            'Após 1 semana',
          ),
        ],
        series: [
          {
            name: words('Relu', 'Read again', 'Nochmals gelesen', 'Riletto', 'Releído', 'Relido'),
            vals: READ_AGAIN,
          },
          {
            name: words(
              'Écrit de mémoire',
              'Written from memory',
              'Aus dem Kopf geschrieben',
              'Scritto a memoria',
              'Escrito de memoria',
              'Escrito de memória',
            ),
            vals: FROM_MEMORY,
          },
        ],
      },
    },
    {
      type: 'sorting',
      props: {
        instruction: words(
          'Essayez tout de suite : remettez dans l’ordre le chemin vers une réponse, sans revenir en arrière.',
          'Try it right away: put the way to an answer in order, without going back.',
          'Probieren Sie es gleich aus: Ordnen Sie den Weg zu einer Antwort, ohne zurückzublättern.',
          'Prova subito: rimetti in ordine il percorso verso una risposta, senza tornare indietro.',
          'Pruébalo ahora mismo: ordena el camino hacia una respuesta, sin volver atrás.',
          'É de experimentar já: pôr por ordem o caminho para uma resposta, sem voltar atrás.',
        ),
        items: [
          words(
            'Dire ce que l’on veut savoir exactement',
            'Say what exactly you want to know',
            'Sagen, was genau man wissen möchte',
            'Dire che cosa si vuole sapere di preciso',
            'Decir qué se quiere saber exactamente',
            'Dizer o que se quer saber ao certo',
          ),
          words(
            'Trouver deux sources',
            'Find two sources',
            'Zwei Quellen suchen',
            'Trovare due fonti',
            'Buscar dos fuentes',
            'Encontrar duas fontes',
          ),
          words(
            'Voir où elles sont d’accord',
            'See where they agree',
            'Sehen, wo sie sich einig sind',
            'Vedere dove concordano',
            'Ver en qué coinciden',
            'Ver em que concordam',
          ),
          words(
            'Le dire en une phrase à soi',
            'Say it in a sentence of your own',
            'Es in einem eigenen Satz sagen',
            'Dirlo in una frase propria',
            'Decirlo en una frase propia',
            'Dizê-lo numa frase própria',
          ),
        ].map((text) => ({ text })),
      },
    },
    {
      type: 'references',
      props: {
        sources: [
          {
            n: '1',
            title: 'Test-Enhanced Learning: Taking Memory Tests Improves Long-Term Retention',
            authors: 'H. L. Roediger, J. D. Karpicke',
            publisher: 'Psychological Science',
            year: '2006',
            url: 'https://doi.org/10.1111/j.1467-9280.2006.01693.x',
          },
        ],
      },
    },
    {
      type: 'button',
      props: {
        text: words(
          'Chercher dans Wikipédia',
          'Look it up in Wikipedia',
          'In Wikipedia nachschlagen',
          'Cerca su Wikipedia',
          'Buscar en Wikipedia',
          'Procurar na Wikipédia',
        ),
        href: words(
          'https://fr.wikipedia.org/w/index.php?search={{about}}',
          'https://en.wikipedia.org/w/index.php?search={{about}}',
          'https://de.wikipedia.org/w/index.php?search={{about}}',
          'https://it.wikipedia.org/w/index.php?search={{about}}',
          'https://es.wikipedia.org/w/index.php?search={{about}}',
          'https://pt.wikipedia.org/w/index.php?search={{about}}',
        ),
      },
    },
  ],
};
