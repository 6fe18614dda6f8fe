import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  groups: {
    title: 'Grupos',
    subtitle: 'Personas a las que enseña o invita juntas.',
    name: 'Nombre del grupo',
    create: 'Crear grupo',
    createHint: 'Sus miembros ven su nombre y cuántos son.',
    empty: 'Todavía no hay grupos',
    memberOne: '{{n}} persona',
    memberMany: '{{n}} personas',
    youAreAdmin: 'Lo gestiona usted',
    edit: 'Gestionar personas',
    rename: 'Cambiar nombre',
    remove: 'Eliminar grupo',
    removeTitle: '¿Eliminar «{{name}}»?',
    removeBody: 'Las personas conservan su cuenta y lo aprendido.',
    inUse: 'Una campaña usa este grupo. Termínela primero.',
    leave: 'Salir',
    admin: 'Gestiona el grupo',
    makeAdmin: 'Dejar gestionar',
    makeMember: 'Dejar de gestionar',
    takeOut: 'Quitar',
    lastAdmin: 'Un grupo conserva al menos una persona que lo gestiona.',
    add: 'Añadir una persona',
    searching: 'Buscando…',
    nobody: 'Aquí nadie se llama «{{query}}».',
    failed: 'No ha funcionado. Inténtelo de nuevo.',
    shownOf: '{{shown}} de {{total}}',
    more: 'Mostrar más',
  },
});
