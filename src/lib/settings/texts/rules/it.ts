import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import ruleRefusals from '../ruleRefusals/it.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(
    {
      permissions: {
        title: 'Che cosa possono fare i tuoi agenti',
        intro:
          'Una regola che vieta vince sempre, poi una che fa chiedere. Senza regola, i tuoi agenti chiedono prima di ciò che esce dalla conversazione.',
        add: 'Aggiungi una regola',
        listLabel: 'Regole dei tuoi agenti',
        more: 'Mostra altre',
        shownOf: '{{shown}} di {{total}}',
        filter: {
          label: 'Dove valgono le regole',
          all: 'Tutte',
        },
        scope: {
          person: 'Le mie conversazioni',
          workspace: 'Spazio di lavoro',
          project: 'Progetto',
          thread: 'Conversazione',
        },
        place: {
          project: 'Progetto: {{name}}',
          thread: 'Conversazione: {{name}}',
        },
        behavior: {
          allow: 'Consenti',
          ask: 'Chiedi',
          deny: 'Vieta',
        },
        col: {
          rule: 'Regola',
          behavior: 'Effetto',
          where: 'Dove',
          actions: 'Azioni',
        },
        row: {
          actions: 'Azioni per {{rule}}',
          edit: 'Modifica',
          remove: 'Rimuovi',
          locked: 'Fissa',
          lockedTip: 'Solo chi amministra lo spazio di lavoro può cambiarla.',
        },
        shadow: {
          blocked: 'Senza effetto: vietato da {{rule}} ({{scope}})',
          asked: 'Senza effetto: {{rule}} fa chiedere ({{scope}})',
          redundant: 'Superflua: {{rule}} dice già lo stesso ({{scope}})',
        },
        failed: {
          title: 'Non è stato possibile leggere le regole',
          text: 'Valgono comunque. Riprova tra un momento.',
          retry: 'Riprova',
        },
        empty: {
          filteredTitle: 'Nessuna regola qui',
          filteredText: 'Forse ce ne sono che valgono altrove.',
          reset: 'Mostra tutte le regole',
          noneTitle: 'Non hai ancora regole',
          noneText:
            'Di’ per esempio che cosa possono fare i tuoi agenti senza chiedere, o che cosa non devono fare mai.',
        },
        write: {
          text: 'Regola',
          textHint:
            'Lo strumento e, tra parentesi, a che cosa si applica la regola. Vietare un programma non impedisce ad altri di fare lo stesso: anche «find -delete» cancella.',
          examples: 'Esempi:',
          behavior: 'Effetto',
          scope: 'Dove vale',
          scopeHint: 'Non potrai più cambiarlo.',
          newTitle: 'Aggiungi una regola',
          editTitle: 'Modifica la regola',
          close: 'Chiudi',
          cancel: 'Annulla',
          newSubmit: 'Aggiungi',
          editSubmit: 'Salva',
        },
        remove: {
          title: 'Rimuovere questa regola?',
          text: 'Non varrà più da subito, anche per gli agenti al lavoro.',
          close: 'Chiudi',
          cancel: 'Mantieni',
          confirm: 'Rimuovi',
        },
        refusal: {
          exists: 'Questa regola esiste già qui. Modificala per cambiarne l’effetto.',
          adminOnly: 'Per tutto lo spazio di lavoro decide solo chi lo amministra.',
          stale: 'Questa regola è stata cambiata altrove. Chiudi questa finestra per rileggerla.',
          gone: 'Questa regola, o ciò a cui appartiene, non esiste più.',
          unknown: 'Non ha funzionato. Riprova.',
        },
        local: {
          title: 'Su questo dispositivo',
          intro: 'Regole che conosce solo questo dispositivo, e quelle degli agenti al lavoro.',
          empty: 'Nessuna regola su questo dispositivo',
          partlyRead: 'Alcune regole non sono state lette.',
          removeRule: 'Rimuovi {{rule}}',
          removeFailed: 'Non è stato possibile rimuovere la regola.',
          where: {
            run: 'Un agente al lavoro',
            thread: 'Una conversazione',
            project: 'Un progetto',
            person: 'Questo dispositivo',
            workspace: 'Spazio di lavoro',
          },
        },
        judge: {
          title: 'Valutato per te',
          intro:
            'Dove un agente ti chiederebbe, un modello decide se è innocuo. Per ciò che è definitivo ti si chiede sempre.',
          workspaceTitle: 'Nello spazio di lavoro',
          workspaceLabel: 'Permettere di far valutare le azioni',
          workspaceOnHint: 'Ognuno sceglie per i propri agenti.',
          workspaceOffHint: 'Gli agenti chiedono sempre alla persona.',
          personTitle: 'Per i tuoi agenti',
          personLabel: 'Far valutare ciò che chiedono i tuoi agenti',
          onHint: 'Vieni interrotto più di rado.',
          offHint: 'I tuoi agenti chiedono sempre a te.',
          notAllowedHint: 'Il tuo spazio di lavoro non lo permette.',
        },
      },
    },
    ruleRefusals,
  ),
);
