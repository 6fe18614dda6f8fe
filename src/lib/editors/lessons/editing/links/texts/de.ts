import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  lessonLinks: {
    collabLink: 'Link zum gemeinsamen Schreiben',
    collabLinkHint: 'Für alle, mit denen die Lektion geteilt ist. Andere finden sie nicht.',
    invite: 'Mit jemandem teilen…',
    publicShareLinks: 'Öffentliche Links',
    linkPermission: 'Was der Link erlaubt',
    may: { viewer: 'Lesen', commenter: 'Kommentieren', editor: 'Bearbeiten' },
    given: {
      viewer: 'Lesen',
      commenter: 'Kommentare',
      editor: 'Bearbeiten',
      suggester: 'Vorschläge',
    },
    create: 'Link erstellen',
    creating: 'Wird erstellt…',
    sharesLoadFailed: 'Die Links konnten nicht geladen werden.',
    publicLink: 'Öffentlicher Link',
    copy: 'Kopieren',
    copied: 'Kopiert',
    revoke: 'Link beenden',
  },
});
