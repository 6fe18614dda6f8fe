import type { Component } from 'svelte';
import { fetchFrom } from '#lib/area/fetchFrom.ts';
import type { AnswerTo } from '#lib/bridge/interrupts/answers.ts';
import type { InterruptPayloadOf, InterruptType } from '#lib/bridge/interrupts/payloads.ts';
import { ruleRefusalTexts } from '#lib/settings/ruleRefusalTexts.ts';
import { secretTexts } from '#lib/settings/secretTexts.ts';
import type { CardProps } from './card.ts';
import { showMadeLink } from './links/madeLinks.svelte.ts';

/** What a page has to know of one kind of question that a run waits on. */
interface InterruptKind<Type extends InterruptType> {
  /** The component that asks it, which is fetched with the first question of its kind. */
  card(): Promise<{ default: Component<CardProps<Type>> }>;
  /** What comes of an answer that the run took, beside the run going on. */
  followUp?(payload: InterruptPayloadOf<Type>, answer: AnswerTo<Type>, place: Place): void;
}

/** Where a question was asked. */
interface Place {
  threadId: string;
  runId: string;
  interruptId: string;
}

type InterruptKinds = { readonly [Type in InterruptType]: InterruptKind<Type> };

const KINDS: InterruptKinds = {
  action_approval: {
    card: () =>
      fetchFrom({ texts: ruleRefusalTexts }, () => import('./approval/ActionApprovalCard.svelte')),
    /** A link that the run may now make is there for the person too. */
    followUp({ attachments }, answer, place) {
      const approved = 'approved' in answer && answer.approved;
      if (!approved || attachments?.kind !== 'm365_share_link') return;
      showMadeLink({ ...place, name: attachments.item.name });
    },
  },
  clarification: { card: () => import('./questions/QuestionPicker.svelte') },
  plan_proposal: { card: () => import('./approval/PlanProposalCard.svelte') },
  input_request: { card: () => import('./questions/InputRequestCard.svelte') },
  purchase_approval: { card: () => import('./approval/PurchaseCard.svelte') },
  form: { card: () => import('./form/InterruptForm.svelte') },
  secret_request: {
    card: () =>
      fetchFrom({ texts: secretTexts }, () => import('./secrets/SecretRequestCard.svelte')),
  },
  artifact_link: { card: () => import('./links/ArtifactLinkCard.svelte') },
};

export function interruptKind<Type extends InterruptType>(type: Type): InterruptKind<Type> {
  return KINDS[type];
}
