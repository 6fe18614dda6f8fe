import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { FollowUp, Known, Scenario, Words } from '../../area/scenario.ts';
import { htmlText } from '../texts.ts';
import { webPageSkill } from '../skills/webPage.ts';
import { FILE_HAS_CHANGED, tellsSomething } from './freeAnswer.ts';

const PATH = '{{file}}.html';
const NARROW = 'main { margin: 0 auto; }';
const WIDE = `main { margin: 0 auto; max-width: 36rem; }
      @media (prefers-color-scheme: dark) {
        body { background: #14181c; color: #e8ecef; }
      }`;

/** One file with everything in it, so that it can be passed on as it is. */
function page(locale: Locale, intro: string, parts: readonly [title: string, text: string][]) {
  const sections = parts.map(([title, text]) => `      <h2>${title}</h2>\n      <p>${text}</p>`);
  return `<!doctype html>
<html lang="${locale}">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width" />
    <title>{{html}}</title>
    <style>
      body { font: 1.1rem/1.6 system-ui, sans-serif; padding: 2rem 1.25rem; }
      ${NARROW}
    </style>
  </head>
  <body>
    <main>
      <h1>{{html}}</h1>
      <p>${intro}</p>
${sections.join('\n')}
    </main>
  </body>
</html>
`;
}

/** These stand on the page until the person says what belongs there. */
const ABOUT: Words = {
  fr: 'Deux phrases. La seconde dit pourquoi il vaut la peine de venir.',
  en: 'Two sentences. The second one says why it is worth coming.',
  de: 'Zwei Sätze. Der zweite sagt, warum es sich lohnt zu kommen.',
  it: 'Due frasi. La seconda dice perché vale la pena venire.',
  es: 'Dos frases. La segunda dice por qué vale la pena venir.',
  pt: 'Duas frases. A segunda diz por que vale a pena vir.',
};
const DETAILS: Words = {
  fr: 'Le lieu, le jour et l’heure, et une personne à contacter.',
  en: 'The place, the day and the time, and somebody to ask.',
  de: 'Der Ort, der Tag und die Zeit, und wen man fragen kann.',
  it: 'Il luogo, il giorno e l’ora, e a chi rivolgersi.',
  es: 'El lugar, el día y la hora, y a quién preguntar.',
  pt: 'O local, o dia e a hora, e um contacto.',
};

/** Puts on the page what the person tells: first where and when it is, then what it is about. */
const tellOnPage: FollowUp = {
  name: 'tellOnPage',
  hears(answer, { details, complete }): Known | undefined {
    if (!tellsSomething(answer) || complete !== undefined) return undefined;
    const told = htmlText(answer.said);
    const { locale } = answer;
    return details === DETAILS[locale]
      ? { details: told, before: details, told }
      : { complete: 'yes', before: ABOUT[locale], told };
  },
  steps: [
    {
      does: 'use',
      tool: 'edit',
      hands: true,
      failure: FILE_HAS_CHANGED,
      words: {
        fr: 'Le met sur la page',
        en: 'Puts it on the page',
        de: 'Setzt es auf die Seite',
        it: 'Lo mette sulla pagina',
        es: 'Lo pone en la página',
        pt: 'Põe-no na página',
      },
      with: {
        path: PATH,
        edits: [{ find: '<p>{{before}}</p>', replace: '<p>{{told}}</p>' }],
      },
    },
    {
      does: 'say',
      unless: 'complete',
      words: {
        fr: 'C’est sur la page, mot pour mot. Il manque encore l’essentiel : dites-moi en deux phrases de quoi il s’agit et pourquoi il vaut la peine de venir.',
        en: 'That is on the page now, word for word. The main thing is still missing: tell me in two sentences what it is about, and why it is worth coming.',
        de: 'Das steht jetzt auf der Seite, Wort für Wort. Das Wichtigste fehlt noch: Sagen Sie mir in zwei Sätzen, worum es geht und warum es sich lohnt zu kommen.',
        it: 'Ora è sulla pagina, parola per parola. Manca ancora la cosa principale: dimmi in due frasi di che cosa si tratta e perché vale la pena venire.',
        es: 'Ya está en la página, palabra por palabra. Falta todavía lo principal: dime en dos frases de qué se trata y por qué vale la pena venir.',
        pt: 'Já está na página, palavra por palavra. Falta ainda o principal: duas frases sobre o que é e por que vale a pena vir.',
      },
    },
    {
      does: 'say',
      when: 'complete',
      words: {
        fr: 'La page est complète : il n’y reste aucune indication à remplacer. Ouvrez-la une fois sur votre téléphone avant de l’envoyer.',
        en: 'The page is complete: no placeholder is left on it. Open it once on your phone before you send it.',
        de: 'Die Seite ist vollständig: Kein Platzhalter steht mehr darauf. Öffnen Sie sie einmal am Telefon, bevor Sie sie verschicken.',
        it: 'La pagina è completa: non resta nessuna indicazione da sostituire. Aprila una volta sul telefono prima di inviarla.',
        es: 'La página está completa: no queda ninguna indicación por sustituir. Ábrela una vez en el teléfono antes de enviarla.',
        pt: 'A página está completa: não resta nenhuma indicação por substituir. Convém abri-la uma vez no telemóvel antes de a enviar.',
      },
    },
  ],
};

/** Makes a small web page, and improves it. */
export const webPage: Scenario = {
  name: 'webPage',
  title: 'Makes a small web page',
  skill: webPageSkill,
  suits: ({ plain }) =>
    /(?<!\p{L})(web ?(page|site|seite)|(page|site|pagina|sito|sitio) (web|internet)|um site)(?!\p{L})/u.test(
      plain,
    ),
  reads: ({ locale }) => ({ about: ABOUT[locale], details: DETAILS[locale] }),
  next: [tellOnPage],
  steps: [
    {
      does: 'think',
      words: {
        en: 'A page that people open on their phones: one column, two questions answered, nothing to load. It fits into a single file.',
        fr: 'Une page que l’on ouvre sur son téléphone : une colonne, deux réponses, rien à charger. Elle tient dans un seul fichier.',
        de: 'Eine Seite, die man am Telefon öffnet: eine Spalte, zwei beantwortete Fragen, nichts nachzuladen. Sie passt in eine einzige Datei.',
        it: 'Una pagina che si apre dal telefono: una colonna, due risposte, niente da caricare. Sta in un solo file.',
        es: 'Una página que se abre en el teléfono: una columna, dos respuestas, nada que cargar. Cabe en un solo archivo.',
        pt: 'Uma página que se abre no telemóvel: uma coluna, duas respostas, nada para carregar. Cabe num só ficheiro.',
      },
    },
    {
      does: 'use',
      tool: 'write',
      words: {
        en: 'Writes the page',
        fr: 'Écrit la page',
        de: 'Schreibt die Seite',
        it: 'Scrive la pagina',
        es: 'Escribe la página',
        pt: 'Escreve a página',
      },
      with: {
        path: PATH,
        text: {
          fr: page('fr', 'Tout ce qu’il faut savoir, sur une page.', [
            ['De quoi s’agit-il ?', '{{about}}'],
            ['Où, quand et avec qui ?', '{{details}}'],
          ]),
          en: page('en', 'Everything that you need to know, on one page.', [
            ['What is it about?', '{{about}}'],
            ['Where, when and with whom?', '{{details}}'],
          ]),
          de: page('de', 'Alles, was man wissen muss, auf einer Seite.', [
            ['Worum geht es?', '{{about}}'],
            ['Wo, wann und mit wem?', '{{details}}'],
          ]),
          it: page('it', 'Tutto quello che serve sapere, su una pagina.', [
            ['Di che cosa si tratta?', '{{about}}'],
            ['Dove, quando e con chi?', '{{details}}'],
          ]),
          es: page('es', 'Todo lo que hay que saber, en una página.', [
            ['¿De qué se trata?', '{{about}}'],
            ['¿Dónde, cuándo y con quién?', '{{details}}'],
          ]),
          pt: page('pt', 'Tudo o que é preciso saber, numa página.', [
            ['De que se trata?', '{{about}}'],
            ['Onde, quando e com quem?', '{{details}}'],
          ]),
        },
      },
    },
    {
      does: 'use',
      tool: 'edit',
      words: {
        en: 'Makes it readable on wide screens and at night',
        fr: 'La rend lisible sur grand écran et la nuit',
        de: 'Macht sie auf breiten Bildschirmen und nachts lesbar',
        it: 'La rende leggibile su schermi larghi e di notte',
        es: 'La hace legible en pantallas anchas y de noche',
        pt: 'Torna-a legível em ecrãs largos e à noite',
      },
      hands: true,
      with: { path: PATH, edits: [{ find: NARROW, replace: WIDE }] },
    },
    {
      does: 'use',
      tool: 'bash',
      words: {
        en: 'Looks how large it has become',
        fr: 'Regarde quelle taille elle fait',
        de: 'Sieht nach, wie gross sie geworden ist',
        it: 'Guarda quanto è diventata grande',
        es: 'Mira qué tamaño tiene',
        pt: 'Vê que tamanho tem',
      },
      with: { command: `wc ${PATH}` },
    },
    {
      does: 'say',
      words: {
        en: `The page **{{title}}** is in \`${PATH}\`. It is one file: send it as it is, or put it on any web space.

The two answers still hold placeholders of a written example. Tell me the place, the time and whom to ask, and I put them on the page.`,
        fr: `La page **{{title}}** se trouve dans \`${PATH}\`. C’est un seul fichier : envoyez-le tel quel ou déposez-le sur n’importe quel hébergement.

Les deux réponses contiennent encore les indications d’un exemple écrit d’avance. Donnez-moi le lieu, l’heure et la personne à contacter, et je les mets sur la page.`,
        de: `Die Seite **{{title}}** steht in \`${PATH}\`. Es ist eine einzige Datei: Verschicken Sie sie, wie sie ist, oder legen Sie sie auf einen beliebigen Webspace.

In den zwei Antworten stehen noch die Platzhalter eines geschriebenen Beispiels. Nennen Sie mir Ort, Zeit und Ansprechperson, dann trage ich sie ein.`,
        it: `La pagina **{{title}}** è in \`${PATH}\`. È un solo file: invialo così com’è o mettilo su qualsiasi spazio web.

Le due risposte contengono ancora le indicazioni di un esempio già scritto. Dimmi il luogo, l’ora e a chi rivolgersi, e li metto sulla pagina.`,
        es: `La página **{{title}}** está en \`${PATH}\`. Es un solo archivo: envíalo tal cual o súbelo a cualquier espacio web.

Las dos respuestas contienen todavía las indicaciones de un ejemplo ya escrito. Dime el lugar, la hora y a quién preguntar, y los pongo en la página.`,
        pt: `A página **{{title}}** está em \`${PATH}\`. É um só ficheiro: pode ser enviado como está ou colocado em qualquer espaço web.

As duas respostas ainda têm as indicações de um exemplo já escrito. Com o local, a hora e o contacto, completo a página.`,
      },
    },
  ],
};
