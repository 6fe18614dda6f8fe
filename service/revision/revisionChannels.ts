import { cardResponse } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { revisionRoutes, RHYTHMS, WINDOWS } from '#lib/revision/channels.ts';
import { iso } from '../common/clock.ts';
import { answerChannels, endpoint, reply, type Reply } from '../common/endpoints.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { threads } from '../threads/threads.ts';
import { answerCard } from './answers.ts';
import { checkpointAudit } from './checkpointAudit.ts';
import {
  answerItem,
  checkpointSummary,
  listCheckpoints,
  makeCheckpoint,
  misconceptionsOf,
  readAttempt,
  retarget,
  setRhythm,
  startAttempt,
  submitAttempt,
} from './checkpoints.ts';
import {
  cardsOf,
  changeCard,
  findDeck,
  removeCard,
  removeDeck,
  revisedDecks,
  type StoredCard,
  type StoredDeck,
} from './decks.ts';
import { dueCardsOf, dueCounts } from './due.ts';
import { retentionReport } from './retention.ts';
import { findImpact, wireImpact } from './impacts/impacts.ts';
import { applyImpact, dismissImpact, tellLearners } from './impacts/resolveImpact.ts';
import { linkSource, sourcesOf } from './sources.ts';

const text = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(2000));

/** What cannot be done is refused, all else is the answer. */
const answered = <Answer extends object>(outcome: Answer | Refusal): Reply<Answer> | Refusal =>
  isRefusal(outcome) ? outcome : reply(outcome);

const isRefusal = (outcome: object): outcome is Refusal => 'ok' in outcome && outcome.ok === false;

const useOf = (service: Service, deckId: string) =>
  service.handedIn.map(({ deckInUse }) => deckInUse?.(service, deckId)).find(Boolean);

const wireDeck = (service: Service, deck: StoredDeck) => ({
  ...deck,
  mine: true,
  campaignId: useOf(service, deck.id)?.campaignId ?? null,
  cardCount: deck.cards,
  sourceRunId: deck.runId,
  createdAt: iso(deck.createdAt),
  exportedAt: iso(deck.exportedAt),
});

/** Who revises a deck of somebody else learns no more of it. */
const wireGivenDeck = ({ id, name, subject, cards, createdAt }: StoredDeck) => ({
  id,
  name,
  subject,
  mine: false,
  cardCount: cards,
  createdAt: iso(createdAt),
});

const wireCard = ({ contents, updatedAt, ...card }: StoredCard, reps: number) => ({
  ...card,
  kind: contents.kind,
  front: contents.front,
  back: contents.back,
  reps,
  updatedAt: iso(updatedAt),
});

export const revisionChannels = answerChannels(revisionRoutes, {
  'decks:list': endpoint({
    handle: ({ service, account }) =>
      reply(
        revisedDecks(service, account.id).map((deck) =>
          deck.accountId === account.id ? wireDeck(service, deck) : wireGivenDeck(deck),
        ),
      ),
  }),
  'decks:get': endpoint({
    handle({ service, account, params: { deckId } }) {
      const deck = findDeck(service, account.id, deckId);
      if (!deck) return notFound('deck');
      const cards = cardsOf(service, deckId);
      const reps = new Map(
        service.database.sql.all`SELECT card_id AS id, answers FROM card_schedules
          WHERE account_id = ${account.id}`.map((row) => [
          String(row['id']),
          Number(row['answers']),
        ]),
      );
      const fronts = new Set(cards.map(({ contents }) => contents.front.trim().toLowerCase()));
      return reply({
        deck: {
          ...wireDeck(service, deck),
          // The conversation that it came from may be gone by now.
          threadId: threads.find(service, account.id, deck.threadId ?? '') ? deck.threadId : null,
        },
        cards: cards.map((card) => wireCard(card, reps.get(card.id) ?? 0)),
        quality: {
          cards: cards.length,
          duplicates: cards.length - fronts.size,
          unsourced: cards.filter(({ source }) => source === null).length,
        },
      });
    },
  }),
  'decks:remove': endpoint({
    handle({ service, account, params: { deckId } }) {
      if (!findDeck(service, account.id, deckId)) return notFound('deck');
      const inUse = useOf(service, deckId) !== undefined;
      if (!inUse) removeDeck(service, account.id, deckId);
      return reply({ inUse });
    },
  }),
  'decks:sources': endpoint({
    handle: ({ service, account, params }) =>
      answered(sourcesOf(service, account.id, params.deckId)),
  }),
  'decks:linkSource': endpoint({
    body: v.object({
      title: v.string(),
      artifactId: v.nullable(v.string()),
      instruction: v.optional(v.pipe(v.string(), v.maxLength(4000))),
    }),
    handle: ({ service, account, params, body: { instruction, ...link } }) =>
      answered(
        linkSource(service, account.id, params.deckId, {
          ...link,
          ...(instruction !== undefined && { instruction }),
        }),
      ),
  }),
  'decks:due': endpoint({
    query: v.object({
      limit: v.optional(v.pipe(v.string(), v.transform(Number), v.integer(), v.minValue(1)), '100'),
      deckId: v.optional(v.string()),
      trackId: v.optional(v.string()),
    }),
    handle({ service, account, query: { limit, deckId, trackId } }) {
      const deckIds =
        trackId === undefined
          ? deckId && [deckId]
          : service.handedIn
              .map(({ decksOfTrack }) => decksOfTrack?.(service, account.id, trackId))
              .find((decks) => decks !== undefined);
      if (trackId !== undefined && !deckIds) return notFound('track');
      return reply(dueCardsOf(service, account.id, { limit, ...(deckIds && { deckIds }) }));
    },
  }),
  'decks:dueCount': endpoint({
    handle: ({ service, account }) => reply(dueCounts(service, account.id)),
  }),
  'cards:answer': endpoint({
    body: v.object({
      response: cardResponse,
      answers: v.pipe(v.number(), v.integer(), v.minValue(0)),
      seconds: v.pipe(v.number(), v.minValue(0)),
    }),
    handle: ({ service, account, params, body }) =>
      answered(answerCard(service, account.id, params.cardId, body)),
  }),
  'cards:edit': endpoint({
    body: v.object({
      front: v.optional(text),
      back: v.optional(v.pipe(v.string(), v.trim(), v.maxLength(2000))),
      tags: v.optional(v.pipe(v.array(v.pipe(text, v.maxLength(60))), v.maxLength(30))),
    }),
    handle({ service, account, params, body: { front, back, tags } }) {
      const changes = {
        ...(front !== undefined && { front }),
        ...(back !== undefined && { back }),
        ...(tags !== undefined && { tags }),
      };
      const card = changeCard(service, account.id, params.cardId, changes);
      return isRefusal(card) ? card : reply({});
    },
  }),
  'cards:remove': endpoint({
    handle({ service, account, params }) {
      const card = removeCard(service, account.id, params.cardId);
      return isRefusal(card) ? card : reply({});
    },
  }),
  'impacts:get': endpoint({
    handle({ service, account, params }) {
      const impact = findImpact(service, account.id, params.impactId);
      return impact && impact.status !== 'asked'
        ? reply(wireImpact(service, impact))
        : notFound('impact');
    },
  }),
  'impacts:apply': endpoint({
    handle: ({ service, account, params }) =>
      answered(applyImpact(service, account.id, params.impactId)),
  }),
  'impacts:dismiss': endpoint({
    handle: ({ service, account, params }) =>
      answered(dismissImpact(service, account.id, params.impactId)),
  }),
  'impacts:notifyCohort': endpoint({
    handle: ({ service, account, params }) =>
      answered(tellLearners(service, account.id, params.impactId)),
  }),
  'revision:retention': endpoint({
    query: v.object({ days: v.optional(v.string()) }),
    handle: ({ service, account, query }) =>
      reply(
        retentionReport(
          service,
          account.id,
          WINDOWS.find((days) => `${days}` === query.days) ?? WINDOWS[0],
        ),
      ),
  }),
  'checkpoints:list': endpoint({
    handle: ({ service, account }) => reply(listCheckpoints(service, account.id)),
  }),
  'checkpoints:create': endpoint({
    body: v.object({ deckId: v.string() }),
    handle({ service, account, body }) {
      const made = makeCheckpoint(service, account.id, body.deckId);
      return isRefusal(made) ? made : reply({ ...made, checkpointId: made.id }, { status: 201 });
    },
  }),
  'checkpoints:summary': endpoint({
    handle: ({ service, account }) => reply(checkpointSummary(service, account.id)),
  }),
  'checkpoints:setRhythm': endpoint({
    body: v.object({ intervalDays: v.nullable(v.picklist(RHYTHMS)) }),
    handle: ({ service, account, params, body }) =>
      answered(setRhythm(service, account.id, params.checkpointId, body.intervalDays)),
  }),
  'checkpoints:misconceptions': endpoint({
    handle: ({ service, account, params }) =>
      answered(misconceptionsOf(service, account.id, params.checkpointId)),
  }),
  'checkpoints:audit': endpoint({
    handle: ({ service, account, params }) =>
      answered(checkpointAudit(service, account.id, params.checkpointId)),
  }),
  'checkpoints:start': endpoint({
    handle: ({ service, account, params }) =>
      answered(startAttempt(service, account.id, params.checkpointId)),
  }),
  'checkpoints:retarget': endpoint({
    handle: ({ service, account, params }) => reply(retarget(service, account.id, params.itemId)),
  }),
  'checkpoints:attempt': endpoint({
    handle: ({ service, account, params }) =>
      answered(readAttempt(service, account.id, params.attemptId)),
  }),
  'checkpoints:answer': endpoint({
    body: v.object({ itemId: v.string(), response: cardResponse }),
    handle: ({ service, account, params, body }) =>
      answered(answerItem(service, account.id, params.attemptId, body)),
  }),
  'checkpoints:submit': endpoint({
    handle: ({ service, account, params }) =>
      answered(submitAttempt(service, account.id, params.attemptId)),
  }),
});
