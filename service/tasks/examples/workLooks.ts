import { randomInt } from 'node:crypto';
import { dayBoundsOf } from '#lib/core/dates/calendarDay.ts';
import { artifactHref } from '#lib/core/routes/library.ts';
import { projectHref } from '#lib/core/routes/projects.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import { words } from '../../area/words.ts';
import { keptArtifacts } from '../../library/keptArtifacts.ts';
import { projects } from '../../projects/projects.ts';
import { zoneOfAccount } from '../../settings/profile.ts';
import { threads } from '../../threads/threads.ts';
import { counted, DAY, lineOf, MOST, type Found, type Look, type Looking } from './look.ts';

interface Span {
  from: number;
  to: number;
  projectId?: string;
}

/** The conversations in which somebody spoke, and the documents that were made or changed. */
function doneIn({ service, accountId, locale }: Looking, { from, to, projectId }: Span) {
  const isIn = (at: number) => at >= from && at < to;
  const talks = threads
    .all(service, accountId)
    .filter(({ data }) => data.kind !== 'scheduled' && data.messageCount > 0)
    .filter(({ data }) => isIn(data.lastActivityAt))
    .filter(({ data }) => projectId === undefined || data.projectId === projectId)
    .map(({ id, data }) => lineOf(data.title ?? UNNAMED[locale], threadHref(id)));
  const documents = keptArtifacts(service, accountId)
    .filter(({ updatedAt }) => isIn(updatedAt))
    .filter((one) => projectId === undefined || one.projectId === projectId)
    .map(({ id, title, createdAt }) =>
      lineOf(title, artifactHref(id), (isIn(createdAt) ? NEW : CHANGED)[locale]),
    );
  return { talks, documents };
}

function summedUp(
  title: string,
  { talks, documents }: ReturnType<typeof doneIn>,
  { locale }: Looking,
): Found | undefined {
  if (talks.length + documents.length === 0) return undefined;
  const part = (text: typeof TALKS, lines: readonly string[]) =>
    lines.length > 0
      ? [`${counted(text, locale, lines.length)}\n`, ...lines.slice(0, MOST), '']
      : [];
  return { title, lines: [...part(TALKS, talks), ...part(DOCUMENTS, documents)] };
}

export const yesterday: Look = (looking) => {
  const { service, accountId, locale, at } = looking;
  const zone = zoneOfAccount(service, accountId);
  const { from: today } = dayBoundsOf(at, zone);
  return summedUp(YESTERDAY[locale], doneIn(looking, dayBoundsOf(today - 1, zone)), looking);
};

export const projectWeek: Look = (looking) => {
  const { project, locale, at } = looking;
  if (!project) return undefined;
  const done = doneIn(looking, { from: at - 7 * DAY, to: at, projectId: project.id });
  return summedUp(counted(WEEK, locale, project.name), done, looking);
};

export const projectNews: Look = (looking) => {
  const { project, locale, at, since = at - DAY } = looking;
  if (!project) return undefined;
  const { documents } = doneIn(looking, { from: since, to: at, projectId: project.id });
  return documents.length === 0
    ? undefined
    : { title: counted(NEWS, locale, project.name), lines: documents.slice(0, MOST) };
};

export const oldDocuments: Look = ({ service, accountId, locale, at }) => {
  const old = keptArtifacts(service, accountId)
    .filter(({ updatedAt }) => updatedAt < at - 90 * DAY)
    .toReversed();
  const date = new Intl.DateTimeFormat(locale, { dateStyle: 'medium' });
  return old.length === 0
    ? undefined
    : {
        title: counted(OLD, locale, old.length),
        lines: old
          .slice(0, MOST)
          .map(({ id, title, updatedAt }) =>
            lineOf(title, artifactHref(id), date.format(updatedAt)),
          ),
      };
};

export const oldFind: Look = ({ service, accountId, locale }) => {
  const all = keptArtifacts(service, accountId);
  const older = all.slice(Math.floor(all.length / 2));
  const drawn = older.length > 0 ? older[randomInt(older.length)] : undefined;
  if (!drawn) return undefined;
  const date = new Intl.DateTimeFormat(locale, { dateStyle: 'long' }).format(drawn.updatedAt);
  return { title: FIND[locale], lines: [lineOf(drawn.title, artifactHref(drawn.id), date)] };
};

export const quietProjects: Look = ({ service, accountId, locale, at }) => {
  const latest = new Map<string, number>();
  const note = (projectId: string | null, when: number) => {
    if (projectId !== null) latest.set(projectId, Math.max(latest.get(projectId) ?? 0, when));
  };
  for (const { data } of threads.all(service, accountId)) note(data.projectId, data.lastActivityAt);
  for (const { projectId, updatedAt } of keptArtifacts(service, accountId))
    note(projectId, updatedAt);
  const quiet = projects
    .all(service, accountId)
    .filter(({ data }) => data.archivedAt === null && data.status === 'active')
    .filter(({ id, createdAt }) => Math.max(createdAt, latest.get(id) ?? 0) < at - 30 * DAY);
  return quiet.length === 0
    ? undefined
    : {
        title: counted(QUIET, locale, quiet.length),
        lines: quiet.slice(0, MOST).map(({ id, data }) => lineOf(data.name, projectHref(id))),
      };
};

const UNNAMED = words(
  'Sans titre',
  'Untitled',
  'Ohne Titel',
  'Senza titolo',
  'Sin título',
  'Sem título',
);
const NEW = words('nouveau', 'new', 'neu', 'nuovo', 'nuevo', 'novo');
const CHANGED = words('modifié', 'changed', 'geändert', 'modificato', 'modificado', 'alterado');
const TALKS = words(
  'Conversations',
  'Conversations',
  'Gespräche',
  'Conversazioni',
  'Conversaciones',
  'Conversas',
);
const DOCUMENTS = words(
  'Documents',
  'Documents',
  'Dokumente',
  'Documenti',
  'Documentos',
  'Documentos',
);
const YESTERDAY = words(
  'La journée d’hier',
  'What happened yesterday',
  'Der gestrige Tag',
  'La giornata di ieri',
  'El día de ayer',
  'O dia de ontem',
);
const WEEK = words(
  'La semaine du projet',
  'The week of the project',
  'Die Woche des Projekts',
  'La settimana del progetto',
  'La semana del proyecto',
  'A semana do projeto',
);
const NEWS = words(
  'Nouveautés du projet',
  'News of the project',
  'Neues im Projekt',
  'Novità del progetto',
  'Novedades del proyecto',
  'Novidades do projeto',
);
const OLD = words(
  'Documents inchangés depuis trois mois',
  'Documents unchanged for three months',
  'Seit drei Monaten unveränderte Dokumente',
  'Documenti invariati da tre mesi',
  'Documentos sin cambios desde hace tres meses',
  'Documentos sem alterações há três meses',
);
const FIND = words(
  'Une trouvaille de votre bibliothèque',
  'A find from your library',
  'Ein Fund aus Ihrer Bibliothek',
  'Una scoperta dalla tua biblioteca',
  'Un hallazgo de tu biblioteca',
  'Um achado da biblioteca',
);
const QUIET = words(
  'Projets calmes depuis un mois',
  'Projects quiet for a month',
  'Seit einem Monat ruhende Projekte',
  'Progetti fermi da un mese',
  'Proyectos parados desde hace un mes',
  'Projetos parados há um mês',
);
