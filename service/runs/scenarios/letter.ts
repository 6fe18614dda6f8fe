import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { FollowUp, Known, Scenario, Words } from '../../area/scenario.ts';
import { closingIn, nameIn } from '../../memory/facts.ts';
import { letterSkill } from '../skills/letter.ts';
import { FILE_HAS_CHANGED } from './freeAnswer.ts';

const PATH: Words = {
  en: 'letter-{{file}}.md',
  fr: 'lettre-{{file}}.md',
  de: 'brief-{{file}}.md',
  it: 'lettera-{{file}}.md',
  es: 'carta-{{file}}.md',
  pt: 'carta-{{file}}.md',
};

/** Stands in the letter until the person says what they ask for. */
const ONE_SENTENCE: Words = {
  fr: '[une phrase]',
  en: '[one sentence]',
  de: '[ein Satz]',
  it: '[una frase]',
  es: '[una frase]',
  pt: '[uma frase]',
};

/** How it ends, until the agent remembers how the person does it. */
const CLOSING: Words = {
  fr: 'Meilleures salutations',
  en: 'Kind regards',
  de: 'Freundliche Grüsse',
  it: 'Cordiali saluti',
  es: 'Un cordial saludo,',
  pt: 'Com os melhores cumprimentos,',
};
const SENDER: Words = {
  fr: '[votre nom]',
  en: '[your name]',
  de: '[Ihr Name]',
  it: '[il tuo nome]',
  es: '[tu nombre]',
  pt: '[nome]',
};

/** The line of the letter that says it. */
const ASKING: Words = {
  fr: 'Ce que je vous demande : {{ask}}',
  en: 'What I ask of you: {{ask}}',
  de: 'Worum ich Sie bitte: {{ask}}',
  it: 'Che cosa le chiedo: {{ask}}',
  es: 'Lo que le pido: {{ask}}',
  pt: 'O que lhe peço: {{ask}}',
};
const ASKED_BEFORE: Words = {
  fr: 'Ce que je vous demande : {{asked}}',
  en: 'What I ask of you: {{asked}}',
  de: 'Worum ich Sie bitte: {{asked}}',
  it: 'Che cosa le chiedo: {{asked}}',
  es: 'Lo que le pido: {{asked}}',
  pt: 'O que lhe peço: {{asked}}',
};

/** Words that everybody reads differently, in plain letters. */
const VAGUE: Record<Locale, RegExp> = {
  fr: /\b(bientot|rapidement|vite|des que possible|au plus vite|prochainement|dans les meilleurs delais)\b/,
  en: /\b(soon|asap|as soon as possible|quickly|shortly|promptly|as early as possible)\b/,
  de: /\b(baldmoglichst|bald|(so )?(schnell|rasch)(stmoglich| wie moglich)?|zeitnah|demnachst|umgehend)\b/,
  it: /\b(presto|al piu presto|rapidamente|velocemente|a breve|quanto prima)\b/,
  es: /\b(pronto|lo antes posible|rapidamente|cuanto antes|en breve)\b/,
  pt: /\b(em breve|rapidamente|depressa|o mais rapido possivel|(o )?quanto antes|brevemente)\b/,
};
const LONGEST_SENTENCE = 25;

/** Puts the sentence with the request into the letter, and checks whether it is short and clear. */
const askInLetter: FollowUp = {
  name: 'askInLetter',
  hears({ said, text, plain, locale, courtesy, asks, changes }, { ask: asked = '' }) {
    const words = text.split(' ').length;
    if (asks || changes || courtesy === 'thanks' || words < 2) return undefined;
    const found = VAGUE[locale].exec(plain);
    const vague = found && text.slice(found.index, found.index + found[0].length);
    const clear = words <= LONGEST_SENTENCE;
    const verdict: Known = vague ? { vague } : clear ? { clear: 'yes' } : { long: 'yes' };
    return { ask: said, asked, count: String(words), ...verdict };
  },
  steps: [
    {
      does: 'use',
      tool: 'edit',
      hands: true,
      failure: FILE_HAS_CHANGED,
      words: {
        fr: 'Met votre demande dans la lettre',
        en: 'Puts your request into the letter',
        de: 'Setzt Ihre Bitte in den Brief',
        it: 'Mette la tua richiesta nella lettera',
        es: 'Pone tu petición en la carta',
        pt: 'Põe o pedido na carta',
      },
      with: { path: PATH, edits: [{ find: ASKED_BEFORE, replace: ASKING }] },
    },
    {
      does: 'say',
      when: 'vague',
      words: {
        fr: `Votre phrase est dans la lettre, mot pour mot. Un passage peut être mal compris : « {{vague}} » ne veut pas dire la même chose pour tout le monde.

Renvoyez-moi la phrase avec une date, et je la remplace.`,
        en: `Your sentence is in the letter, word for word. One part can be misunderstood: “{{vague}}” means something else to everybody.

Send me the sentence again with a date, and I replace it.`,
        de: `Ihr Satz steht im Brief, Wort für Wort. Eine Stelle kann man missverstehen: «{{vague}}» heisst für jeden etwas anderes.

Schicken Sie mir den Satz noch einmal mit einem Datum, dann ersetze ich ihn.`,
        it: `La tua frase è nella lettera, parola per parola. Un punto può essere frainteso: «{{vague}}» per ognuno vuol dire qualcosa di diverso.

Rimandami la frase con una data e la sostituisco.`,
        es: `Tu frase está en la carta, palabra por palabra. Una parte puede malinterpretarse: «{{vague}}» significa algo distinto para cada cual.

Envíame otra vez la frase con una fecha y la sustituyo.`,
        pt: `A frase está na carta, palavra por palavra. Uma parte pode ser mal entendida: «{{vague}}» não quer dizer o mesmo para toda a gente.

Com uma nova frase que tenha uma data, substituo esta.`,
      },
    },
    {
      does: 'say',
      when: 'long',
      words: {
        fr: `Votre demande est dans la lettre, mot pour mot. Elle compte {{count}} mots : au-delà de vingt-cinq, on doit souvent relire.

Renvoyez-la-moi plus courte, et je la remplace. Les faits ont leur place plus bas.`,
        en: `Your request is in the letter, word for word. It has {{count}} words: beyond twenty-five, people often have to read twice.

Send it again in fewer words, and I replace it. What happened has its place further down.`,
        de: `Ihre Bitte steht im Brief, Wort für Wort. Sie hat {{count}} Wörter: Ab fünfundzwanzig muss man oft zweimal lesen.

Schicken Sie sie mir noch einmal mit weniger Wörtern, dann ersetze ich sie. Was geschehen ist, hat weiter unten seinen Platz.`,
        it: `La tua richiesta è nella lettera, parola per parola. Ha {{count}} parole: oltre le venticinque spesso bisogna rileggere.

Rimandamela con meno parole e la sostituisco. I fatti hanno il loro posto più in basso.`,
        es: `Tu petición está en la carta, palabra por palabra. Tiene {{count}} palabras: a partir de veinticinco, a menudo hay que leer dos veces.

Envíamela otra vez con menos palabras y la sustituyo. Lo ocurrido tiene su sitio más abajo.`,
        pt: `O pedido está na carta, palavra por palavra. Tem {{count}} palavras: acima de vinte e cinco, é frequente ter de ler duas vezes.

Com menos palavras, substituo-o. Os factos têm o seu lugar mais abaixo.`,
      },
    },
    {
      does: 'say',
      when: 'clear',
      words: {
        fr: `Votre phrase est dans la lettre, mot pour mot. Elle est courte ({{count}} mots) et ne contient aucun terme vague comme « bientôt ».

Il reste à compléter les passages entre [crochets].`,
        en: `Your sentence is in the letter, word for word. It is short ({{count}} words), and has no vague word such as “soon”.

What is left to fill in stands in [brackets].`,
        de: `Ihr Satz steht im Brief, Wort für Wort. Er ist kurz ({{count}} Wörter) und enthält kein ungenaues Wort wie «bald».

Was noch auszufüllen ist, steht in [Klammern].`,
        it: `La tua frase è nella lettera, parola per parola. È breve ({{count}} parole) e non contiene parole vaghe come «presto».

Restano da completare i punti tra [parentesi].`,
        es: `Tu frase está en la carta, palabra por palabra. Es breve ({{count}} palabras) y no tiene términos vagos como «pronto».

Lo que falta por completar está entre [corchetes].`,
        pt: `A frase está na carta, palavra por palavra. É curta ({{count}} palavras) e não tem termos vagos como «em breve».

O que falta preencher está entre [parênteses].`,
      },
    },
  ],
};

/** Drafts a letter, reads it again and makes it shorter. */
export const letter: Scenario = {
  name: 'letter',
  title: 'Writes a letter, and improves it',
  skill: letterSkill,
  suits: ({ plain }) =>
    /(?<!\p{L})(letter|(e-?)?mail|lettre|courriel|(einen|den) brief|brief an|lettera|carta|correo)(?!\p{L})/u.test(
      plain,
    ),
  reads: ({ locale }) => ({
    ask: ONE_SENTENCE[locale],
    closing: CLOSING[locale],
    sender: SENDER[locale],
  }),
  remembers(memories) {
    const sender = memories.map(nameIn).find(Boolean);
    const closing = memories.map(closingIn).find(Boolean);
    return { ...(sender && { sender }), ...(closing && { closing }) };
  },
  next: [askInLetter],
  steps: [
    {
      does: 'think',
      words: {
        en: 'Whoever gets this letter reads it between two others. What it is about belongs on top, what is asked for right below, and the rest must be short.',
        fr: 'La personne qui reçoit cette lettre la lit entre deux autres. Le sujet vient en tête, la demande juste après, et le reste doit être bref.',
        de: 'Wer diesen Brief bekommt, liest ihn zwischen zwei anderen. Worum es geht, gehört nach oben, die Bitte gleich darunter, und der Rest muss kurz sein.',
        it: 'Chi riceve questa lettera la legge tra altre due. L’argomento va in alto, la richiesta subito sotto, e il resto deve essere breve.',
        es: 'Quien reciba esta carta la leerá entre otras dos. El asunto va arriba, la petición justo debajo y el resto debe ser breve.',
        pt: 'Quem recebe esta carta lê-a entre outras duas. O assunto vem em cima, o pedido logo abaixo, e o resto tem de ser breve.',
      },
    },
    {
      does: 'use',
      tool: 'write',
      words: {
        en: 'Writes a first draft',
        fr: 'Écrit un premier jet',
        de: 'Schreibt einen ersten Entwurf',
        it: 'Scrive una prima stesura',
        es: 'Escribe un primer borrador',
        pt: 'Escreve um primeiro rascunho',
      },
      with: {
        path: PATH,
        text: {
          en: `**{{title}}**

Dear [name],

I hope that you are well and I am writing to you today because of the above.

What I ask of you: {{ask}}

What led to it:

- [what happened, with the date]
- [what has been tried]

Please let me know by [date] whether this is possible.

Thank you in advance for taking the time to look into this matter.

{{closing}}
{{sender}}
`,
          fr: `**{{title}}**

Bonjour [nom],

J’espère que vous allez bien et je vous écris aujourd’hui au sujet de ce qui est mentionné ci-dessus.

Ce que je vous demande : {{ask}}

Ce qui s’est passé :

- [les faits, avec la date]
- [ce qui a déjà été tenté]

Merci de me dire d’ici au [date] si c’est possible.

Je vous remercie d’avance du temps que vous voudrez bien consacrer à cette affaire.

{{closing}}
{{sender}}
`,
          de: `**{{title}}**

Guten Tag [Name]

Ich hoffe, es geht Ihnen gut, und ich schreibe Ihnen heute wegen der oben genannten Sache.

Worum ich Sie bitte: {{ask}}

Wie es dazu kam:

- [was geschehen ist, mit Datum]
- [was schon versucht wurde]

Bitte sagen Sie mir bis [Datum], ob das möglich ist.

Ich danke Ihnen im Voraus dafür, dass Sie sich die Zeit nehmen, diese Angelegenheit zu prüfen.

{{closing}}
{{sender}}
`,
          it: `**{{title}}**

Buongiorno [nome],

spero che stia bene e le scrivo oggi in merito a quanto indicato sopra.

Che cosa le chiedo: {{ask}}

Come ci si è arrivati:

- [che cosa è successo, con la data]
- [che cosa si è già tentato]

Mi faccia sapere entro il [data] se è possibile.

La ringrazio in anticipo per il tempo che vorrà dedicare a esaminare la questione.

{{closing}}
{{sender}}
`,
          es: `**{{title}}**

Buenos días, [nombre]:

Espero que se encuentre bien y le escribo hoy en relación con lo mencionado arriba.

Lo que le pido: {{ask}}

Cómo se llegó a esto:

- [qué ocurrió, con la fecha]
- [qué se ha intentado ya]

Dígame, por favor, antes del [fecha] si es posible.

Le agradezco de antemano el tiempo que pueda dedicar a examinar este asunto.

{{closing}}
{{sender}}
`,
          pt: `**{{title}}**

Bom dia, [nome],

Espero que se encontre bem e escrevo-lhe hoje a propósito do que está indicado acima.

O que lhe peço: {{ask}}

Como se chegou aqui:

- [o que aconteceu, com a data]
- [o que já se tentou]

Peço que me diga até [data] se é possível.

Agradeço desde já o tempo que possa dedicar à análise deste assunto.

{{closing}}
{{sender}}
`,
        },
      },
    },
    {
      does: 'use',
      tool: 'read',
      words: {
        en: 'Reads it as if it had come in the post',
        fr: 'La relit comme si elle arrivait par la poste',
        de: 'Liest ihn, als wäre er mit der Post gekommen',
        it: 'La rilegge come se fosse arrivata per posta',
        es: 'La relee como si hubiera llegado por correo',
        pt: 'Relê-a como se tivesse chegado pelo correio',
      },
      with: { path: PATH },
    },
    {
      does: 'use',
      tool: 'edit',
      words: {
        en: 'Takes out what nobody needs',
        fr: 'Retire ce dont personne n’a besoin',
        de: 'Streicht, was niemand braucht',
        it: 'Toglie quello che non serve a nessuno',
        es: 'Quita lo que nadie necesita',
        pt: 'Tira o que ninguém precisa',
      },
      hands: true,
      with: {
        path: PATH,
        edits: [
          {
            find: {
              en: 'I hope that you are well and I am writing to you today because of the above.\n\n',
              fr: 'J’espère que vous allez bien et je vous écris aujourd’hui au sujet de ce qui est mentionné ci-dessus.\n\n',
              de: 'Ich hoffe, es geht Ihnen gut, und ich schreibe Ihnen heute wegen der oben genannten Sache.\n\n',
              it: 'spero che stia bene e le scrivo oggi in merito a quanto indicato sopra.\n\n',
              es: 'Espero que se encuentre bien y le escribo hoy en relación con lo mencionado arriba.\n\n',
              pt: 'Espero que se encontre bem e escrevo-lhe hoje a propósito do que está indicado acima.\n\n',
            },
            replace: '',
          },
          {
            find: {
              en: 'Thank you in advance for taking the time to look into this matter.',
              fr: 'Je vous remercie d’avance du temps que vous voudrez bien consacrer à cette affaire.',
              de: 'Ich danke Ihnen im Voraus dafür, dass Sie sich die Zeit nehmen, diese Angelegenheit zu prüfen.',
              it: 'La ringrazio in anticipo per il tempo che vorrà dedicare a esaminare la questione.',
              es: 'Le agradezco de antemano el tiempo que pueda dedicar a examinar este asunto.',
              pt: 'Agradeço desde já o tempo que possa dedicar à análise deste assunto.',
            },
            replace: {
              en: 'Thank you.',
              fr: 'Merci beaucoup.',
              de: 'Vielen Dank.',
              it: 'Grazie.',
              es: 'Muchas gracias.',
              pt: 'Desde já, o meu agradecimento.',
            },
          },
        ],
      },
    },
    {
      does: 'say',
      words: {
        en: `The letter is laid out after a written example, and shorter than my first draft. The places in [brackets] are yours: the name, what you ask for, what happened, and until when you need the answer.

Send me the sentence with your request, and I put it in and check whether it is short and clear.`,
        fr: `La lettre suit un exemple écrit d’avance, et elle est plus courte que mon premier jet. Les passages entre [crochets] vous reviennent : le nom, votre demande, les faits et le délai de réponse.

Envoyez-moi la phrase de votre demande, et je l’y mets en vérifiant qu’elle est courte et claire.`,
        de: `Der Brief folgt einem geschriebenen Beispiel und ist kürzer als mein erster Entwurf. Die Stellen in [Klammern] gehören Ihnen: der Name, Ihre Bitte, was geschehen ist und bis wann Sie die Antwort brauchen.

Schicken Sie mir den Satz mit Ihrer Bitte, dann setze ich ihn ein und prüfe, ob er kurz und klar ist.`,
        it: `La lettera segue un esempio già scritto, ed è più breve della prima stesura. I punti tra [parentesi] spettano a te: il nome, la richiesta, i fatti e la data entro cui ti serve la risposta.

Mandami la frase con la tua richiesta e la inserisco, controllando che sia breve e chiara.`,
        es: `La carta sigue un ejemplo ya escrito, y es más breve que el primer borrador. Los lugares entre [corchetes] son tuyos: el nombre, la petición, los hechos y la fecha en que necesitas la respuesta.

Envíame la frase de tu petición y la pongo en su sitio, comprobando que sea breve y clara.`,
        pt: `A carta segue um exemplo já escrito, e está mais curta do que o primeiro rascunho. Falta preencher o que está entre [parênteses]: o nome, o pedido, os factos e a data da resposta.

Com a frase do pedido, ponho-a na carta e verifico se é curta e clara.`,
      },
    },
  ],
};
