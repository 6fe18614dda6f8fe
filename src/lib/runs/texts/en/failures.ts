import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/failures.ts';

export default translationOf<typeof french>()({
  chat: {
    runErrorLabel: 'Stopped early.',
    runErrorRelaunch: 'Start again',
    runErrorDetails: 'See what happened',
    unfinishedTurn: 'The agent stopped before it answered.',
    unfinishedTurnBecause: 'The agent stopped before it answered: {{cause}}.',
    unfinishedTurnGathered: 'It had gathered {{n}} {{n:finding|findings}}.',
    unfinishedTurnFiles: 'Files that were kept: {{files}}.',
    unfinishedTurnAskAgain: 'Ask again to go on.',
    endingCause: {
      time_limit: 'time ran out',
      steps_spent: 'it would have taken too many steps',
      no_progress: 'it made no progress',
      repeated_failure: 'the same action kept failing',
      run_error: 'there was an error',
      llm_stalled: 'the model stopped responding',
      killed: 'it was interrupted',
    },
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
  },
});
