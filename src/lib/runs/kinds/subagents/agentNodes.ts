import type { RunNode, RunStatus } from '@dovrane/ui';
import { threadHref } from '#lib/core/routes/threads.ts';
import { t } from '#lib/core/translate.svelte.ts';
import { isActiveStatus, type AgentFinding, type StartedAgent } from './subagentsKind.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { stepStatusLabel } from '../../sentences/chainWords.ts';
import { readableName } from '../../sentences/readableName.ts';
import { roleLabel } from '../../sentences/roleLabel.ts';

/** The words for the marks of a tree of agents. */
export function agentStatusLabels(): Record<RunStatus, string> {
  return {
    running: stepStatusLabel('running', t),
    done: stepStatusLabel('done', t),
    failed: stepStatusLabel('failed', t),
    waiting: stepStatusLabel('pending', t),
    stopped: stepStatusLabel('stopped', t),
  };
}

/**
 * Agents as their tree draws them; those that took the conversation over come first. `hrefOf` leads to
 * the page of a helper.
 */
export function agentNodes(
  agents: readonly StartedAgent[],
  live: boolean,
  hrefOf?: (agentId: string) => string,
): RunNode[] {
  const handoffs = agents.filter(({ handoff }) => handoff);
  const others = agents.filter(({ handoff }) => !handoff);
  return [...handoffs, ...others].map((agent) => nodeOf(agent, live, hrefOf));
}

/** What a person calls an agent. */
export function agentName({ agentType, handoff }: StartedAgent): string {
  return roleLabel(handoff?.role ?? agentType, t);
}

function nodeOf(
  agent: StartedAgent,
  live: boolean,
  hrefOf: ((agentId: string) => string) | undefined,
): RunNode {
  const { id, title, handoff, progress, openQuestion, findings } = agent;
  const atWork = live && isActiveStatus(agent.status);
  return {
    id,
    name: agentName(agent),
    status: statusOf(agent, live),
    fact: handoff ? t('agents.handedOver') : title,
    texts: openQuestion && atWork ? [t('agents.asks', { text: openQuestion.text })] : undefined,
    working: atWork ? progress : undefined,
    findings: findings?.map(findingOf),
    href: handoff ? undefined : hrefOf?.(id),
    links: handoff?.threadId
      ? [{ label: t('agents.openThread'), href: threadHref(handoff.threadId) }]
      : undefined,
  };
}

function findingOf({ severity, claim, evidence }: AgentFinding) {
  const known = SEVERITIES.find((name) => name === severity);
  const label = known ? t(`agents.severity.${known}`) : readableName(severity);
  return { label, text: [claim, evidence].filter(Boolean).join(' · ') };
}

const SEVERITIES = ['low', 'medium', 'high'] as const;

function statusOf({ status, openQuestion }: StartedAgent, live: boolean): RunStatus {
  if (isActiveStatus(status)) {
    if (!live) return 'stopped';
    return openQuestion || status === 'pending' ? 'waiting' : 'running';
  }
  if (status === 'stopped' || status === 'canceled' || status === 'killed') return 'stopped';
  return stepStateOf(status) === 'failed' ? 'failed' : 'done';
}
