/** What a rule about a tool is held against: the part of a call that a person decides by. */
export type Subject = 'command' | 'path' | 'host' | 'recipient' | 'text';

/** Asks for a host that an agent may reach. */
export const NETWORK_ACCESS = 'network_access';
/** Hands files to a web page in the run's browser. */
export const BROWSER_UPLOAD = 'browser_upload';
export const MAIL_DRAFT_DELETE = 'mail_draft_delete';

const SUBJECTS: Partial<Record<Subject, readonly string[]>> = {
  command: ['bash', 'shell', 'run_tests'],
  path: [
    'read',
    'read_file',
    'view',
    'write',
    'write_file',
    'append',
    'edit',
    'apply_patch',
    'delete',
    'delete_file',
    'move',
    'move_file',
    'copy_file',
  ],
  host: [NETWORK_ACCESS, 'web_fetch', 'http_request', 'fetch_page', 'file_download'],
  recipient: ['mail_send', 'mail_draft'],
};

/** What these do is final, or somebody pays for it: the person decides about every single call. */
const PER_CALL = new Set([
  'checkout',
  'secret_request',
  'artifact_request',
  BROWSER_UPLOAD,
  MAIL_DRAFT_DELETE,
  'agenda_delete',
  'agenda_calendar_delete',
  'files_delete',
  'files_share_invite',
  'files_share_role',
  'files_share_remove',
  'files_share_link',
]);

export function subjectOf(toolName: string): Subject {
  const name = toolName.toLowerCase();
  for (const [subject, tools] of Object.entries(SUBJECTS)) {
    if (tools.includes(name)) return subject as Subject;
  }
  return 'text';
}

/** Whether a standing rule may allow calls of the tool; one may always forbid them. */
export function mayBeAllowed(toolName: string): boolean {
  return !PER_CALL.has(toolName.toLowerCase());
}

/** Whether its rules are chosen from what the call names, rather than typed. */
export function isRuleChosen(toolName: string): boolean {
  return toolName.toLowerCase() === NETWORK_ACCESS || subjectOf(toolName) === 'recipient';
}
