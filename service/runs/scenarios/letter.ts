import type { Scenario, Words } from '../../area/scenario.ts';

const PATH: Words = {
  en: 'letter-{{file}}.md',
  fr: 'lettre-{{file}}.md',
  de: 'brief-{{file}}.md',
  it: 'lettera-{{file}}.md',
  es: 'carta-{{file}}.md',
  pt: 'carta-{{file}}.md',
};

/** Drafts a letter, reads it again and makes it shorter. */
export const letter: Scenario = {
  name: 'letter',
  title: 'Writes a letter, and improves it',
  suits: ({ text }) =>
    /(?<!\p{L})(letter|e-?mail|lettre|courriel|(einen|den) brief|lettera|carta|correo)(?!\p{L})/iu.test(
      text,
    ),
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

What I ask of you: [one sentence]

What led to it:

- [what happened, with the date]
- [what has been tried]

Please let me know by [date] whether this is possible.

Thank you in advance for taking the time to look into this matter.

Kind regards
[your name]
`,
          fr: `**{{title}}**

Bonjour [nom],

J’espère que vous allez bien et je vous écris aujourd’hui au sujet de ce qui est mentionné ci-dessus.

Ce que je vous demande : [une phrase]

Ce qui s’est passé :

- [les faits, avec la date]
- [ce qui a déjà été tenté]

Merci de me dire d’ici au [date] si c’est possible.

Je vous remercie d’avance du temps que vous voudrez bien consacrer à cette affaire.

Meilleures salutations
[votre nom]
`,
          de: `**{{title}}**

Guten Tag [Name]

Ich hoffe, es geht Ihnen gut, und ich schreibe Ihnen heute wegen der oben genannten Sache.

Worum ich Sie bitte: [ein Satz]

Wie es dazu kam:

- [was geschehen ist, mit Datum]
- [was schon versucht wurde]

Bitte sagen Sie mir bis [Datum], ob das möglich ist.

Ich danke Ihnen im Voraus dafür, dass Sie sich die Zeit nehmen, diese Angelegenheit zu prüfen.

Freundliche Grüsse
[Ihr Name]
`,
          it: `**{{title}}**

Buongiorno [nome],

spero che stia bene e le scrivo oggi in merito a quanto indicato sopra.

Che cosa le chiedo: [una frase]

Come ci si è arrivati:

- [che cosa è successo, con la data]
- [che cosa si è già tentato]

Mi faccia sapere entro il [data] se è possibile.

La ringrazio in anticipo per il tempo che vorrà dedicare a esaminare la questione.

Cordiali saluti
[il tuo nome]
`,
          es: `**{{title}}**

Buenos días, [nombre]:

Espero que se encuentre bien y le escribo hoy en relación con lo mencionado arriba.

Lo que le pido: [una frase]

Cómo se llegó a esto:

- [qué ocurrió, con la fecha]
- [qué se ha intentado ya]

Dígame, por favor, antes del [fecha] si es posible.

Le agradezco de antemano el tiempo que pueda dedicar a examinar este asunto.

Un cordial saludo,
[tu nombre]
`,
          pt: `**{{title}}**

Bom dia, [nome],

Espero que se encontre bem e escrevo-lhe hoje a propósito do que está indicado acima.

O que lhe peço: [uma frase]

Como se chegou aqui:

- [o que aconteceu, com a data]
- [o que já se tentou]

Peço que me diga até [data] se é possível.

Agradeço desde já o tempo que possa dedicar à análise deste assunto.

Com os melhores cumprimentos,
[nome]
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
      hands: 'document',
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
        en: `The letter is written, and shorter than my first draft. Four places in [brackets] are yours: the name, what you ask for, what happened, and until when you need the answer.

Send me the sentence with your request, and I check whether it can be misunderstood.`,
        fr: `La lettre est écrite, et plus courte que mon premier jet. Les passages entre [crochets] vous reviennent : le nom, votre demande, les faits et le délai de réponse.

Envoyez-moi la phrase de votre demande, et je vérifie si elle peut être mal comprise.`,
        de: `Der Brief steht und ist kürzer als mein erster Entwurf. Die Stellen in [Klammern] gehören Ihnen: der Name, Ihre Bitte, was geschehen ist und bis wann Sie die Antwort brauchen.

Schicken Sie mir den Satz mit Ihrer Bitte, dann prüfe ich, ob man ihn missverstehen kann.`,
        it: `La lettera è scritta, e più breve della prima stesura. I punti tra [parentesi] spettano a te: il nome, la richiesta, i fatti e la data entro cui ti serve la risposta.

Mandami la frase con la tua richiesta e controllo se può essere fraintesa.`,
        es: `La carta está escrita, y más breve que el primer borrador. Los lugares entre [corchetes] son tuyos: el nombre, la petición, los hechos y la fecha en que necesitas la respuesta.

Envíame la frase de tu petición y compruebo si puede malinterpretarse.`,
        pt: `A carta está escrita, e mais curta do que o primeiro rascunho. Falta preencher o que está entre [parênteses]: o nome, o pedido, os factos e a data da resposta.

Com a frase do pedido, verifico se pode ser mal entendida.`,
      },
    },
  ],
};
