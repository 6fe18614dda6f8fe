import type { Scenario, Step } from '../../area/scenario.ts';
import { words } from '../../area/words.ts';
import { workIn } from './mailLook.ts';

const look = (wants: 'all' | 'people'): Step => ({
  does: 'use',
  tool: 'mail_look',
  with: { wants },
  keeps: 'found',
  words: words(
    'Regarde les nouveaux e-mails',
    'Looks at the new mails',
    'Sieht die neuen E-Mails durch',
    'Guarda le nuove e-mail',
    'Mira los correos nuevos',
    'Vê os novos e-mails',
  ),
  failure: words(
    'Votre boîte aux lettres ne répond pas. Les e-mails seront repris la prochaine fois.',
    'Your mailbox doesn’t answer. The mails will be looked at next time.',
    'Ihr Postfach antwortet nicht. Die E-Mails kommen beim nächsten Mal an die Reihe.',
    'La tua casella non risponde. Le e-mail saranno riprese la prossima volta.',
    'Tu buzón no responde. Los correos se revisarán la próxima vez.',
    'A caixa de correio não responde. Os e-mails serão vistos da próxima vez.',
  ),
});

/** Files what there is to tell, and says it. */
const ends: readonly Step[] = [
  {
    does: 'use',
    tool: 'task_report',
    when: ['found', 'isPlanned'],
    with({ made, known: { found = '' } }) {
      const [title = '', ...summary] = found.split('\n');
      return made === 0 ? { title, summary: summary.join('\n').trim() } : undefined;
    },
    words: words(
      'Dépose le résultat',
      'Files the result',
      'Legt das Ergebnis ab',
      'Deposita il risultato',
      'Deja el resultado',
      'Entrega o resultado',
    ),
  },
  { does: 'say', when: 'found', words: '{{found}}' },
  {
    does: 'say',
    unless: 'found',
    words: words(
      'Aucun nouvel e-mail cette fois.',
      'No new mail this time.',
      'Diesmal keine neuen E-Mails.',
      'Nessuna nuova e-mail questa volta.',
      'Ningún correo nuevo esta vez.',
      'Nenhum e-mail novo desta vez.',
    ),
  },
];

const mailWatch: Scenario = {
  name: 'mailWatch',
  title: 'Tells of new mails that somebody has written',
  steps: [look('people'), ...ends],
};

const mailMorning: Scenario = {
  name: 'mailMorning',
  title: 'Sorts new mails, drafts answers and sums up',
  steps: [
    look('all'),
    {
      does: 'use',
      tool: 'mail_look',
      when: 'found',
      with: { wants: 'work' },
      keeps: 'work',
      words: words(
        'Cherche ce qui attend une réponse',
        'Looks for what waits for an answer',
        'Sucht, was auf eine Antwort wartet',
        'Cerca ciò che attende una risposta',
        'Busca lo que espera una respuesta',
        'Procura o que espera resposta',
      ),
    },
    {
      does: 'use',
      tool: 'mail_move',
      when: 'work',
      with: ({ made, known }) => workIn(known['work']).move[made],
      words: words(
        'Range les lettres d’information',
        'Files the newsletters',
        'Legt die Newsletter ab',
        'Archivia le newsletter',
        'Ordena los boletines',
        'Arruma as newsletters',
      ),
    },
    {
      does: 'use',
      tool: 'mail_draft',
      when: 'work',
      with({ made, known, locale }) {
        const answers = workIn(known['work']).answer[made];
        return answers === undefined ? undefined : { answers, text: DRAFT[locale] };
      },
      words: words(
        'Prépare une réponse',
        'Drafts an answer',
        'Entwirft eine Antwort',
        'Prepara una risposta',
        'Prepara una respuesta',
        'Prepara uma resposta',
      ),
    },
    ...ends,
  ],
};

/** Planned runs without a model, of tasks that were begun from the examples of these names. */
export const mailTasks: readonly Scenario[] = [mailMorning, mailWatch];

const DRAFT = words(
  'Bonjour,\n\nMerci pour votre message. Je m’en occupe et vous réponds bientôt.\n\nMeilleures salutations',
  'Hello,\n\nThank you for your message. I’ll look into it and get back to you soon.\n\nBest regards',
  'Guten Tag\n\nVielen Dank für Ihre Nachricht. Ich kümmere mich darum und melde mich bald.\n\nFreundliche Grüsse',
  'Buongiorno,\n\ngrazie per il messaggio. Me ne occupo e le rispondo presto.\n\nCordiali saluti',
  'Hola:\n\nGracias por su mensaje. Me ocupo de ello y le respondo pronto.\n\nUn cordial saludo',
  'Olá,\n\nObrigado pela sua mensagem. Vou tratar do assunto e respondo em breve.\n\nCom os melhores cumprimentos',
);
