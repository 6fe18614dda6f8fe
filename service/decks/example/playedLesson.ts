import type { Scenario } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { asksForNewWork } from '../../runs/request.ts';
import { laidOutSkill } from '../laidOut/laidOutSkill.ts';
import { LESSON_SLIDES, LESSON_TITLE } from './lessonSlides.ts';
import { ADDS_SLIDE, NEW, PACKAGE, packs, PRESENTATION, saysWhere } from './presentation.ts';
import { workAlong } from './workAlong.ts';

// In plain letters.

/** Slides that people do something with. */
const TO_WORK_WITH =
  /(?<!\p{L})(interactiv|interaktiv|interattiv|interativ)|(?<!\p{L})(with|and|avec|et|mit|und|con|e|y|com)(?:\s\p{L}+){0,3}? (films?|videos?|filme|filmati?|peliculas?|quiz|questions|fragen|domande|preguntas|perguntas)(?!\p{L})/u;

/** Lays out a lesson that people answer, slide by slide. */
export const playedLesson: Scenario = {
  name: 'playedLesson',
  title: 'Lays out a lesson with a film and questions, slide by slide',
  skill: laidOutSkill,
  suits: (request) =>
    asksForNewWork(request) &&
    PRESENTATION.test(request.plain) &&
    NEW.test(request.plain) &&
    TO_WORK_WITH.test(request.plain),
  reads: ({ locale, plain }) => ({
    about: LESSON_TITLE[locale],
    ...(PACKAGE.test(plain) && { package: 'dvp' }),
  }),
  steps: [
    {
      does: 'think',
      words: words(
        'Des diapositives avec lesquelles on travaille : d’abord un film, puis des chiffres à lire, des réponses à ouvrir, et trois questions. Le résultat vient à la fin.',
        'Slides to work with: first a film, then figures to read, answers to open, and three questions. The result comes at the end.',
        'Folien, mit denen man arbeitet: zuerst ein Film, dann Zahlen zum Lesen, Antworten zum Aufklappen und drei Fragen. Am Ende kommt das Ergebnis.',
        'Diapositive con cui si lavora: prima un filmato, poi cifre da leggere, risposte da aprire e tre domande. Il risultato arriva alla fine.',
        'Diapositivas con las que se trabaja: primero una película, luego cifras que leer, respuestas que abrir y tres preguntas. El resultado llega al final.',
        'Diapositivos com que se trabalha: primeiro um filme, depois números para ler, respostas para abrir e três perguntas. O resultado vem no fim.',
      ),
    },
    {
      does: 'use',
      tool: 'design_presentation',
      words: words(
        'Choisit le style',
        'Chooses the look',
        'Wählt das Aussehen',
        'Sceglie lo stile',
        'Elige el estilo',
        'Escolhe o estilo',
      ),
      with: { title: LESSON_TITLE, slides: LESSON_SLIDES.length, look: 'training' },
    },
    {
      does: 'use',
      tool: 'design_slide',
      words: words(
        'Compose une diapositive',
        'Lays out a slide',
        'Gestaltet eine Folie',
        'Compone una diapositiva',
        'Compone una diapositiva',
        'Compõe um diapositivo',
      ),
      with({ made }) {
        const slide = LESSON_SLIDES[made];
        return slide && { artifact: LESSON_TITLE, number: made + 1, slide };
      },
    },
    { ...packs, when: 'package' },
    {
      does: 'say',
      words: words(
        'La leçon est prête : lancez la présentation pour voir le film et répondre aux questions. C’est un exemple écrit d’avance sur les marées ; tout s’y modifie. Pour une leçon sur votre sujet, il me faudrait un modèle de langage.',
        'The lesson is ready: play the presentation to watch the film and answer the questions. It is a written example about the tides, and all of it can be changed. For a lesson on your own subject I’d need a language model.',
        'Die Lektion ist bereit: Spielen Sie die Präsentation ab, um den Film zu sehen und die Fragen zu beantworten. Es ist ein geschriebenes Beispiel über Ebbe und Flut, und alles darin lässt sich ändern. Für eine Lektion zu Ihrem Thema bräuchte ich ein Sprachmodell.',
        'La lezione è pronta: avvia la presentazione per vedere il filmato e rispondere alle domande. È un esempio già scritto sulle maree, e tutto si può modificare. Per una lezione sul tuo argomento mi servirebbe un modello linguistico.',
        'La lección está lista: reproduce la presentación para ver la película y responder a las preguntas. Es un ejemplo ya escrito sobre las mareas, y todo se puede cambiar. Para una lección sobre tu tema necesitaría un modelo de lenguaje.',
        'A lição está pronta: reproduzir a apresentação para ver o filme e responder às perguntas. É um exemplo já escrito sobre as marés, e tudo se pode alterar. Para uma lição sobre outro tema, precisaria de um modelo de linguagem.',
      ),
    },
    saysWhere,
  ],
  next: [
    {
      name: 'playedLessonSlide',
      hears: ({ plain }, known) =>
        ADDS_SLIDE.test(plain) ? { ...known, artifact: known['about'] ?? '' } : undefined,
      steps: workAlong.steps,
    },
    {
      name: 'playedLessonPackage',
      hears: ({ plain }, known) => (PACKAGE.test(plain) ? known : undefined),
      steps: [packs, saysWhere],
    },
  ],
};
