import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';
import { AGENT, writeAsAgent } from './comments/comments.ts';
import { findComment } from './comments/storage.ts';

/** The name under which an agent writes in a text that others read too: with that of its person. */
export function agentNameFor(service: Service, accountId: string): string {
  const name = nameOf(service, accountId)?.name;
  return name ? `${AGENT} (${name})` : AGENT;
}

/** The place that a thread of comments is about. */
export const anchorOf = (service: Service, artifactId: string, comment: string) =>
  findComment(service, artifactId, comment)?.data.anchor ?? undefined;

/** What an agent has to say about a passage; it begins a thread of comments. */
export function commentAsAgent(
  service: Service,
  artifact: Artifact,
  comment: { agentOf: string; body: string; anchor: CommentAnchor },
): void {
  writeAsAgent(service, artifact, { parentId: null, ...comment });
}

export { AGENT };
