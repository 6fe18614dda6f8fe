import type * as v from 'valibot';
import type { handoverResultSchema } from '#lib/bridge/wire/comments.ts';
import type { Artifact } from '../../artifacts/artifacts.ts';
import type { Reachable } from '../../artifacts/assets.ts';
import { kindOf } from '../../artifacts/kinds.ts';
import type { Account } from '../../common/accounts.ts';
import type { Service } from '../../common/service.ts';
import { callAgentOn } from '../callAgentOn.ts';
import { findComment, type StoredComment } from './storage.ts';

type HandedOver = v.InferOutput<typeof handoverResultSchema>;

/** Puts the agent to work that a comment mentions; null when it mentions none. */
export function handOver(
  service: Service,
  { artifact, access }: Reachable,
  { id: accountId }: Account,
  comment: StoredComment,
): HandedOver {
  const { mentions, body } = comment.data;
  if (!mentions.some(({ kind }) => kind === 'agent')) return null;
  if (!access.canWrite) return { handedOver: false, reason: 'agent_not_a_writer' };
  const called = callAgent(service, artifact, accountId, comment, body);
  return called ? { handedOver: true, ...called } : { handedOver: false, reason: 'agent_failed' };
}

function callAgent(
  service: Service,
  artifact: Artifact,
  accountId: string,
  comment: StoredComment,
  body: string,
) {
  const place = { artifact: artifact.id, comment: comment.parentId ?? comment.id };
  const { tools, scenario } = kindOf(service, artifact)?.forAgents ?? WRITTEN_TOGETHER;
  const about = findComment(service, artifact.id, place.comment)?.data.anchor;
  return callAgentOn(service, artifact, accountId, {
    words: body.replace(MENTION, '').trim() || body,
    ambient: [
      `The person wrote this as a comment on “${artifact.title}”.`,
      `Its id is ${place.artifact}, and that of the thread of comments ${place.comment}.`,
      about ? `The comment is about this place: ${JSON.stringify(about)}.` : '',
      `Do what is asked with the tools for ${tools}, then answer in the thread of comments.`,
    ].join('\n'),
    metadata: { commentedOn: { artifactId: artifact.id, title: artifact.title, anchor: about } },
    plays: { scenario, known: place },
  });
}

/** Where no area knows better. */
const WRITTEN_TOGETHER = { tools: 'what is written together', scenario: 'together' };

/** The call itself is no part of what is asked. */
const MENTION = /@Dovrane\b[,:]?\s*/g;
