import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/viewer.ts';

export default translationOf<typeof french>()({
  fileViewer: {
    notOpenable: 'Este ficheiro não pode ser aberto aqui: está a ser guardado no seu dispositivo.',
    arriving: 'O agente ainda não entregou este ficheiro. Aparecerá assim que estiver aqui.',
    truncated: 'Este texto é longo: só se vê o início ({{size}}).',
    text: 'Texto',
    lineNumbers: 'Números de linha',
    line: 'Linha',
    copyAddress: 'Copiar o endereço',
    openPage: 'Abrir como página',
    unchanged: '{{n}} {{n:linha inalterada|linhas inalteradas}}',
  },
});
