/*
 * Supplies the German wording for the rules that say what agents may do: the list with its filter
 * and columns, the dialogs for writing and removing a rule, the rules kept on the device, and the
 * setting that lets a model judge questions. The explanations for a badly written rule come from
 * the ruleRefusals texts of the same language and are joined in here, so that one export serves
 * both. joinTexts runs first, and its result is then passed to translationOf with the French type
 * of the rules, which therefore has to cover the joined whole.
 */
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import ruleRefusals from '../ruleRefusals/de.ts';
import type french from './fr.ts';

/**
 * The joined parts have different top-level keys, permissions here and interrupt in ruleRefusals,
 * so they don’t compete for a name. Whole sentences are kept as templates because German moves the
 * placeholder: removeRule is “{{rule}} entfernen”, where English has the verb first. With 20 shown
 * of 45, shownOf is meant to read “20 von 45”. Spelling uses “ss” throughout, as in “Schliessen”,
 * and the reader is addressed as “Sie”. The intro states an order of precedence, deny before ask
 * before the rest, and the shadow texts rest on that same order.
 */
export default translationOf<typeof french>()(
  joinTexts(
    {
      permissions: {
        title: 'Was Ihre Agenten dürfen',
        intro:
          'Eine Regel, die verbietet, gilt immer vor den anderen, dann eine, die fragen lässt. Ohne Regel fragen Ihre Agenten vor allem, was die Unterhaltung verlässt.',
        add: 'Regel hinzufügen',
        listLabel: 'Regeln Ihrer Agenten',
        more: 'Mehr anzeigen',
        shownOf: '{{shown}} von {{total}}',
        filter: {
          label: 'Wo die Regeln gelten',
          all: 'Alle',
        },
        scope: {
          person: 'Meine Unterhaltungen',
          workspace: 'Arbeitsbereich',
          project: 'Projekt',
          thread: 'Unterhaltung',
        },
        place: {
          project: 'Projekt: {{name}}',
          thread: 'Unterhaltung: {{name}}',
        },
        behavior: {
          allow: 'Erlauben',
          ask: 'Fragen',
          deny: 'Verbieten',
        },
        col: {
          rule: 'Regel',
          behavior: 'Wirkung',
          where: 'Wo',
          actions: 'Aktionen',
        },
        row: {
          actions: 'Aktionen für {{rule}}',
          edit: 'Bearbeiten',
          remove: 'Entfernen',
          locked: 'Fest',
          lockedTip: 'Nur wer den Arbeitsbereich verwaltet, kann sie ändern.',
        },
        shadow: {
          blocked: 'Ohne Wirkung: verboten durch {{rule}} ({{scope}})',
          asked: 'Ohne Wirkung: {{rule}} lässt fragen ({{scope}})',
          redundant: 'Überflüssig: {{rule}} sagt schon dasselbe ({{scope}})',
        },
        failed: {
          title: 'Die Regeln konnten nicht geladen werden',
          text: 'Sie gelten trotzdem. Versuchen Sie es gleich noch einmal.',
          retry: 'Noch einmal versuchen',
        },
        empty: {
          filteredTitle: 'Hier gibt es keine Regeln',
          filteredText: 'Vielleicht gelten anderswo welche.',
          reset: 'Alle Regeln anzeigen',
          noneTitle: 'Sie haben noch keine Regeln',
          noneText:
            'Legen Sie zum Beispiel fest, was Ihre Agenten tun dürfen, ohne zu fragen, oder was sie nie tun sollen.',
        },
        write: {
          text: 'Regel',
          textHint:
            'Das Werkzeug und in Klammern, wofür die Regel gilt. Wird ein Programm verboten, können andere noch dasselbe tun: Auch «find -delete» löscht.',
          examples: 'Beispiele:',
          behavior: 'Wirkung',
          scope: 'Wo sie gilt',
          scopeHint: 'Das lässt sich später nicht mehr ändern.',
          newTitle: 'Regel hinzufügen',
          editTitle: 'Regel bearbeiten',
          close: 'Schliessen',
          cancel: 'Abbrechen',
          newSubmit: 'Hinzufügen',
          editSubmit: 'Speichern',
        },
        remove: {
          title: 'Diese Regel entfernen?',
          text: 'Sie gilt dann sofort nicht mehr, auch für Agenten bei der Arbeit.',
          close: 'Schliessen',
          cancel: 'Behalten',
          confirm: 'Entfernen',
        },
        refusal: {
          exists: 'Diese Regel gibt es hier schon. Bearbeiten Sie sie, um ihre Wirkung zu ändern.',
          adminOnly: 'Für den ganzen Arbeitsbereich entscheidet nur, wer ihn verwaltet.',
          stale:
            'Diese Regel wurde anderswo geändert. Schliessen Sie dieses Fenster, um sie neu zu lesen.',
          gone: 'Diese Regel oder das, wozu sie gehört, gibt es nicht mehr.',
          unknown: 'Das hat nicht funktioniert. Versuchen Sie es noch einmal.',
        },
        local: {
          title: 'Auf diesem Gerät',
          intro: 'Regeln, die nur dieses Gerät kennt, und die von Agenten bei der Arbeit.',
          empty: 'Keine Regeln auf diesem Gerät',
          partlyRead: 'Einige Regeln konnten nicht geladen werden.',
          removeRule: '{{rule}} entfernen',
          removeFailed: 'Die Regel konnte nicht entfernt werden.',
          where: {
            run: 'Ein Agent bei der Arbeit',
            thread: 'Eine Unterhaltung',
            project: 'Ein Projekt',
            person: 'Dieses Gerät',
            workspace: 'Arbeitsbereich',
          },
        },
        judge: {
          title: 'Für Sie beurteilt',
          intro:
            'Wo ein Agent Sie fragen würde, entscheidet ein Modell, ob es harmlos ist. Bei Endgültigem werden Sie immer gefragt.',
          workspaceTitle: 'Im Arbeitsbereich',
          workspaceLabel: 'Aktionen beurteilen lassen dürfen',
          workspaceOnHint: 'Alle wählen selbst für ihre Agenten.',
          workspaceOffHint: 'Agenten fragen immer die Person.',
          personTitle: 'Für Ihre Agenten',
          personLabel: 'Fragen Ihrer Agenten beurteilen lassen',
          onHint: 'Sie werden seltener unterbrochen.',
          offHint: 'Ihre Agenten fragen immer Sie selbst.',
          notAllowedHint: 'Ihr Arbeitsbereich erlaubt es nicht.',
        },
      },
    },
    ruleRefusals,
  ),
);
