import type { chat as french } from '../fr/chat.ts';
import { translationOf } from '../dictionary.ts';
import { composer } from './composer.ts';
import { feedRows } from './feed.ts';
import { pastedToken } from './pastedToken.ts';
import { runSteps } from './runSteps.ts';
import { threadNotices, threadPage } from './threadPage.ts';

export const chat = translationOf<typeof french>()({
  ...runSteps,
  ...feedRows,
  ...threadPage,
  ...composer,
  pastedToken,
  threadAsset: {
    'not-kept-by-the-thread': 'This conversation didn’t keep the file.',
    'not-addressable-here': 'This file is on another device and can’t be opened here.',
    'not-pushed-yet': 'The agent hasn’t handed over this file yet. Try again in a moment.',
    'storage-unreachable': 'File storage isn’t responding. Try again in a moment.',
  },
  notice: {
    ...threadNotices,
    sayRefused: 'The agent can’t take these words. They’re back in the text field.',
    sayServerError: 'Your words didn’t get through. They’re back in the text field.',
    runStartRefusals: {
      'thread-runs-on-owner-device': 'Agents in this conversation only run on its owner’s device.',
      'device-gone': 'The device this conversation ran on is no longer connected.',
    },
  },
  permAuto: 'Work on its own',
  permAutoSub: 'The agent changes files without asking first.',
  permAskEdits: 'Ask before changes',
  permAskEditsSub: 'The agent asks before it changes a file.',
  runFailed: 'The agent couldn’t finish.',
  actingToolExternal: 'an outside service',
  runErrorKind: {
    provider_rate_limited:
      'The model is getting too many requests right now. Try again in a few minutes.',
    memory_cap_exceeded: 'This work needed more memory than the agent has.',
    killed: 'The agent was stopped before it finished.',
    egress_lost: 'The agent couldn’t reach the internet.',
    thread_store_unavailable: 'The files of this conversation can’t be reached at the moment.',
    conversation_unavailable: 'This conversation can’t be reached at the moment.',
    backend_refused: 'The service couldn’t carry on with this work.',
    live_restart_refused: 'The work was interrupted and couldn’t be resumed.',
    thread_history_refused: 'The model couldn’t read the history of this conversation.',
    died_in_acting_call:
      'The agent stopped in the middle of an action ({{tool}}). Check the result before you start it again.',
    model_not_allowed: 'Your account doesn’t include this model.',
    no_backend_in_residency: 'No model is available in the region where your data has to stay.',
    unknown_instance: 'This agent no longer exists.',
    speech_did_not_end: 'The dictation didn’t end, so the agent didn’t start.',
    continuation_not_supported: 'This model can’t continue an answer that was already begun.',
    context_too_large: 'This conversation is too long for this model. Start a new one.',
    device_never_returned: 'The device the agent was working on never reconnected.',
    lease_expired: 'The device the agent was working on stopped responding.',
    ended_without_answer: 'The agent finished without giving an answer.',
  },
  artifactNotDelivered: {
    too_large: 'The file is too large to hand over.',
    unsupported_format: 'This file format can’t be handed over.',
    not_found: 'The agent didn’t find the file it wanted to hand over.',
    storage_unreachable: 'File storage isn’t responding, so the file wasn’t handed over.',
    unknown: 'The file couldn’t be handed over.',
  },
  toolStalled: {
    note: 'This is taking longer than expected ({{budget}}).',
    generic: 'A tool is taking longer than expected.',
  },
});
