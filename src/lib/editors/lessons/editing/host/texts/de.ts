import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonActs: {
    assistant: 'Assistent',
    links: 'Links',
    media: 'Bild, Film oder Ton',
    mediaKind: 'Art',
    publish: 'Im Blog veröffentlichen…',
    landing: 'Der Agent schreibt. Gleich geht es weiter.',
    file: 'Datei',
    new: 'Neue Lektion…',
    open: '.dvf-Datei öffnen…',
    take: 'Mitnehmen',
    dvf: 'Um anderswo weiterzumachen (.dvf)',
    look: 'Dunkle Schreibfläche',
    steps: 'Ein Abschnitt nach dem anderen',
    help: 'Tastenkürzel',
    preview: 'Vorschau',
    saved: '.dvf-Datei gespeichert',
    savedWithOne: '.dvf-Datei gespeichert, mit einem Medium',
    savedWithMany: '.dvf-Datei gespeichert, mit {{count}} Medien',
    saveFailed: 'Die .dvf-Datei konnte nicht gespeichert werden',
    opened: '.dvf-Datei geöffnet. Die bisherige Lektion bleibt bei den Versionen.',
    openFailed: 'Diese .dvf-Datei lässt sich nicht öffnen',
    missing: 'Ein Medium fehlt: {{path}}',
    empty: 'Die Lektion hat keine Abschnitte.',
    gone: 'Sie lässt sich gerade nicht ändern.',
    saveLeftUnsaved:
      '„{{title}}“ ist noch nicht gespeichert. Die letzten Worte bleiben auf diesem Gerät und kommen zurück, sobald die Lektion wieder offen ist.',
  },
});
