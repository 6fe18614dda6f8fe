/*
 * Supplies the Spanish wording for everything about agents’ rules: reading, filtering, writing and
 * removing them, and leaving questions to a model. It takes the Spanish ruleRefusals as a second
 * part and joins them to its own texts, so the import has to name the same language as this
 * module, or explanations in another language would appear among the Spanish ones. The joined
 * object is passed on to translationOf, and the outcome is the default export.
 */
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import { translationOf } from '@dovrane/ui/languages/translation.ts';
import ruleRefusals from '../ruleRefusals/es.ts';
import type french from './fr.ts';

/**
 * Scopes are named twice on purpose of meaning: under scope, person is “Mis conversaciones”, but
 * under local.where it is “Este dispositivo”, and run exists only there, for an agent at work. The
 * judge texts cover two levels, the workspace that permits judging and the person who then
 * chooses; notAllowedHint is for a person whose workspace doesn’t permit it. “Todas” and “Fija”
 * are feminine because they refer to “regla”. The reader is “tú” here as well, and the two hints
 * for the personal choice, onHint and offHint, describe opposite outcomes.
 */
export default translationOf<typeof french>()(
  joinTexts(
    {
      permissions: {
        title: 'Lo que pueden hacer tus agentes',
        intro:
          'Una regla que prohíbe siempre gana, y después una que hace preguntar. Sin regla, tus agentes preguntan antes de lo que sale de la conversación.',
        add: 'Añadir una regla',
        listLabel: 'Reglas de tus agentes',
        more: 'Mostrar más',
        shownOf: '{{shown}} de {{total}}',
        filter: {
          label: 'Dónde valen las reglas',
          all: 'Todas',
        },
        scope: {
          person: 'Mis conversaciones',
          workspace: 'Espacio de trabajo',
          project: 'Proyecto',
          thread: 'Conversación',
        },
        place: {
          project: 'Proyecto: {{name}}',
          thread: 'Conversación: {{name}}',
        },
        behavior: {
          allow: 'Permitir',
          ask: 'Preguntar',
          deny: 'Prohibir',
        },
        col: {
          rule: 'Regla',
          behavior: 'Efecto',
          where: 'Dónde',
          actions: 'Acciones',
        },
        row: {
          actions: 'Acciones para {{rule}}',
          edit: 'Editar',
          remove: 'Quitar',
          locked: 'Fija',
          lockedTip: 'Solo quien administra el espacio de trabajo puede cambiarla.',
        },
        shadow: {
          blocked: 'Sin efecto: lo prohíbe {{rule}} ({{scope}})',
          asked: 'Sin efecto: {{rule}} hace preguntar ({{scope}})',
          redundant: 'Sobra: {{rule}} ya dice lo mismo ({{scope}})',
        },
        failed: {
          title: 'No se han podido leer las reglas',
          text: 'Valen igualmente. Inténtalo de nuevo en un momento.',
          retry: 'Reintentar',
        },
        empty: {
          filteredTitle: 'Aquí no hay reglas',
          filteredText: 'Quizá las haya que valgan en otro sitio.',
          reset: 'Mostrar todas las reglas',
          noneTitle: 'Aún no tienes reglas',
          noneText:
            'Di, por ejemplo, qué pueden hacer tus agentes sin preguntar, o qué no deben hacer nunca.',
        },
        write: {
          text: 'Regla',
          textHint:
            'La herramienta y, entre paréntesis, a qué se aplica la regla. Prohibir un programa no impide que otros hagan lo mismo: «find -delete» también borra.',
          examples: 'Ejemplos:',
          behavior: 'Efecto',
          scope: 'Dónde vale',
          scopeHint: 'Después no se puede cambiar.',
          newTitle: 'Añadir una regla',
          editTitle: 'Editar la regla',
          close: 'Cerrar',
          cancel: 'Cancelar',
          newSubmit: 'Añadir',
          editSubmit: 'Guardar',
        },
        remove: {
          title: '¿Quitar esta regla?',
          text: 'Deja de valer enseguida, también para los agentes que trabajan.',
          close: 'Cerrar',
          cancel: 'Conservar',
          confirm: 'Quitar',
        },
        refusal: {
          exists: 'Esta regla ya existe aquí. Edítala para cambiar su efecto.',
          adminOnly: 'Para todo el espacio de trabajo solo decide quien lo administra.',
          stale:
            'Esta regla se ha cambiado en otro sitio. Cierra esta ventana para volver a leerla.',
          gone: 'Esta regla, o aquello a lo que pertenece, ya no existe.',
          unknown: 'No ha funcionado. Inténtalo de nuevo.',
        },
        local: {
          title: 'En este dispositivo',
          intro: 'Reglas que solo guarda este dispositivo, y las de los agentes que trabajan.',
          empty: 'No hay reglas en este dispositivo',
          partlyRead: 'Algunas reglas no se han podido leer.',
          removeRule: 'Quitar {{rule}}',
          removeFailed: 'No se ha podido quitar la regla.',
          where: {
            run: 'Un agente que trabaja',
            thread: 'Una conversación',
            project: 'Un proyecto',
            person: 'Este dispositivo',
            workspace: 'Espacio de trabajo',
          },
        },
        judge: {
          title: 'Valorado por ti',
          intro:
            'Donde un agente te preguntaría, un modelo decide si es inofensivo. Para lo definitivo se te pregunta siempre.',
          workspaceTitle: 'En el espacio de trabajo',
          workspaceLabel: 'Permitir que se valoren las acciones',
          workspaceOnHint: 'Cada cual elige para sus propios agentes.',
          workspaceOffHint: 'Los agentes preguntan siempre a la persona.',
          personTitle: 'Para tus agentes',
          personLabel: 'Hacer valorar lo que preguntan tus agentes',
          onHint: 'Se te interrumpe menos.',
          offHint: 'Tus agentes te preguntan siempre a ti.',
          notAllowedHint: 'Tu espacio de trabajo no lo permite.',
        },
      },
    },
    ruleRefusals,
  ),
);
