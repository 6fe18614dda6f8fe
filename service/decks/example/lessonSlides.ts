import { SAMPLE_MEDIA } from '#lib/bridge/wire/sampleMedia.ts';
import type { Value, Values, Words } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';

export const LESSON_TITLE = words(
  'Deux marées par jour',
  'Two tides a day',
  'Zweimal Flut am Tag',
  'Due maree al giorno',
  'Dos mareas al día',
  'Duas marés por dia',
);

const object = (
  [id, type]: readonly [id: string, type: string],
  [x, y, w, h]: readonly [number, number, number, number],
  props: Values,
  more: Values = {},
): Values => ({ id, type, x, y, w, h, props, ...more });

const text = (
  id: string,
  place: readonly [number, number, number, number],
  props: Values,
  more?: Values,
): Values => object([id, 'text'], place, { fontSize: 36, ...props }, more);

/** A slide under a heading. */
const slide = (title: Words, objects: readonly Value[], more: Values = {}): Values => ({
  title,
  background: { variant: 'solid', color: { token: 'background' } },
  objects: [
    text('heading', [96, 72, 1728, 150], {
      content: title,
      fontSize: 60,
      fontWeight: 700,
      lineHeight: 1.15,
      verticalAlign: 'middle',
      color: { token: 'primary' },
    }),
    ...objects,
  ],
  ...more,
});

const opening: Values = {
  title: LESSON_TITLE,
  background: {
    variant: 'gradient',
    gradient: 'linear-gradient(135deg, var(--dv-old-primary-dark), var(--dv-old-primary))',
  },
  objects: [
    object(['sea', 'icon'], [96, 200, 200, 200], {
      icon: 'waves',
      size: 200,
      color: { token: 'textInverse' },
    }),
    text('heading', [96, 440, 1728, 260], {
      content: LESSON_TITLE,
      fontSize: 110,
      fontWeight: 700,
      lineHeight: 1.15,
      color: { token: 'textInverse' },
    }),
    text('promise', [96, 720, 1500, 140], {
      content: words(
        'Un film, un tableau, et trois questions pour voir ce qui reste',
        'A film, a table, and three questions to see what stays',
        'Ein Film, eine Tabelle und drei Fragen dazu, was hängen bleibt',
        'Un filmato, una tabella e tre domande per vedere che cosa resta',
        'Una película, una tabla y tres preguntas para ver qué queda',
        'Um filme, uma tabela e três perguntas para ver o que fica',
      ),
      fontSize: 44,
      color: { token: 'textInverse' },
    }),
  ],
};

const film = slide(
  words(
    'La lune tire l’eau vers elle',
    'The moon pulls the water',
    'Der Mond zieht das Wasser an',
    'La luna attira l’acqua',
    'La luna atrae el agua',
    'A lua atrai a água',
  ),
  [
    object(['film', 'video'], [96, 250, 1200, 675], {
      video: {
        value: SAMPLE_MEDIA.film,
        alt: words(
          'Film : pourquoi il y a deux marées par jour',
          'Film: why there are two tides a day',
          'Film: warum es zweimal am Tag Flut gibt',
          'Filmato: perché ci sono due maree al giorno',
          'Película: por qué hay dos mareas al día',
          'Filme: porque há duas marés por dia',
        ),
      },
    }),
    text('task', [1344, 250, 480, 675], {
      content: words(
        '**À observer**\n\nOù va l’eau quand elle est basse ici ?',
        '**Watch for this**\n\nWhere is the water while it is low here?',
        '**Achten Sie darauf**\n\nWo ist das Wasser, während hier Ebbe ist?',
        '**Da osservare**\n\nDov’è l’acqua mentre qui è bassa?',
        '**Fíjate en esto**\n\n¿Dónde está el agua cuando aquí está baja?',
        '**A observar**\n\nOnde está a água quando aqui está baixa?',
      ),
      verticalAlign: 'middle',
    }),
  ],
  {
    notes: words(
      'Demandez d’abord ce que les gens pensent, puis lancez le film.',
      'Ask first what people think, then play the film.',
      'Fragen Sie zuerst, was die Leute vermuten, und spielen Sie dann den Film ab.',
      'Chiedi prima che cosa ne pensano, poi avvia il filmato.',
      'Pregunta primero qué piensan y luego pon la película.',
      'Perguntar primeiro o que pensam e depois passar o filme.',
    ),
  },
);

const HIGH = words('Marée haute', 'High water', 'Hochwasser', 'Alta marea', 'Pleamar', 'Preia-mar');
const LOW = words(
  'Marée basse',
  'Low water',
  'Niedrigwasser',
  'Bassa marea',
  'Bajamar',
  'Baixa-mar',
);

const table = slide(
  words(
    'Chaque jour, la marée arrive plus tard',
    'Every day the tide comes later',
    'Jeden Tag kommt die Flut später',
    'Ogni giorno la marea arriva più tardi',
    'Cada día la marea llega más tarde',
    'Todos os dias a maré chega mais tarde',
  ),
  [
    object(['times', 'table'], [96, 270, 1728, 440], {
      headers: [words('Jour', 'Day', 'Tag', 'Giorno', 'Día', 'Dia'), HIGH, LOW, HIGH],
      rows: [
        ['1', '06:10', '12:20', '18:35'],
        ['2', '07:00', '13:10', '19:25'],
        ['3', '07:50', '14:00', '20:15'],
      ],
      fontSize: 38,
      cellPadding: 20,
      stripedRows: true,
    }),
    text('later', [96, 780, 1728, 140], {
      content: words(
        'La lune avance aussi : la marée a environ **50 minutes** de retard sur la veille.',
        'The moon moves on as well, so the tide is about **50 minutes** later than the day before.',
        'Auch der Mond wandert weiter. Darum kommt die Flut etwa **50 Minuten** später als am Vortag.',
        'Anche la luna si sposta: la marea arriva circa **50 minuti** più tardi del giorno prima.',
        'La luna también avanza: la marea llega unos **50 minutos** más tarde que el día anterior.',
        'A lua também avança: a maré chega cerca de **50 minutos** mais tarde do que na véspera.',
      ),
    }),
  ],
);

const ANSWERS: readonly { head: Words; body: Words }[] = [
  {
    head: words(
      'Pourquoi deux marées, et non une ?',
      'Why two tides, and not one?',
      'Warum zweimal, und nicht einmal?',
      'Perché due maree e non una?',
      '¿Por qué dos mareas y no una?',
      'Porquê duas marés e não uma?',
    ),
    body: words(
      '**Des deux côtés de la terre.** Du côté de la lune, l’eau est attirée plus fort que la terre ; de l’autre, elle l’est moins et reste en arrière.',
      '**On both sides of the earth.** Towards the moon, the water is pulled more than the earth. On the far side it is pulled less, and stays behind.',
      '**Auf beiden Seiten der Erde.** Zum Mond hin wird das Wasser stärker angezogen als die Erde. Auf der anderen Seite schwächer, dort bleibt es zurück.',
      '**Dai due lati della terra.** Verso la luna l’acqua è attirata più della terra; dall’altro lato lo è meno, e resta indietro.',
      '**A ambos lados de la tierra.** Hacia la luna, el agua es atraída más que la tierra; al otro lado lo es menos y se queda atrás.',
      '**Dos dois lados da terra.** Do lado da lua, a água é mais atraída do que a terra; do outro é menos, e fica para trás.',
    ),
  },
  {
    head: words(
      'Quand les marées sont-elles les plus fortes ?',
      'When are tides the highest?',
      'Wann ist die Flut am höchsten?',
      'Quando le maree sono più alte?',
      '¿Cuándo son más altas las mareas?',
      'Quando são as marés mais altas?',
    ),
    body: words(
      '**À la nouvelle lune et à la pleine lune.** Le soleil, la terre et la lune sont alors alignés, et le soleil tire avec la lune.',
      '**At new moon and full moon.** Then the sun, the earth and the moon stand in a line, and the sun pulls along.',
      '**Bei Neumond und Vollmond.** Dann stehen Sonne, Erde und Mond in einer Linie, und die Sonne zieht mit.',
      '**Con la luna nuova e con la luna piena.** Allora sole, terra e luna sono allineati, e il sole tira insieme alla luna.',
      '**Con luna nueva y luna llena.** Entonces el sol, la tierra y la luna están en línea, y el sol tira también.',
      '**Na lua nova e na lua cheia.** Então o sol, a terra e a lua estão alinhados, e o sol puxa também.',
    ),
  },
  {
    head: words(
      'Pourquoi un lac n’a-t-il pas de marée ?',
      'Why has a lake no tide?',
      'Warum hat ein See keine Flut?',
      'Perché un lago non ha maree?',
      '¿Por qué un lago no tiene mareas?',
      'Porque é que um lago não tem marés?',
    ),
    body: words(
      '**Il est trop petit.** La lune tire presque autant sur toute son eau : elle monte de quelques millimètres seulement.',
      '**It is too small.** The moon pulls all of its water almost alike, which rises by a few millimetres only.',
      '**Er ist zu klein.** Der Mond zieht sein ganzes Wasser fast gleich stark an, und es steigt nur um wenige Millimeter.',
      '**È troppo piccolo.** La luna attira tutta la sua acqua quasi allo stesso modo, e questa sale solo di pochi millimetri.',
      '**Es demasiado pequeño.** La luna atrae toda su agua casi por igual, y esta sube solo unos milímetros.',
      '**É demasiado pequeno.** A lua atrai toda a sua água quase por igual, e esta sobe apenas alguns milímetros.',
    ),
  },
];

const [TOP, HEAD, BODY, BETWEEN] = [250, 80, 150, 20];

/** The first answer is open. A click on a question shows its answer below it, where nothing else stands. */
const accordion = slide(
  words(
    'Trois questions que l’on se pose',
    'Three things people ask',
    'Drei Fragen, die sich viele stellen',
    'Tre domande che ci si pone',
    'Tres preguntas que surgen',
    'Três perguntas que surgem',
  ),
  ANSWERS.flatMap(({ head, body }, index) => {
    const y = TOP + index * (HEAD + BODY + BETWEEN);
    const reflow = (role: string): Values => ({ reflow: { group: 'answers', index, role } });
    const actions = ANSWERS.map((_, at) => ({
      kind: at === index ? 'show' : 'hide',
      target: `answer-${at + 1}`,
    }));
    return [
      object(
        [`frame-${index + 1}`, 'shape'],
        [96, y, 1728, index === 0 ? HEAD + BODY : HEAD],
        { fill: 'transparent' },
        reflow('frame'),
      ),
      text(
        `question-${index + 1}`,
        [96, y, 1728, HEAD],
        {
          content: head,
          fontWeight: 700,
          verticalAlign: 'middle',
          padding: 12,
          borderRadius: 12,
          color: { token: 'primary' },
          backgroundColor: { token: 'surface' },
        },
        { ...reflow('header'), gameEvents: [{ trigger: 'click', actions }] },
      ),
      text(
        `answer-${index + 1}`,
        [96, y + HEAD, 1728, BODY],
        { content: body, fontSize: 34, padding: 12 },
        { ...reflow('panel'), visible: index === 0 },
      ),
    ];
  }),
);

const ASKED = [260, 270, 1400, 500] as const;

const trueOrFalse = slide(
  words(
    'Vrai ou faux ?',
    'True or false?',
    'Richtig oder falsch?',
    'Vero o falso?',
    '¿Verdadero o falso?',
    'Verdadeiro ou falso?',
  ),
  [
    object(['same-time', 'true_false'], ASKED, {
      statement: words(
        'La marée haute arrive chaque jour à la même heure.',
        'High water comes at the same time every day.',
        'Das Hochwasser kommt jeden Tag zur gleichen Zeit.',
        'L’alta marea arriva ogni giorno alla stessa ora.',
        'La pleamar llega cada día a la misma hora.',
        'A preia-mar chega todos os dias à mesma hora.',
      ),
      correct: false,
      allowRetry: true,
      trueFeedback: words(
        'Bien vu : elle a environ 50 minutes de retard.',
        'Well seen: it is about 50 minutes later.',
        'Gut gesehen: Es kommt etwa 50 Minuten später.',
        'Ben visto: arriva circa 50 minuti più tardi.',
        'Bien visto: llega unos 50 minutos más tarde.',
        'Bem visto: chega cerca de 50 minutos mais tarde.',
      ),
      falseFeedback: words(
        'Regardez encore le tableau des heures.',
        'Look at the table with the times again.',
        'Sehen Sie sich die Tabelle mit den Zeiten noch einmal an.',
        'Guarda di nuovo la tabella degli orari.',
        'Mira otra vez la tabla de las horas.',
        'Ver de novo a tabela das horas.',
      ),
    }),
  ],
);

const items = (all: Readonly<Record<string, Words | string>>): Value =>
  Object.entries(all).map(([id, said]) => ({ id, text: said }));

const inOrder = slide(
  words(
    'Que se passe-t-il après la marée basse ?',
    'What happens after low water?',
    'Was geschieht nach dem Niedrigwasser?',
    'Che cosa succede dopo la bassa marea?',
    '¿Qué pasa después de la bajamar?',
    'O que acontece depois da baixa-mar?',
  ),
  [
    object(['order', 'drag_drop'], ASKED, {
      variant: 'order',
      allowRetry: true,
      items: items({
        falls: words(
          'L’eau descend',
          'The water falls',
          'Das Wasser sinkt',
          'L’acqua scende',
          'El agua baja',
          'A água desce',
        ),
        rises: words(
          'L’eau monte',
          'The water rises',
          'Das Wasser steigt',
          'L’acqua sale',
          'El agua sube',
          'A água sobe',
        ),
        high: HIGH,
      }),
      correctOrder: ['rises', 'high', 'falls'],
    }),
  ],
);

const sorted = slide(
  words(
    'Qu’est-ce qui fait quoi ?',
    'What makes what?',
    'Was bewirkt was?',
    'Che cosa provoca che cosa?',
    '¿Qué provoca qué?',
    'O que provoca o quê?',
  ),
  [
    object(['causes', 'drag_drop'], ASKED, {
      variant: 'categorize',
      allowRetry: true,
      items: items({
        moon: words('La lune', 'The moon', 'Der Mond', 'La luna', 'La luna', 'A lua'),
        wind: words('Le vent', 'The wind', 'Der Wind', 'Il vento', 'El viento', 'O vento'),
        sun: words('Le soleil', 'The sun', 'Die Sonne', 'Il sole', 'El sol', 'O sol'),
      }),
      categories: [
        {
          id: 'tides',
          label: words(
            'Les marées',
            'Tides',
            'Ebbe und Flut',
            'Le maree',
            'Las mareas',
            'As marés',
          ),
          acceptIds: ['moon', 'sun'],
        },
        {
          id: 'waves',
          label: words('Les vagues', 'Waves', 'Wellen', 'Le onde', 'Las olas', 'As ondas'),
          acceptIds: ['wind'],
        },
      ],
    }),
  ],
);

const result = slide(
  words(
    'Ce qui reste',
    'What stays',
    'Was hängen bleibt',
    'Che cosa resta',
    'Lo que queda',
    'O que fica',
  ),
  [
    object(['result', 'result'], [460, 270, 1000, 500], {
      title: words(
        'Votre résultat',
        'Your result',
        'Ihr Ergebnis',
        'Il tuo risultato',
        'Tu resultado',
        'O resultado',
      ),
      passMessage: words(
        'Vous savez lire la mer.',
        'You can read the sea.',
        'Sie können das Meer lesen.',
        'Sai leggere il mare.',
        'Sabes leer el mar.',
        'O mar já não tem segredos.',
      ),
      failMessage: words(
        'Revoyez le film, puis réessayez.',
        'Watch the film again, then have another try.',
        'Sehen Sie sich den Film noch einmal an, und versuchen Sie es wieder.',
        'Riguarda il filmato e riprova.',
        'Vuelve a ver la película e inténtalo de nuevo.',
        'Rever o filme e tentar outra vez.',
      ),
      showRetryButton: true,
    }),
  ],
);

/** A lesson with a film, a table, an accordion and three questions. */
export const LESSON_SLIDES: readonly Values[] = [
  opening,
  film,
  table,
  accordion,
  trueOrFalse,
  inOrder,
  sorted,
  result,
];
