import { drawsPicture } from '../../area/drawsPicture.ts';
import type { Scenario, Step } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { lessonSkill } from '../lessonSkill.ts';
import { asksForLesson, asksForPackage, asksToHear, subjectOfLesson } from './asksForLesson.ts';
import { BARS, PATH } from './pictures.ts';
import { BARS_FILE, PATH_FILE, SECTIONS } from './sections.ts';

const packs: Step = {
  does: 'use',
  tool: 'package_lesson',
  words: words(
    'En fait un fichier .dvf',
    'Makes a .dvf file of it',
    'Macht eine .dvf-Datei daraus',
    'Ne fa un file .dvf',
    'Hace con ella un archivo .dvf',
    'Faz dela um ficheiro .dvf',
  ),
  with: { artifact: '{{about}}' },
  keeps: 'packed',
  failure: words(
    'Je ne trouve plus la leçon. A-t-elle été renommée ou supprimée ?',
    'I can’t find the lesson any more. Has it been renamed or deleted?',
    'Ich finde die Lektion nicht mehr. Wurde sie umbenannt oder gelöscht?',
    'Non trovo più la lezione. È stata rinominata o eliminata?',
    'Ya no encuentro la lección. ¿Se ha renombrado o eliminado?',
    'Já não encontro a lição. Terá sido renomeada ou eliminada?',
  ),
};

const saysWhere: Step = {
  does: 'say',
  when: 'packed',
  words: words(
    'La leçon se trouve aussi parmi les fichiers de cette conversation, prête à être envoyée : `{{packed}}`',
    'The lesson is also among the files of this conversation, ready to be sent: `{{packed}}`',
    'Die Lektion liegt auch bei den Dateien dieses Gesprächs, bereit zum Verschicken: `{{packed}}`',
    'La lezione è anche tra i file di questa conversazione, pronta da inviare: `{{packed}}`',
    'La lección está también entre los archivos de esta conversación, lista para enviar: `{{packed}}`',
    'A lição está também entre os ficheiros desta conversa, pronta a enviar: `{{packed}}`',
  ),
};

const begins: Step = {
  does: 'use',
  tool: 'begin_lesson',
  words: words(
    'Commence la leçon',
    'Begins the lesson',
    'Beginnt die Lektion',
    'Comincia la lezione',
    'Empieza la lección',
    'Começa a lição',
  ),
  with: {
    title: '{{about}}',
    subtitle: words(
      'Une courte leçon pour trouver sa propre réponse',
      'A short lesson on finding an answer of your own',
      'Eine kurze Lektion, die zur eigenen Antwort führt',
      'Una breve lezione per trovare la propria risposta',
      'Una lección breve para encontrar la propia respuesta',
      'Uma lição breve para encontrar a própria resposta',
    ),
    theme: 'training',
    certificate: 'Dovrane',
    glossary: [
      words(
        'effet de test: Ce que l’on est allé chercher dans sa mémoire y reste plus longtemps que ce que l’on a relu.',
        'testing effect: What you have fetched from memory stays there longer than what you have read again.',
        'Testeffekt: Was man aus dem Gedächtnis geholt hat, bleibt länger dort als das, was man nochmals gelesen hat.',
        'effetto test: Quello che si è andati a prendere nella memoria ci resta più a lungo di quello che si è riletto.',
        'efecto test: Lo que se ha sacado de la memoria se queda en ella más tiempo que lo que se ha releído.',
        'efeito de teste: O que se foi buscar à memória fica lá mais tempo do que aquilo que se releu.',
      ),
      words(
        'sources: Des personnes ou des textes de qui l’on tient quelque chose.',
        'sources: People or texts that you know something from.',
        'Quellen: Menschen oder Texte, von denen man etwas weiss.',
        'fonti: Persone o testi da cui si sa qualcosa.',
        'fuentes: Personas o textos por los que se sabe algo.',
        'fontes: Pessoas ou textos através dos quais se sabe algo.',
      ),
    ],
  },
};

const sections = SECTIONS.flatMap((section, at): Step[] => {
  const written = { artifact: '{{about}}', ...section, more: at < SECTIONS.length - 1 };
  const writes = { does: 'use', tool: 'write_lesson_section', words: section.title } as const;
  return [
    { ...writes, with: written, when: 'about', unless: 'aloud' },
    { ...writes, with: { ...written, aloud: true }, when: ['about', 'aloud'] },
  ];
});

const prepares: readonly Step[] = [
  drawsPicture(PATH_FILE, PATH),
  drawsPicture(BARS_FILE, BARS),
  begins,
];

/** Writes a lesson while the person looks on. */
export const lessonToPlay: Scenario = {
  name: 'lessonToPlay',
  title: 'Writes a lesson to play, section by section',
  skill: lessonSkill,
  suits: asksForLesson,
  reads(request) {
    const about = subjectOfLesson(request);
    return {
      ...(about && { about }),
      ...(asksToHear(request) && { aloud: 'yes' }),
      ...(asksForPackage(request.plain) && { package: 'dvf' }),
    };
  },
  steps: [
    {
      does: 'ask',
      unless: 'about',
      answer: 'about',
      words: words(
        'Sur quoi doit porter la leçon ?',
        'What should the lesson be about?',
        'Worum soll es in der Lektion gehen?',
        'Di che cosa deve parlare la lezione?',
        '¿Sobre qué debe tratar la lección?',
        'Sobre o que deve ser a lição?',
      ),
    },
    {
      does: 'think',
      when: 'about',
      words: words(
        'Une leçon à parcourir seul : d’abord ce que l’on sait déjà, puis une chose par section, avec une image là où elle dit plus que des mots, et de quoi s’exercer. Les questions du début reviennent à la fin, pour que l’on voie ce que l’on a gagné.',
        'A lesson to go through alone: first what one knows already, then one thing a section, with a picture where it says more than words, and something to try. The questions of the beginning return at the end, so that one sees what was gained.',
        'Eine Lektion, die man allein durchgeht: erst, was man schon weiss, dann eine Sache je Abschnitt, mit einem Bild, wo es mehr sagt als Worte, und etwas zum Üben. Die Fragen vom Anfang kommen am Ende wieder, damit man sieht, was man gewonnen hat.',
        'Una lezione da seguire da soli: prima quello che si sa già, poi una cosa per sezione, con un’immagine dove dice più delle parole, e qualcosa da provare. Le domande dell’inizio tornano alla fine, così si vede che cosa si è guadagnato.',
        'Una lección para recorrer a solas: primero lo que ya se sabe, luego una cosa por sección, con una imagen donde dice más que las palabras, y algo para practicar. Las preguntas del principio vuelven al final, para que se vea lo ganado.',
        'Uma lição para percorrer a sós: primeiro o que já se sabe, depois uma coisa por secção, com uma imagem onde ela diz mais do que palavras, e algo para praticar. As perguntas do início voltam no fim, para se ver o que se ganhou.',
      ),
    },
    ...prepares.map((step): Step => ({ ...step, when: 'about' })),
    ...sections,
    { ...packs, when: ['about', 'package'] },
    {
      does: 'say',
      when: 'about',
      words: words(
        'La leçon est prête : **{{about}}**. Elle se joue à côté de la conversation et retient où vous vous arrêtez. C’est un exemple écrit d’avance, qui montre comment approfondir n’importe quel sujet ; pour une leçon avec les faits du vôtre, il me faudrait un modèle de langage.',
        'The lesson is ready: **{{about}}**. It plays beside the conversation, and remembers where you stop. It is a written example that shows how to get to the bottom of any subject; for a lesson with the facts of yours I’d need a language model.',
        'Die Lektion ist bereit: **{{about}}**. Sie läuft neben dem Gespräch und merkt sich, wo Sie aufhören. Es ist ein geschriebenes Beispiel, das zeigt, wie man jedem Thema auf den Grund geht; für eine Lektion mit den Tatsachen zu Ihrem bräuchte ich ein Sprachmodell.',
        'La lezione è pronta: **{{about}}**. Si segue accanto alla conversazione e ricorda dove ti fermi. È un esempio già scritto che mostra come approfondire qualsiasi argomento; per una lezione con i fatti del tuo mi servirebbe un modello linguistico.',
        'La lección está lista: **{{about}}**. Se recorre junto a la conversación y recuerda dónde te detienes. Es un ejemplo ya escrito que muestra cómo llegar al fondo de cualquier tema; para una lección con los datos del tuyo necesitaría un modelo de lenguaje.',
        'A lição está pronta: **{{about}}**. Percorre-se ao lado da conversa e lembra-se de onde se parou. É um exemplo já escrito que mostra como aprofundar qualquer assunto; para uma lição com os factos deste seria preciso um modelo de linguagem.',
      ),
    },
    saysWhere,
    {
      does: 'say',
      unless: 'about',
      words: words(
        'D’accord. Dites-moi le sujet quand vous le voudrez, et j’écrirai la leçon.',
        'All right. Tell me the subject whenever you like, and I’ll write the lesson.',
        'In Ordnung. Nennen Sie mir das Thema, wann Sie möchten, dann schreibe ich die Lektion.',
        'Va bene. Dimmi l’argomento quando vuoi, e scriverò la lezione.',
        'De acuerdo. Dime el tema cuando quieras y escribiré la lección.',
        'Muito bem. Basta indicar o assunto mais tarde para a lição ser escrita.',
      ),
    },
  ],
  next: [
    {
      name: 'lessonPackage',
      hears: ({ plain }, known) => (known['about'] && asksForPackage(plain) ? known : undefined),
      steps: [packs, saysWhere],
    },
  ],
};
