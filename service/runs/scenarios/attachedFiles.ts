import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { NextCall, Scenario, Scene } from '../../area/scenario.ts';

/** Where what becomes of a table goes, and what its name ends with. */
const PLACES: Record<Locale, { folder: string; clean: string; chart: string }> = {
  fr: { folder: 'tableaux', clean: 'nettoye', chart: 'graphique' },
  en: { folder: 'tables', clean: 'clean', chart: 'chart' },
  de: { folder: 'tabellen', clean: 'bereinigt', chart: 'diagramm' },
  it: { folder: 'tabelle', clean: 'ripulita', chart: 'grafico' },
  es: { folder: 'tablas', clean: 'limpia', chart: 'grafico' },
  pt: { folder: 'tabelas', clean: 'limpa', chart: 'grafico' },
};

const viewNext: NextCall = ({ attached, made }) => {
  const path = attached[made];
  return path === undefined ? undefined : { path };
};

const cleanNext: NextCall = (scene) => {
  const src = tablesIn(scene)[scene.made];
  const { clean } = PLACES[scene.locale];
  return src === undefined
    ? undefined
    : { src, path: freePlace(scene, src, clean, extensionOf(src)) };
};

const drawNext: NextCall = (scene) => {
  const src = tablesIn(scene)[scene.made];
  const { chart } = PLACES[scene.locale];
  return src === undefined ? undefined : { src, path: freePlace(scene, src, chart, '.png') };
};

function tablesIn({ attached }: Scene): string[] {
  return attached.filter((path) => /^\.[ct]sv$/i.test(extensionOf(path)));
}

function extensionOf(path: string): string {
  return /\.[^./]*$/.exec(path)?.[0] ?? '';
}

/** "tables/budget-clean.csv", as a name that can stand in any text; what is there already stays. */
function freePlace(
  { files, locale }: Scene,
  src: string,
  ending: string,
  extension: string,
): string {
  const name = src.slice(src.lastIndexOf('/') + 1, src.length - extensionOf(src).length);
  const plain = name.replace(/[^\p{L}\p{N}]+/gu, '-').replace(/^-|-$/g, '') || 'table';
  const begin = `${PLACES[locale].folder}/${plain}-${ending}`;
  for (let copy = 1; ; copy += 1) {
    const path = `${begin}${copy === 1 ? '' : `-${copy}`}${extension.toLowerCase()}`;
    if (!files.includes(path)) return path;
  }
}

/** Looks at the files that a person hands over, and makes a cleaned copy and a chart of each table. */
export const attachedFiles: Scenario = {
  name: 'attachedFiles',
  title: 'Reads the files that come with a message',
  suits: ({ files }) => files.length > 0,
  reads: ({ asks, orders }) => ({ more: asks || orders ? 'yes' : '' }),
  steps: [
    {
      does: 'use',
      tool: 'view',
      keeps: 'found',
      keepsFailures: true,
      words: {
        fr: 'Lit un fichier joint',
        en: 'Reads an attached file',
        de: 'Liest eine angehängte Datei',
        it: 'Legge un file allegato',
        es: 'Lee un archivo adjunto',
        pt: 'Lê um ficheiro anexado',
      },
      with: viewNext,
    },
    {
      does: 'use',
      tool: 'clean_table',
      keeps: 'found',
      words: {
        fr: 'Nettoie le tableau',
        en: 'Cleans up the table',
        de: 'Bereinigt die Tabelle',
        it: 'Ripulisce la tabella',
        es: 'Limpia la tabla',
        pt: 'Limpa a tabela',
      },
      with: cleanNext,
    },
    {
      does: 'use',
      tool: 'draw_chart',
      keeps: 'found',
      words: {
        fr: 'Dessine un graphique',
        en: 'Draws a chart',
        de: 'Zeichnet ein Diagramm',
        it: 'Disegna un grafico',
        es: 'Dibuja un gráfico',
        pt: 'Desenha um gráfico',
      },
      with: drawNext,
    },
    { does: 'say', when: 'found', unless: 'more', words: '{{found}}' },
    {
      does: 'say',
      when: 'more',
      words: {
        fr: '{{found}}\n\nC’est ce que je sais tirer seul de vos fichiers. Pour en parler librement, il faudrait un modèle de langage.',
        en: '{{found}}\n\nThis is what I can make of your files by myself. To talk about them freely, it would take a language model.',
        de: '{{found}}\n\nDas kann ich allein aus Ihren Dateien lesen. Um frei darüber zu sprechen, bräuchte es ein Sprachmodell.',
        it: '{{found}}\n\nÈ quello che so ricavare da solo dai tuoi file. Per parlarne liberamente ci vorrebbe un modello linguistico.',
        es: '{{found}}\n\nEs lo que sé sacar por mi cuenta de tus archivos. Para hablar de ellos libremente haría falta un modelo de lenguaje.',
        pt: '{{found}}\n\nÉ o que consigo tirar sozinho dos ficheiros. Para falar deles livremente, seria preciso um modelo de linguagem.',
      },
    },
    {
      does: 'say',
      unless: 'attached',
      words: {
        fr: 'Aucun fichier n’accompagne votre message. Joignez un tableau, un texte ou une image, et je les lirai.',
        en: 'No file came with your message. Attach a table, a text or a picture, and I’ll read it.',
        de: 'Mit Ihrer Nachricht kam keine Datei. Hängen Sie eine Tabelle, einen Text oder ein Bild an, dann lese ich sie.',
        it: 'Con il tuo messaggio non è arrivato nessun file. Allega una tabella, un testo o un’immagine e li leggerò.',
        es: 'Con tu mensaje no ha llegado ningún archivo. Adjunta una tabla, un texto o una imagen y los leeré.',
        pt: 'Com a mensagem não veio nenhum ficheiro. Com uma tabela, um texto ou uma imagem em anexo, posso lê-los.',
      },
    },
  ],
};
