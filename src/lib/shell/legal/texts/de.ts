import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type { fr as french } from './fr.ts';

export const de = translationOf<typeof french>()({
  notice: {
    kicker: 'Wer hinter Dovrane steht',
    lead: 'Wer diesen Dienst betreibt, wer Dovrane entwickelt und an wen Sie sich wenden können.',
    operator: {
      title: 'Betreiber',
      p1: 'Dieser Dienst wird betrieben von:',
      i1: 'Name | {{operator}}',
      i2: 'Adresse | {{address}}',
      i3: 'E-Mail | <a href="mailto:{{email}}">{{email}}</a>',
      i4: 'Register | {{register}}',
      i5: 'Hosting | {{hosting}}',
      a1: 'Haben Sie Dovrane selbst eingerichtet, zum Beispiel auf Ihrem Computer, dann sind Sie der Betreiber: Ihre Daten bleiben bei Ihnen.',
    },
    software: {
      title: 'Software',
      p1: 'Dovrane wird von {{maker}} entworfen und entwickelt. Es baut auf freier Software auf, die in der <a href="{{licences}}">Liste der Lizenzen</a> genannt ist.',
    },
    content: {
      title: 'Inhalte',
      p1: 'Für Texte, Bilder und Dokumente, die hier entstehen, sind die Personen verantwortlich, die sie erstellt oder bei einem Agenten in Auftrag gegeben haben. Der Betreiber prüft sie nicht, bevor sie geteilt oder veröffentlicht werden.',
      p2: 'Halten Sie einen mit Dovrane veröffentlichten Inhalt für rechtswidrig, oder verletzt er Ihre Rechte? Schreiben Sie dem Betreiber und nennen Sie die Adresse der Seite und den Grund. Er prüft den Inhalt und entfernt ihn, wenn es nötig ist.',
      p3: 'Dovrane führt auch zu Websites anderer Anbieter. Für deren Inhalte sind allein diese verantwortlich.',
    },
  },
  privacy: {
    kicker: 'Ihre Daten',
    lead: 'Dovrane bewahrt auf, was Sie ihm anvertrauen, damit Sie es wiederfinden. Hier steht, um welche Daten es geht, wozu sie dienen und worüber Sie bestimmen können.',
    responsible: {
      title: 'Wer verantwortlich ist',
      p1: 'Verantwortlich für Ihre Daten ist der Betreiber, den das <a href="{{notice}}">Impressum</a> nennt. Mit «wir» ist in diesem Dokument er gemeint.',
      p2: 'Haben Sie den Zugang von Ihrer Schule, Ihrem Arbeitgeber oder Ihrer Praxis erhalten, so bestimmt diese Organisation, was in ihrem Bereich bearbeitet wird. Wir handeln dann in ihrem Auftrag, und Ihre Anliegen richten Sie zuerst an sie.',
    },
    data: {
      title: 'Welche Daten wir bearbeiten',
      i1: 'Konto | Ihre E-Mail-Adresse, Ihr Name, Ihre Sprache und Zeitzone und die Bereiche, zu denen Sie gehören.',
      i2: 'Unterhaltungen | Ihre Nachrichten und Anhänge, die Antworten der Agenten und die Schritte ihrer Arbeit.',
      i3: 'Dokumente | Was Sie erstellen, importieren, teilen oder veröffentlichen, mit allen Versionen und Kommentaren.',
      i4: 'Lernen | Ihre Karten, Antworten, Ergebnisse und Fortschritte.',
      i5: 'Patientendossiers | In Praxen: Personalien, Konsultationen, Briefe und Rechnungen. Sie stehen unter dem Berufsgeheimnis.',
      i6: 'Verbundene Dienste | Was Sie den Agenten öffnen, zum Beispiel Dateien aus Microsoft 365.',
      i7: 'Technische Daten | Zeitpunkt der Zugriffe, Art des Geräts und Fehler, damit der Dienst funktioniert und sicher bleibt.',
    },
    purposes: {
      title: 'Wozu sie dienen',
      p1: 'Wir nutzen diese Daten, um den gewünschten Dienst zu erbringen, ihn zu schützen und das Gesetz einzuhalten. Wir verkaufen sie nicht, und in Dovrane gibt es weder Werbung noch Tracking.',
      p2: 'Wo die DSGVO gilt, stützen wir uns auf den Vertrag, auf unser berechtigtes Interesse an einem sicheren Dienst, auf gesetzliche Pflichten und bei allem Freiwilligen auf Ihre Einwilligung. Sie können sie jederzeit widerrufen.',
    },
    agents: {
      title: 'Was Agenten erhalten',
      p1: 'Um Ihnen zu antworten, übermittelt ein Agent einem Sprachmodell, was die Aufgabe verlangt: Ihre Frage, die Unterhaltung und die Dokumente, die Sie ihm geöffnet haben.',
      p2: 'Mit Ihren Inhalten werden keine Modelle trainiert, ausser Sie stimmen dem ausdrücklich zu.',
      p3: 'Kein Agent trifft über Sie Entscheidungen mit rechtlicher Wirkung. Er macht Vorschläge, entscheiden tut ein Mensch.',
    },
    recipients: {
      title: 'Wer sie sonst noch erhält',
      i1: 'Personen, mit denen Sie teilen | Im Rahmen der Rechte, die Sie ihnen geben.',
      i2: 'Unsere Auftragsbearbeiter | Für Hosting, Sprachmodelle und den Versand von Nachrichten. Sie folgen unseren Weisungen.',
      i3: 'Dienste, die Sie verbinden oder öffnen | Zum Beispiel Microsoft 365, ein Video oder eine Bilddatenbank. Dort gelten deren eigene Regeln.',
      i4: 'Behörden | Wenn das Gesetz uns dazu verpflichtet.',
      a1: 'Hosting: {{hosting}}.',
      a2: 'Gelangen Daten in ein Land, dessen Schutz weder die Schweiz noch die Europäische Union als angemessen anerkennt, so sind sie durch Standardvertragsklauseln geschützt.',
    },
    device: {
      title: 'Auf Ihrem Gerät',
      p1: 'Dovrane verwendet nur Cookies, die es braucht:',
      i1: 'dovrane_session | Hält Sie angemeldet. Nach 90 Tagen ohne Besuch endet die Sitzung.',
      i2: '__Host-dovrane_app_signed_in | Zeigt der Seite an, dass es eine Sitzung gibt.',
      i3: 'dovrane.locale, dovrane_theme, dovrane_tz | Merken sich ein Jahr lang Sprache, Farbschema und Zeitzone.',
      a1: 'Ihr Browser bewahrt ausserdem Ihre Einstellungen auf, noch nicht Gesendetes und die Stelle, an der Sie eine Lektion verlassen haben. All das verschwindet, wenn Sie die Daten der Website löschen.',
    },
    retention: {
      title: 'Wie lange wir sie aufbewahren',
      p1: 'Wir bewahren Ihre Inhalte auf, solange Ihr Konto besteht oder bis Sie sie löschen. Aus den Sicherungskopien verschwinden sie, sobald diese ersetzt werden.',
      p2: 'Manches muss von Gesetzes wegen länger aufbewahrt werden, etwa Rechnungen und Patientendossiers.',
    },
    security: {
      title: 'Wie wir sie schützen',
      p1: 'Zugriff auf die Daten hat nur, wer sie für seine Arbeit braucht. Entsteht für Sie durch einen Vorfall ein Risiko, so informieren wir Sie und die zuständige Behörde unverzüglich.',
    },
    rights: {
      title: 'Ihre Rechte',
      p1: 'Sie können jederzeit:',
      i1: 'erfahren, welche Daten wir über Sie haben, und eine Kopie davon erhalten;',
      i2: 'sie berichtigen oder löschen lassen;',
      i3: 'sie in einem gängigen Format mitnehmen;',
      i4: 'ihrer Bearbeitung widersprechen oder sie einschränken lassen.',
      a1: 'Schreiben Sie uns an die Adresse im <a href="{{notice}}">Impressum</a>. Wir antworten innert 30 Tagen.',
      a2: 'Sie können sich auch an eine Behörde wenden: in der Schweiz an den Eidgenössischen Datenschutz- und Öffentlichkeitsbeauftragten, in der Europäischen Union an die Behörde Ihres Landes.',
    },
    changes: {
      title: 'Wenn sich dieses Dokument ändert',
      p1: 'Das Datum oben ist das der neusten Fassung. Vor Änderungen, die für Sie wichtig sind, benachrichtigen wir Sie.',
    },
  },
  terms: {
    kicker: 'Die Regeln',
    lead: 'Was Sie von Dovrane erwarten können und was wir von Ihnen erwarten. Diese Bedingungen gelten, sobald Sie den Dienst nutzen.',
    service: {
      title: 'Der Dienst',
      p1: 'Dovrane ist ein Ort, um mit Agenten zu lernen und zu arbeiten: Sie stellen ihnen Fragen, geben ihnen Aufgaben und behalten, was daraus entsteht. Erbracht wird der Dienst vom Betreiber, den das <a href="{{notice}}">Impressum</a> nennt; mit «wir» ist er gemeint.',
      p2: 'Haben Sie den Zugang von einer Organisation erhalten, so gelten zusätzlich deren Regeln.',
    },
    account: {
      title: 'Ihr Konto',
      p1: 'Geben Sie eine E-Mail-Adresse an, unter der Sie erreichbar sind, und behalten Sie Ihren Zugang für sich. Melden Sie uns, wenn Sie vermuten, dass ihn jemand anderes benutzt.',
      p2: 'Minderjährige brauchen die Zustimmung eines Elternteils oder ihrer Schule.',
    },
    conduct: {
      title: 'Was nicht erlaubt ist',
      p1: 'Sie dürfen mit Dovrane alles tun, was das Gesetz erlaubt. Verboten ist es:',
      i1: 'gegen das Gesetz oder die Rechte anderer zu verstossen oder einen Agenten damit zu beauftragen;',
      i2: 'Menschen zu täuschen, zu belästigen oder zu überwachen;',
      i3: 'Daten anderer einzubringen, ohne dazu berechtigt zu sein;',
      i4: 'den Schutz des Dienstes zu umgehen oder seinen Betrieb zu stören.',
      a1: 'Bei Verstössen können wir Inhalte oder ein Konto sperren. Wir nennen Ihnen den Grund und hören Sie, wenn es nicht eilt, zuerst an.',
    },
    agents: {
      title: 'Die Arbeit der Agenten',
      p1: 'Ein Agent kann sich irren, auch wenn er sicher klingt. Prüfen Sie, was wichtig ist, bevor Sie sich darauf verlassen.',
      p2: 'Seine Antworten ersetzen keinen Rat einer Ärztin, eines Anwalts oder anderer Fachleute. In einer Praxis bleibt für Behandlung und Rechnungen verantwortlich, wer behandelt.',
      p3: 'Erlauben Sie einem Agenten, in Ihrem Namen zu handeln, zum Beispiel eine Nachricht zu senden, so handeln Sie selbst.',
    },
    content: {
      title: 'Ihre Inhalte',
      p1: 'Was Sie einbringen, gehört weiterhin Ihnen. Dasselbe gilt, soweit das Gesetz es zulässt, für alles, was Agenten daraus für Sie machen. Wir nutzen es nur, um den Dienst zu erbringen.',
      p2: 'Vergewissern Sie sich vor dem Teilen oder Veröffentlichen, dass Sie dazu berechtigt sind. Je nach den Rechten, die Sie geben, können andere Ihre Inhalte dann lesen, kopieren oder ändern.',
    },
    availability: {
      title: 'Verfügbarkeit',
      p1: 'Wir sorgen dafür, dass Dovrane möglichst immer läuft, garantieren können wir es nicht. Geplante Wartungsarbeiten kündigen wir an.',
      p2: 'Der Dienst entwickelt sich weiter. Muss eine wichtige Funktion wegfallen, so sagen wir es Ihnen früh genug, damit Sie Ihre Inhalte mitnehmen können.',
    },
    price: {
      title: 'Preise',
      p1: 'Kostet ein Angebot etwas, so sehen Sie den Preis, bevor Sie es wählen. Ohne Ihre Zustimmung wird nichts verrechnet.',
    },
    end: {
      title: 'Ende des Vertrags',
      p1: 'Sie können jederzeit gehen und Ihr Konto löschen lassen. Wir können den Dienst mit einer Frist von 30 Tagen beenden, bei schweren Verstössen auch fristlos.',
      p2: 'Nehmen Sie Ihre Inhalte vorher mit: Ist das Konto gelöscht, kann sie niemand wiederherstellen.',
    },
    liability: {
      title: 'Haftung',
      p1: 'Für Schäden, die absichtlich oder grobfahrlässig verursacht wurden, und für Verletzungen von Leib und Leben haften wir unbeschränkt. Im Übrigen ist unsere Haftung ausgeschlossen, soweit das Gesetz es zulässt.',
    },
    law: {
      title: 'Recht und Änderungen',
      p1: 'Es gilt das Recht des Landes, in dem der Betreiber seinen Sitz hat, und zuständig sind die Gerichte an diesem Sitz. Als Konsumentin oder Konsument behalten Sie den Schutz und den Gerichtsstand, die Ihnen das Recht Ihres Landes garantiert.',
      p2: 'Ändern wir diese Bedingungen, so teilen wir es Ihnen mindestens 30 Tage vorher mit. Sind Sie nicht einverstanden, können Sie gehen, bevor sie gelten.',
    },
  },
});
