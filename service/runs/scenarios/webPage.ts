import type { Locale } from '#lib/core/texts/locale.ts';
import type { Scenario } from '../../area/scenario.ts';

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

/** Makes a small web page, and improves it. */
export const webPage: Scenario = {
  name: 'webPage',
  title: 'Makes a small web page',
  suits: ({ text }) =>
    /(?<!\p{L})(web ?(page|site|seite)|(page|site|pagina|sito|página|sitio) (web|internet)|um site)(?!\p{L})/iu.test(
      text,
    ),
  steps: [
    {
      does: 'think',
      words: {
        en: 'A page that people open on their phones: one column, three questions answered, nothing to load. It fits into a single file.',
        fr: 'Une page que l’on ouvre sur son téléphone : une colonne, trois réponses, rien à charger. Elle tient dans un seul fichier.',
        de: 'Eine Seite, die man am Telefon öffnet: eine Spalte, drei beantwortete Fragen, nichts nachzuladen. Sie passt in eine einzige Datei.',
        it: 'Una pagina che si apre dal telefono: una colonna, tre risposte, niente da caricare. Sta in un solo file.',
        es: 'Una página que se abre en el teléfono: una columna, tres respuestas, nada que cargar. Cabe en un solo archivo.',
        pt: 'Uma página que se abre no telemóvel: uma coluna, três respostas, nada para carregar. Cabe num só ficheiro.',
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
          en: page('en', 'Everything that you need to know, on one page.', [
            ['What is it about?', 'Two sentences. The second one says why it is worth coming.'],
            ['Where and when?', 'The place, the day and the time, with the nearest stop.'],
            ['Whom can I ask?', 'One name and one way to reach them.'],
          ]),
          fr: page('fr', 'Tout ce qu’il faut savoir, sur une page.', [
            [
              'De quoi s’agit-il ?',
              'Deux phrases. La seconde dit pourquoi il vaut la peine de venir.',
            ],
            ['Où et quand ?', 'Le lieu, le jour et l’heure, avec l’arrêt le plus proche.'],
            ['À qui s’adresser ?', 'Un nom et un moyen de le joindre.'],
          ]),
          de: page('de', 'Alles, was man wissen muss, auf einer Seite.', [
            ['Worum geht es?', 'Zwei Sätze. Der zweite sagt, warum es sich lohnt zu kommen.'],
            ['Wo und wann?', 'Der Ort, der Tag und die Zeit, mit der nächsten Haltestelle.'],
            ['Wen kann ich fragen?', 'Ein Name und ein Weg, die Person zu erreichen.'],
          ]),
          it: page('it', 'Tutto quello che serve sapere, su una pagina.', [
            ['Di che cosa si tratta?', 'Due frasi. La seconda dice perché vale la pena venire.'],
            ['Dove e quando?', 'Il luogo, il giorno e l’ora, con la fermata più vicina.'],
            ['A chi posso chiedere?', 'Un nome e un modo per raggiungerlo.'],
          ]),
          es: page('es', 'Todo lo que hay que saber, en una página.', [
            ['¿De qué se trata?', 'Dos frases. La segunda dice por qué vale la pena venir.'],
            ['¿Dónde y cuándo?', 'El lugar, el día y la hora, con la parada más cercana.'],
            ['¿A quién puedo preguntar?', 'Un nombre y una forma de contactar.'],
          ]),
          pt: page('pt', 'Tudo o que é preciso saber, numa página.', [
            ['De que se trata?', 'Duas frases. A segunda diz por que vale a pena vir.'],
            ['Onde e quando?', 'O local, o dia e a hora, com a paragem mais próxima.'],
            ['A quem perguntar?', 'Um nome e uma forma de contacto.'],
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
      hands: 'html',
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

The three answers still hold my placeholders. Tell me the place, the time and whom to ask, and I fill them in.`,
        fr: `La page **{{title}}** se trouve dans \`${PATH}\`. C’est un seul fichier : envoyez-le tel quel ou déposez-le sur n’importe quel hébergement.

Les trois réponses contiennent encore mes indications. Donnez-moi le lieu, l’heure et la personne à contacter, et je les complète.`,
        de: `Die Seite **{{title}}** steht in \`${PATH}\`. Es ist eine einzige Datei: Verschicken Sie sie, wie sie ist, oder legen Sie sie auf einen beliebigen Webspace.

In den drei Antworten stehen noch meine Platzhalter. Nennen Sie mir Ort, Zeit und Ansprechperson, dann trage ich sie ein.`,
        it: `La pagina **{{title}}** è in \`${PATH}\`. È un solo file: invialo così com’è o mettilo su qualsiasi spazio web.

Le tre risposte contengono ancora le mie indicazioni. Dimmi il luogo, l’ora e a chi rivolgersi, e le completo.`,
        es: `La página **{{title}}** está en \`${PATH}\`. Es un solo archivo: envíalo tal cual o súbelo a cualquier espacio web.

Las tres respuestas contienen todavía mis indicaciones. Dime el lugar, la hora y a quién preguntar, y las completo.`,
        pt: `A página **{{title}}** está em \`${PATH}\`. É um só ficheiro: pode ser enviado como está ou colocado em qualquer espaço web.

As três respostas ainda têm as minhas indicações. Com o local, a hora e o contacto, completo-as.`,
      },
    },
  ],
};
