import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  connectors: {
    search: 'In den Verbindungen suchen',
    noMatch: 'Nichts passt zu «{{query}}».',
    server: {
      offer: 'Ein eigenes Werkzeug',
      about: 'Ein Server, der MCP spricht, über seine Adresse',
      connect: 'Ein Werkzeug verbinden',
      tools: '{{n}} {{n:Werkzeug|Werkzeuge}}',
      state: {
        connected: 'Verbunden',
        unreachable: 'Antwortet nicht',
        keyRefused: 'Schlüssel abgelehnt',
        insecure: 'Nicht mehr in Ihrem Netz',
        noTools: 'Keine Werkzeuge mehr',
      },
      otherKey: 'Schlüssel ändern',
      disconnect: 'Trennen',
      write: {
        newTitle: 'Ein Werkzeug verbinden',
        keyTitle: 'Den Schlüssel von {{name}} ändern',
        text: 'Ihre Agenten benutzen es, wenn sie es brauchen, und fragen Sie vor jedem Aufruf.',
        close: 'Schliessen',
        cancel: 'Abbrechen',
        address: 'Adresse',
        addressHint: 'So, wie der Server sie angibt, oft mit «/mcp» am Ende.',
        key: 'Schlüssel',
        keyHint: 'Nur, wenn der Server einen verlangt. Niemand kann ihn wieder lesen.',
        submit: 'Verbinden',
      },
      leave: {
        title: '{{name}} trennen?',
        text: 'Ihre Agenten benutzen es nicht mehr, und der Schlüssel wird gelöscht. Sie können es wieder verbinden.',
        close: 'Schliessen',
        keep: 'Behalten',
        confirm: 'Trennen',
      },
      refusal: {
        address:
          'Das ist keine Adresse eines Servers. Sie beginnt mit https://, und ein Passwort gehört nicht hinein.',
        insecure:
          'Ohne https könnten andere unterwegs mitlesen. Nur ein Server in Ihrem eigenen Netz kommt ohne aus.',
        key: 'Dieser Schlüssel enthält Zeichen, die kein Schlüssel hat.',
        keyRefused: 'Der Server verweigert den Zugang. Prüfen Sie den Schlüssel.',
        unreachable:
          'Unter dieser Adresse antwortet niemand. Prüfen Sie sie, und ob der Server läuft.',
        noTools:
          'Ein Server antwortet, aber nicht mit Werkzeugen. Vielleicht ist die Adresse unvollständig.',
        tooMany: 'Sie haben so viele Werkzeuge verbunden wie möglich. Trennen Sie zuerst einige.',
        failed: 'Das hat nicht geklappt. Versuchen Sie es noch einmal.',
      },
    },
  },
});
