import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/details.ts';

export default translationOf<typeof french>()({
  library: {
    details: 'Detalles',
    close: 'Cerrar los detalles',
    actsOn: 'Acciones para «{{name}}»',
    root: 'Mis archivos',
    agent: 'Agente',
    publicLink: 'cualquiera con el enlace',
    versionN: 'Versión {{n}}',
    activityShared: 'Compartido con {{who}}: {{right}}',
    activityShareChanged: 'Acceso de {{who}} modificado: {{right}}',
    activityRevoked: 'Ya no se comparte con {{who}}',
    activityRenamed: '«{{from}}» ahora se llama «{{to}}»',
    activityMoved: 'Movido de «{{from}}» a «{{to}}»',
    people: 'Quién tiene acceso',
    owner: 'Propietario',
    usedIn: 'Conversaciones',
    madeThere: 'Creado aquí',
    broughtThere: 'Traído aquí',
    activity: 'Historial',
    about: 'Información',
    place: 'Ubicación',
    size: 'Tamaño',
    modified: 'Modificado',
    created: 'Creado',
    detailsFailed:
      'No se han podido cargar los detalles. Quizá el archivo se ha eliminado o ya no se comparte contigo.',
  },
});
