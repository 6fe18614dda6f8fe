import type { bridgeError as french } from '../fr/bridgeError.ts';
import { translationOf } from '../dictionary.ts';

export const bridgeError = translationOf<typeof french>()({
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
});
