import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  bridgeError: {
    network: 'Sem ligação. Verifique a rede e tente novamente.',
    unauthorized: 'A sua sessão terminou. Inicie sessão novamente para continuar.',
    sign_in_failed: 'Não foi possível iniciar sessão. Tente novamente.',
    payment_required: 'O seu plano não inclui isto ou o saldo está esgotado.',
    forbidden: 'Não tem permissão para fazer isto.',
    not_found: 'Este elemento não existe ou já não existe.',
    gone: 'Este elemento foi eliminado.',
    conflict: 'Entretanto, alguém alterou este elemento. Reveja-o antes de repetir.',
    precondition_failed: 'Existe uma versão mais recente. Recarregue e repita a alteração.',
    rate_limited: 'Demasiados pedidos ao mesmo tempo. Aguarde um momento.',
    validation: 'Estes dados não podem ser aceites tal como estão.',
    too_long: 'É demasiado longo. Encurte-o e tente novamente.',
    server: 'O serviço teve um problema. Tente novamente dentro de momentos.',
    not_configured: 'Esta função ainda não está configurada aqui.',
    no_bridge: 'A aplicação não está ligada ao serviço. Recarregue a página.',
    unknown: 'Não resultou. Tente novamente.',
  },
  bridge: {
    blobDigestHeld: 'Este ficheiro está retido para verificação. Tente novamente mais tarde.',
    blobDigestMismatch: 'O ficheiro danificou-se durante o envio. Envie-o novamente.',
    blobVerifyUnfinished:
      'O ficheiro ainda está a ser verificado. Tente novamente dentro de momentos.',
    malformedDataUrl: 'O conteúdo recebido é ilegível.',
    manifestUnreadable: 'A descrição deste pacote é ilegível.',
    manifestNamesNoEntry: 'Este pacote não indica por onde começar.',
    noAppOpened: 'Nenhuma aplicação abriu este endereço.',
    popupBlocked: 'O navegador bloqueou a nova janela. Permita-a e tente novamente.',
    locatorNoRelPath: 'Este endereço não indica nenhum ficheiro: {{path}}',
  },
  chat: {
    fileOpOutOfWorkspace: 'Este caminho leva para fora dos ficheiros da conversa.',
    threadAsset: {
      'not-kept-by-the-thread': 'Esta conversa não guardou o ficheiro.',
      'not-addressable-here': 'Este ficheiro não existe nesta conversa.',
      'not-pushed-yet':
        'O agente ainda não entregou este ficheiro. Tente novamente dentro de momentos.',
      'storage-unreachable':
        'O armazenamento de ficheiros não responde. Tente novamente dentro de momentos.',
    },
    notice: {
      runStartRefusals: {
        'thread-runs-on-owner-device':
          'Os agentes desta conversa só trabalham no dispositivo do seu proprietário.',
        'device-gone': 'O dispositivo em que esta conversa trabalhava já não está ligado.',
      },
    },
  },
  artifacts: { folderGone: 'Essa pasta já não existe. Escolha outra.' },
  kept: {
    back: 'As suas alterações não guardadas estão de volta.',
    ownCopy: 'Já não pode alterar «{title}». Esta cópia é sua.',
    ownTitle: '{title} (as minhas alterações)',
  },
  artifactPage: {
    rateLimited: 'Demasiados pedidos ao mesmo tempo. Aguarde um momento e tente novamente.',
  },
});
