import type { Locale } from '@dovrane/ui/languages/locale.ts';
import type { NextCall, Scenario } from '../../area/scenario.ts';
import { tidyFilesSkill } from '../skills/tidyFiles.ts';

type Folder = 'documents' | 'pages' | 'others';

const FOLDERS: Record<Locale, Record<Folder, string>> = {
  en: { documents: 'documents', pages: 'pages', others: 'others' },
  fr: { documents: 'documents', pages: 'pages', others: 'autres' },
  de: { documents: 'dokumente', pages: 'seiten', others: 'weitere' },
  it: { documents: 'documenti', pages: 'pagine', others: 'altro' },
  es: { documents: 'documentos', pages: 'paginas', others: 'otros' },
  pt: { documents: 'documentos', pages: 'paginas', others: 'outros' },
};

/** Moves the first file that lies about into the folder of its kind. */
const putAway: NextCall = ({ files, locale }) => {
  const src = files.find((path) => !path.includes('/'));
  if (src === undefined) return undefined;
  const folder = FOLDERS[locale][folderOf(src)];
  // What is there already stays as it is.
  const names = [src, ...files.map((_, index) => src.replace(/(?=\.[^.]*$|$)/, `-${index + 2}`))];
  const free = names.find((name) => !files.includes(`${folder}/${name}`)) ?? src;
  return { src, dest: `${folder}/${free}` };
};

function folderOf(path: string): Folder {
  if (/\.(md|txt|docx?|pdf|rtf|odt)$/i.test(path)) return 'documents';
  return /\.(html?|css|js)$/i.test(path) ? 'pages' : 'others';
}

/** Sorts the files of the conversation into folders. */
export const tidyFiles: Scenario = {
  name: 'tidyFiles',
  title: 'Sorts the files into folders',
  skill: tidyFilesSkill,
  suits: ({ plain }) =>
    /(?<!\p{L})(tidy|sort|organi[sz]|clean|rang|tri|ordonn|raum|ordne|sortier|riordin|ordin|sistem|orden|arrum)\p{L}* .*(?<!\p{L})(files?|fichiers?|dateien|archivos|ficheros|ficheiros|arquivos)(?!\p{L})/u.test(
      plain,
    ),
  steps: [
    {
      does: 'think',
      words: {
        en: 'Before I move anything, I look at what there is. Nothing is deleted, and nothing is overwritten.',
        fr: 'Avant de déplacer quoi que ce soit, je regarde ce qu’il y a. Rien n’est supprimé, rien n’est écrasé.',
        de: 'Bevor ich etwas verschiebe, sehe ich nach, was da ist. Nichts wird gelöscht, nichts überschrieben.',
        it: 'Prima di spostare qualcosa guardo che cosa c’è. Non si elimina e non si sovrascrive nulla.',
        es: 'Antes de mover nada, miro lo que hay. No se borra ni se sobrescribe nada.',
        pt: 'Antes de mover seja o que for, vejo o que existe. Nada é apagado nem substituído.',
      },
    },
    {
      does: 'use',
      tool: 'LS',
      words: {
        en: 'Looks at the files',
        fr: 'Regarde les fichiers',
        de: 'Sieht sich die Dateien an',
        it: 'Guarda i file',
        es: 'Mira los archivos',
        pt: 'Vê os ficheiros',
      },
      with: { path: '/' },
    },
    {
      does: 'use',
      tool: 'move_file',
      keeps: 'moved',
      words: {
        en: 'Puts a file in its place',
        fr: 'Range un fichier',
        de: 'Legt eine Datei an ihren Ort',
        it: 'Mette a posto un file',
        es: 'Coloca un archivo en su sitio',
        pt: 'Põe um ficheiro no lugar',
      },
      with: putAway,
    },
    {
      does: 'say',
      when: 'moved',
      words: {
        en: 'Everything has its place now:\n\n{{files}}',
        fr: 'Tout est à sa place maintenant :\n\n{{files}}',
        de: 'Jetzt hat alles seinen Ort:\n\n{{files}}',
        it: 'Ora tutto è al suo posto:\n\n{{files}}',
        es: 'Ahora todo está en su sitio:\n\n{{files}}',
        pt: 'Agora está tudo no lugar:\n\n{{files}}',
      },
    },
    {
      does: 'say',
      unless: 'moved',
      when: 'files',
      words: {
        en: 'Nothing lies about: every file is in a folder already.',
        fr: 'Rien ne traîne : chaque fichier est déjà dans un dossier.',
        de: 'Es liegt nichts herum: Jede Datei ist schon in einem Ordner.',
        it: 'Non c’è nulla in giro: ogni file è già in una cartella.',
        es: 'No hay nada suelto: cada archivo ya está en una carpeta.',
        pt: 'Não há nada solto: cada ficheiro já está numa pasta.',
      },
    },
    {
      does: 'say',
      unless: 'files',
      words: {
        en: 'This conversation has no files yet. Ask me for a letter, a lesson or a web page, and there will be some to keep in order.',
        fr: 'Cette conversation n’a pas encore de fichiers. Demandez-moi une lettre, une leçon ou une page web, et il y en aura à ranger.',
        de: 'Diese Unterhaltung hat noch keine Dateien. Bitten Sie mich um einen Brief, eine Lektion oder eine Webseite, dann gibt es etwas zu ordnen.',
        it: 'Questa conversazione non ha ancora file. Chiedimi una lettera, una lezione o una pagina web, e ce ne saranno da ordinare.',
        es: 'Esta conversación no tiene archivos todavía. Pídeme una carta, una clase o una página web, y habrá algo que ordenar.',
        pt: 'Esta conversa ainda não tem ficheiros. Peça-me uma carta, uma aula ou uma página web, e haverá o que arrumar.',
      },
    },
  ],
};
