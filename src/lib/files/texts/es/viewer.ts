import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/viewer.ts';

export default translationOf<typeof french>()({
  fileViewer: {
    notOpenable: 'Este archivo no se puede abrir aquí: se guarda en tu dispositivo.',
    arriving: 'El agente aún no ha entregado este archivo. Aparecerá en cuanto esté aquí.',
    truncated: 'Este texto es largo: solo se muestra el principio ({{size}}).',
    text: 'Texto',
    lineNumbers: 'Números de línea',
    line: 'Línea',
    copyAddress: 'Copiar la dirección',
    openPage: 'Abrir como página',
    unchanged: '{{n}} {{n:línea sin cambios|líneas sin cambios}}',
  },
});
