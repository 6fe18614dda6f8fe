import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  ideasPage: {
    title: 'Ideas',
    subtitle: 'Pequeños pasos siguientes, con un clic.',
    empty: 'No hay ideas por ahora. Surgen de lo que lees y repasas.',
  },
  ideas: {
    head: '¿Y ahora?',
    all: 'Todas las ideas',
    failed: 'No se han podido cargar las ideas.',
    later: 'Más tarde',
    laterFor: 'Más tarde: {{idea}}',
    actFailed: 'No ha funcionado. Inténtalo de nuevo.',
    checkpointTitle: '¿De verdad sabes «{{deck}}»?',
    checkpointLine: 'Un control corto, y luego uno cada 30 días.',
    checkpointAct: 'Crear el control',
    checkpointDone: 'El control está listo.',
    nudgeTitle: 'Avisar a quienes se retrasan en «{{name}}»',
    nudgeLine: 'Quien se retrasa recibe un aviso por sí solo',
    nudgeAct: 'Activar',
    goalPlanTitle: 'Un plan para «{{title}}»',
    goalPlanLine: 'Tu coach propone qué podrías seguir cada semana.',
    goalPlanAct: 'Pedir un plan',
    studyDocTitle: 'Recordar «{{title}}»',
    studyDocLine: 'Has leído este documento esta semana. Un agente puede sacar tarjetas de él.',
    studyDocAct: 'Hacer tarjetas',
    studyDocPrompt: 'Haz tarjetas de repaso de «{{title}}»',
  },
});
