import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/viewer.ts';

export default translationOf<typeof french>()({
  fileViewer: {
    notOpenable: 'Questo file non si può aprire qui: viene salvato sul tuo dispositivo.',
    arriving: 'L’agente non ha ancora consegnato questo file. Apparirà appena sarà qui.',
    truncated: 'Questo testo è lungo: se ne vede solo l’inizio ({{size}}).',
    text: 'Testo',
    lineNumbers: 'Numeri di riga',
    line: 'Riga',
    copyAddress: 'Copia l’indirizzo',
    openPage: 'Apri come pagina',
    unchanged: '{{n}} {{n:riga invariata|righe invariate}}',
  },
});
