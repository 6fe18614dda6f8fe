import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import ruleRefusals from '../ruleRefusals/pt.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(
    {
      permissions: {
        title: 'O que os seus agentes podem fazer',
        intro:
          'Uma regra que proíbe ganha sempre, depois uma que manda perguntar. Sem regra, os seus agentes perguntam antes do que sai da conversa.',
        add: 'Adicionar uma regra',
        listLabel: 'Regras dos seus agentes',
        more: 'Mostrar mais',
        shownOf: '{{shown}} de {{total}}',
        filter: {
          label: 'Onde as regras se aplicam',
          all: 'Todas',
        },
        scope: {
          person: 'As minhas conversas',
          workspace: 'Espaço de trabalho',
          project: 'Projeto',
          thread: 'Conversa',
        },
        place: {
          project: 'Projeto: {{name}}',
          thread: 'Conversa: {{name}}',
        },
        behavior: {
          allow: 'Permitir',
          ask: 'Perguntar',
          deny: 'Proibir',
        },
        col: {
          rule: 'Regra',
          behavior: 'Efeito',
          where: 'Onde',
          actions: 'Ações',
        },
        row: {
          actions: 'Ações para {{rule}}',
          edit: 'Editar',
          remove: 'Remover',
          locked: 'Fixa',
          lockedTip: 'Só quem administra o espaço de trabalho a pode alterar.',
        },
        shadow: {
          blocked: 'Sem efeito: proibido por {{rule}} ({{scope}})',
          asked: 'Sem efeito: {{rule}} manda perguntar ({{scope}})',
          redundant: 'Dispensável: {{rule}} já diz o mesmo ({{scope}})',
        },
        failed: {
          title: 'Não foi possível ler as regras',
          text: 'Aplicam-se na mesma. Tente novamente dentro de momentos.',
          retry: 'Tentar novamente',
        },
        empty: {
          filteredTitle: 'Não há regras aqui',
          filteredText: 'Talvez haja regras que se apliquem noutro lado.',
          reset: 'Mostrar todas as regras',
          noneTitle: 'Ainda não tem regras',
          noneText:
            'Diga, por exemplo, o que os seus agentes podem fazer sem perguntar, ou o que nunca devem fazer.',
        },
        write: {
          text: 'Regra',
          textHint:
            'A ferramenta e, entre parênteses, aquilo a que a regra se aplica. Proibir um programa não impede outros de fazer o mesmo: «find -delete» também apaga.',
          examples: 'Exemplos:',
          behavior: 'Efeito',
          scope: 'Onde se aplica',
          scopeHint: 'Depois não pode ser alterado.',
          newTitle: 'Adicionar uma regra',
          editTitle: 'Editar a regra',
          close: 'Fechar',
          cancel: 'Cancelar',
          newSubmit: 'Adicionar',
          editSubmit: 'Guardar',
        },
        remove: {
          title: 'Remover esta regra?',
          text: 'Deixa de se aplicar de imediato, também para os agentes a trabalhar.',
          close: 'Fechar',
          cancel: 'Manter',
          confirm: 'Remover',
        },
        refusal: {
          exists: 'Esta regra já existe aqui. Edite-a para alterar o efeito.',
          adminOnly: 'Por todo o espaço de trabalho só decide quem o administra.',
          stale: 'Esta regra foi alterada noutro lado. Feche esta janela para a voltar a ler.',
          gone: 'Esta regra, ou aquilo a que pertence, já não existe.',
          unknown: 'Não funcionou. Tente novamente.',
        },
        local: {
          title: 'Neste dispositivo',
          intro: 'Regras que só este dispositivo guarda, e as dos agentes a trabalhar.',
          empty: 'Não há regras neste dispositivo',
          partlyRead: 'Algumas regras não puderam ser lidas.',
          removeRule: 'Remover {{rule}}',
          removeFailed: 'Não foi possível remover a regra.',
          where: {
            run: 'Um agente a trabalhar',
            thread: 'Uma conversa',
            project: 'Um projeto',
            person: 'Este dispositivo',
            workspace: 'Espaço de trabalho',
          },
        },
        judge: {
          title: 'Avaliado por si',
          intro:
            'Onde um agente lhe perguntaria, um modelo decide se é inofensivo. Para o que é definitivo, a pergunta é sempre feita.',
          workspaceTitle: 'No espaço de trabalho',
          workspaceLabel: 'Permitir que as ações sejam avaliadas',
          workspaceOnHint: 'Cada pessoa escolhe para os seus agentes.',
          workspaceOffHint: 'Os agentes perguntam sempre à pessoa.',
          personTitle: 'Para os seus agentes',
          personLabel: 'Mandar avaliar o que os seus agentes perguntam',
          onHint: 'É interrompido menos vezes.',
          offHint: 'Os seus agentes perguntam-lhe sempre a si.',
          notAllowedHint: 'O seu espaço de trabalho não o permite.',
        },
      },
    },
    ruleRefusals,
  ),
);
