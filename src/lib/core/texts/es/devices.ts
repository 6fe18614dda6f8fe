import type { devices as french } from '../fr/devices.ts';
import { translationOf } from '../dictionary.ts';

export const devices = translationOf<typeof french>()({
  never: 'Nunca',
  justNow: 'Ahora mismo',
  minutesAgo: 'Hace {{n}} min',
  hoursAgo: 'Hace {{n}} h',
  daysAgo: 'Hace {{n}} {{n:día|días}}',
  discussions: 'Dónde trabajan los agentes',
  connectTitle: 'Conecta un ordenador',
  connectBody:
    'Los agentes también pueden trabajar en tus ordenadores, con los archivos que hay en ellos.',
  connectStep1: 'Abre la aplicación Dovrane en el ordenador.',
  connectStep2: 'Inicia sesión allí como {{email}}.',
  connectStep2Anon: 'Inicia sesión allí con la misma cuenta que aquí.',
  connectStep3: 'Empieza allí una conversación: aparecerá aquí por sí sola.',
  connectShortcut: 'encuentra una conversación desde cualquier página.',
});
