import type { Skill } from '../../area/skill.ts';

export const tidyFilesSkill: Skill = {
  id: 'tidyFiles',
  domain: 'ingestion',
  version: '1.0',
  name: {
    fr: 'Rangement des fichiers',
    en: 'Tidying files',
    de: 'Dateien aufräumen',
    it: 'Riordino dei file',
    es: 'Orden en los archivos',
    pt: 'Arrumação de ficheiros',
  },
  description: {
    fr: 'Range les fichiers d’une conversation dans des dossiers, sans rien supprimer ni écraser.',
    en: 'Sorts the files of a conversation into folders. Nothing is deleted or overwritten.',
    de: 'Ordnet die Dateien einer Unterhaltung in Ordner. Nichts wird gelöscht oder überschrieben.',
    it: 'Ordina i file di una conversazione in cartelle, senza eliminare né sovrascrivere nulla.',
    es: 'Ordena los archivos de una conversación en carpetas, sin borrar ni sobrescribir nada.',
    pt: 'Arruma os ficheiros de uma conversa em pastas, sem apagar nem substituir nada.',
  },
  use: {
    fr: 'Quand une conversation a tant de fichiers que l’on s’y perd.',
    en: 'For conversations with more files than anybody can keep track of.',
    de: 'Wenn sich in einer Unterhaltung so viele Dateien angesammelt haben, dass der Überblick fehlt.',
    it: 'Quando una conversazione ha così tanti file che ci si perde.',
    es: 'Cuando una conversación tiene tantos archivos que es fácil perderse.',
    pt: 'Quando uma conversa tem tantos ficheiros que é fácil perder-se.',
  },
  tools: ['LS', 'view', 'move_file'],
  text: `1. List all files first. Look into those whose names do not say what they are.
2. Choose few folders, named in the language of the person after what they look for: a subject or an occasion rather than a kind of file. Keep folders that are there already.
3. Move files; never delete, overwrite or rename one unless the person asked for it. If a name is taken, add a number.
4. Files that belong together stay together, such as a page and its pictures: links between them must still work.
5. In your answer, show the new order as a short list, and name what looks doubled or out of date, for the person to decide.`,
};
