import type { LeaveLabels } from '../sites/LeaveDialog.svelte';

/** The words with which the gallery asks. */
export const sampleLeave: LeaveLabels = {
  title: 'Leave Dovrane?',
  body: 'This link leads to a site that we do not know. Its address is:',
  go: 'Open the site',
  stay: 'Stay here',
  closeLabel: 'Close',
};
