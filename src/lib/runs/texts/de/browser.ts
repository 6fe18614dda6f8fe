import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/browser.ts';

export default translationOf<typeof french>()({
  takeover: {
    title: 'Browser des Agenten',
    giveBack: 'Dem Agenten zurückgeben',
    frameAlt: 'Seite von {{host}}. Klicken Sie hinein, um dort zu handeln.',
    waiting: 'Der Browser hat noch keine Seite gezeigt.',
    typePlaceholder: 'Text für die Seite',
    typeHint: 'Klicken Sie zuerst in ein Feld der Seite.',
    send: 'Schreiben',
    keys: 'Tasten',
    notPlayed: 'Die Seite hat noch nicht reagiert.',
    note: 'Der Agent wartet, während Sie handeln, und macht mit der Seite weiter, wie Sie sie hinterlassen.',
    closed: 'Dieser Browser ist geschlossen: Der Agent braucht ihn nicht mehr.',
    failed: 'Die Seite hat das nicht bekommen. Versuchen Sie es noch einmal.',
  },
  purchase: {
    title: 'Bei {{merchant}} kaufen',
    total: 'Sie bezahlen',
    left: 'Danach bleiben {{amount}} zum Ausgeben.',
    approve: 'Für {{total}} kaufen',
    verify: 'Sie können die Seite des Händlers ansehen, bevor Sie entscheiden.',
    paymentOnSite: 'Der Agent bezahlt auf der Seite des Händlers.',
    pageAlt: 'Die Seite von {{host}}, wie der Agent sie sieht',
    review: 'Öffnet die Seite im Browser des Agenten, wo Sie selbst handeln können',
  },
});
