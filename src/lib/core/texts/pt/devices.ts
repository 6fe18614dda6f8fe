import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Nunca',
  justNow: 'Agora mesmo',
  minutesAgo: 'Há {{n}} min',
  hoursAgo: 'Há {{n}} h',
  daysAgo: 'Há {{n}} {{n:dia|dias}}',
  discussions: 'Onde trabalham os agentes',
  connectTitle: 'Ligar um computador',
  connectBody:
    'Os agentes também podem trabalhar noutros computadores, com os ficheiros que lá estão.',
  connectStep1: 'Abrir a aplicação Dovrane no computador.',
  connectStep2: 'Iniciar sessão lá como {{email}}.',
  connectStep2Anon: 'Iniciar sessão lá com a mesma conta.',
  connectStep3: 'Começar lá uma conversa: aparece aqui por si.',
  connectShortcut: 'encontra uma conversa a partir de qualquer página.',
});
