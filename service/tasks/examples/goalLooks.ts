import { randomInt } from 'node:crypto';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';
import { goalHref, goalsHref } from '#lib/core/routes/goals.ts';
import { checkpointsHref, revisionHref } from '#lib/core/routes/revision.ts';
import type { DayItem } from '#lib/today/channels.ts';
import { words } from '../../area/words.ts';
import { accountOfGoals } from '../../goals/accountOfGoals.ts';
import { goalsOf } from '../../goals/goals.ts';
import { zoneOfAccount } from '../../settings/profile.ts';
import { dayListOf } from '../../today/dayList.ts';
import { counted, lineOf, MOST, type Look, type Looking } from './look.ts';

/** What the day still asks for, with what is late first; a line each. */
function openToday({ service, accountId, locale }: Looking): string[] {
  const tracks = goalsOf(service, accountId).flatMap(({ tracks = [] }) => tracks);
  const steps = new Map(
    tracks.flatMap(({ items }) => items.map(({ id, label }) => [id, label] as const)),
  );
  const nameOf = ({ name, itemId }: DayItem) =>
    [name, itemId && steps.get(itemId)].filter(Boolean).join(' · ') || CARDS[locale];
  const hrefOf = ({ kind, goalId }: DayItem) => {
    if (kind === 'test') return checkpointsHref();
    if (kind === 'cards') return revisionHref();
    return goalId === undefined ? goalsHref() : goalHref(goalId);
  };
  return dayListOf(service, accountId)
    .items.filter(({ when }) => when === 'overdue' || when === 'today')
    .toSorted((one, other) => Number(other.when === 'overdue') - Number(one.when === 'overdue'))
    .map((item) =>
      lineOf(nameOf(item), hrefOf(item), item.when === 'overdue' ? LATE[locale] : item.count),
    );
}

export const dayAhead: Look = (looking) => {
  const lines = openToday(looking);
  return lines.length === 0
    ? undefined
    : { title: counted(TODAY, looking.locale, lines.length), lines: lines.slice(0, MOST) };
};

export const oneThing: Look = (looking) => {
  const lines = openToday(looking);
  const drawn = lines.length > 0 ? lines[randomInt(lines.length)] : undefined;
  return drawn === undefined ? undefined : { title: ONE_THING[looking.locale], lines: [drawn] };
};

export const goalsWeek: Look = ({ service, accountId, locale }) => {
  const account = accountOfGoals(service, accountId, locale);
  return account ? { title: GOALS[locale], lines: account.split('\n') } : undefined;
};

export const lateSteps: Look = ({ service, accountId, locale, at, since }) => {
  const zone = zoneOfAccount(service, accountId);
  const today = calendarDayOf(at, zone);
  const seen = since === undefined ? '' : calendarDayOf(since, zone);
  const late = goalsOf(service, accountId)
    .filter(({ status }) => status === 'active')
    .flatMap(({ id, tracks = [] }) =>
      tracks.flatMap(({ progress, items }) =>
        progress?.method === 'milestones'
          ? progress.items
              .filter(({ due, reachedOn }) => reachedOn === null && due < today && due >= seen)
              .map(({ itemId, due }) => {
                const label = items.find((item) => item.id === itemId)?.label ?? '';
                return lineOf(label, goalHref(id), due);
              })
          : [],
      ),
    );
  return late.length === 0
    ? undefined
    : { title: counted(LATE_STEPS, locale, late.length), lines: late.slice(0, MOST) };
};

const CARDS = words('Cartes', 'Cards', 'Karten', 'Carte', 'Tarjetas', 'Cartões');
const LATE = words('en retard', 'late', 'verspätet', 'in ritardo', 'con retraso', 'em atraso');
const TODAY = words(
  'À faire aujourd’hui',
  'To do today',
  'Heute zu tun',
  'Da fare oggi',
  'Para hoy',
  'Para hoje',
);
const ONE_THING = words(
  'Une seule chose, maintenant',
  'Just one thing, now',
  'Nur eine Sache, jetzt',
  'Una cosa sola, adesso',
  'Una sola cosa, ahora',
  'Uma só coisa, agora',
);
const GOALS = words(
  'Où en sont vos objectifs',
  'How far your goals are',
  'So weit sind Ihre Ziele',
  'A che punto sono i tuoi obiettivi',
  'Cómo van tus objetivos',
  'O ponto da situação dos objetivos',
);
const LATE_STEPS = words(
  'Étapes en retard',
  'Late steps',
  'Verspätete Schritte',
  'Tappe in ritardo',
  'Etapas con retraso',
  'Etapas em atraso',
);
