import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonBlog: {
    title: 'Im Blog veröffentlichen',
    name: 'Titel',
    address: 'Adresse',
    addressHint: 'Geben Sie Übersetzungen eines Beitrags dieselbe Adresse.',
    language: 'Sprache',
    summary: 'Zusammenfassung',
    summaryHint: 'Für Suchmaschinen',
    tags: 'Stichwörter',
    tagsHint: 'Durch Kommas getrennt',
    picture: 'Bild über dem Text',
    pictureNumber: 'Bild {{number}}',
    publish: 'Veröffentlichen',
    published: 'Veröffentlicht',
    everybody: 'Alle können den Beitrag unter dieser Adresse lesen.',
    copy: 'Adresse kopieren',
    copied: 'Adresse kopiert',
    read: 'Beitrag lesen',
    left: 'Das Blog kann nicht zeigen: {{blocks}}.',
    isPublished: 'In dieser Sprache schon veröffentlicht',
    takeDown: 'Aus dem Blog nehmen',
    nothing:
      'Es gibt nichts zu veröffentlichen: Die Lektion hat weder Titel noch Absatz, Bild, Zitat, Liste, Kasten oder Code.',
    notConverted: 'Ein Block hat ein unerwartetes Format.',
    onlyAdmins: 'Nur wer das Blog verwaltet, kann veröffentlichen.',
    taken: 'Ein anderer Beitrag hat diese Adresse schon.',
  },
});
