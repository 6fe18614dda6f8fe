/** Artefacts that everybody who signs in at a service can open, to try how media are shown. */
export const SAMPLE_MEDIA = {
  film: '5e7a0000-7ab1-4e00-8000-000000000002',
  recording: '5e7a0000-7ab1-4e00-8000-000000000003',
  model: '5e7a0000-7ab1-4e00-8000-000000000004',
} as const;

/** A text for everybody who signs in at a service, to try the frame of editors. */
export const SAMPLE_TEXT = '5e7a0000-7ab1-4e00-8000-000000000005';

/** Notes for everybody who signs in at a service, to see how an editor is made. */
export const SAMPLE_NOTES = '5e7a0000-7ab1-4e00-8000-000000000006';
