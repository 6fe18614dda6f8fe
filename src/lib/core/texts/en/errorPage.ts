import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/errorPage.ts';

export default translationOf<typeof french>()({
  errorPage: {
    retry: 'Try again',
    back: 'Back to conversations',
    backToActivity: 'Back to activity',
    backToArtifacts: 'Back to my documents',
    backToCampaigns: 'Back to campaigns',
    backToCheckpoints: 'Back to checkpoints',
    backToKnowledge: 'Back to knowledge bases',
    backToMemory: 'Back to memory',
    backToPatients: 'Back to patients',
    backToPrograms: 'Back to programmes',
    backToProjects: 'Back to projects',
    backToRevision: 'Back to revision',
    backToSites: 'Back to sites',
    backToThread: 'Back to the conversation',
    missingTitle: 'This page doesn’t exist',
    missingBody: 'The address may be incomplete, or the page has moved.',
    brokenTitle: 'This page couldn’t be opened',
    brokenBody: 'Something went wrong on our side. Nothing you’ve saved is affected.',
    rateLimitedTitle: 'Too many requests at once',
    rateLimitedBody: 'Wait a moment, then try again.',
    rateLimitedBodyWithWait: 'Try again in {{seconds}} {{seconds:second|seconds}}.',
    unavailableTitle: 'This page is unavailable right now',
    threadUnavailableTitle: 'This conversation is unavailable right now',
    unavailableBody: 'The service isn’t responding. Your data is safe; try again in a moment.',
  },
});
