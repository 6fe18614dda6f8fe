import type { bridge as french } from '../fr/bridge.ts';
import { translationOf } from '../dictionary.ts';

export const bridge = translationOf<typeof french>()({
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
});
