import { applyAction, enhance, type ActionResult, type SubmitFunction } from '$app/forms';
import { goto, invalidate } from '$app/navigation';
import type { Attachment } from 'svelte/attachments';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import { isWeb } from '#lib/core/platform.ts';

/** What a page's form does where no page server answers it. */
export interface BridgedAction {
  /** `action` is the address that the form posts to; its query names the action. */
  submit(form: FormData, bridge: Bridge, action: URL): Promise<ActionOutcome>;
  /** Where a success leads that names no place itself. */
  success(): string;
  /** The loads that a success makes stale. */
  invalidates: LoadKey;
}

type Answer = Record<string, unknown>;

export type ActionOutcome =
  /** The page stays, and its form gets `stay` as its data. */
  | { ok: true; stay: Answer; location?: undefined }
  | { ok: true; stay?: undefined; location?: string }
  | { ok: false; status: number; data: Answer };

/** For a form without callbacks: `<form method="post" {@attach bridgeFormAction(action)}>`. */
export function bridgeFormAction(action: BridgedAction): Attachment<HTMLFormElement> | undefined {
  return isWeb ? undefined : enhance(bridgeEnhance(action));
}

/**
 * The submit handler of a form: `enhance(bridgeEnhance(action, onSubmit))`. In the web build the form
 * posts to the page server; elsewhere the action runs here, and the page cannot tell the difference.
 */
export function bridgeEnhance(
  action: BridgedAction,
  onSubmit?: SubmitFunction,
): SubmitFunction | undefined {
  if (isWeb) return onSubmit;
  return async (submission) => {
    let calledOff = false;
    const onResult = await onSubmit?.({ ...submission, cancel: () => (calledOff = true) });
    submission.cancel();
    if (calledOff) return;

    const { formData, formElement, action: address } = submission;
    const outcome = await action.submit(formData, getBridge(), address);
    const result = resultOf(outcome, action, address);
    const update = () => apply(result, action.invalidates);
    await (onResult
      ? onResult({ formData, formElement, action: address, result, update })
      : update());
  };
}

function resultOf(outcome: ActionOutcome, action: BridgedAction, address: URL): ActionResult {
  if (!outcome.ok) {
    const { status, data } = outcome;
    return { type: 'failure', status, data, location: pageOf(address) };
  }
  if (outcome.stay) {
    return { type: 'success', status: 200, data: outcome.stay, location: pageOf(address) };
  }
  return { type: 'redirect', status: 303, location: outcome.location ?? action.success() };
}

async function apply(result: ActionResult, key: LoadKey): Promise<void> {
  if (result.type === 'redirect') {
    await goto(result.location, { invalidate: [key] });
    return;
  }
  // First the data: a reload takes the form's answer off the page.
  if (result.type === 'success') await invalidate(key, true);
  await applyAction(result);
}

/** The page that the form stands on: its action's address without the name of the action. */
function pageOf(address: URL): string {
  const page = new URL(address);
  for (const name of address.searchParams.keys()) {
    if (name.startsWith('/')) page.searchParams.delete(name);
  }
  return page.pathname + page.search;
}
