import type { Translate } from '#lib/core/texts/dictionary.ts';
import type french from '../texts/fr/tools.ts';
import { literal, phrase, type FactText } from './factText.ts';
import { readableName } from './readableName.ts';

export type StepState = 'running' | 'done' | 'error';

/** Names the texts of a tool; tools that do the same share them. */
export type ToolWord = keyof (typeof french)['chat']['tools'];

/** What a person calls a tool. */
export function toolLabel(toolName: string, t: Translate): string {
  const word = toolWordOf(toolName);
  if (word) return t(`chat.tools.${word}.label`);
  return readableName(toolName) || t('chat.tools.other.label');
}

/** The same as a text that is written later. */
export function toolLabelText(toolName: string): FactText {
  const word = toolWordOf(toolName);
  return word ? phrase(`chat.tools.${word}.label`) : literal(readableName(toolName));
}

/** What an agent does, did or could not do with a tool, and with what. */
export function toolVerb(
  toolName: string,
  state: StepState,
  object?: FactText,
): { verb: FactText; object?: FactText } {
  const word = toolWordOf(toolName);
  const what = object ?? (word ? undefined : literal(readableName(toolName)));
  return { verb: phrase(`chat.tools.${word ?? 'other'}.${state}`), ...(what && { object: what }) };
}

export function toolWordOf(toolName: string): ToolWord | undefined {
  const name = toolName.toLowerCase();
  return Object.hasOwn(TOOL_WORDS, name) ? TOOL_WORDS[name] : undefined;
}

/** By the tool's name in lower case. */
const TOOL_WORDS: Readonly<Record<string, ToolWord>> = {
  toolsearch: 'findTools',
  tools: 'findTools',
  skill: 'useSkill',
  tasklist: 'listTasks',
  taskstop: 'stopTask',
  whoami: 'checkAccount',
  secret_list: 'listSecrets',
  secret_request: 'requestSecret',
  variable_set: 'setVariable',
  artifact_request: 'requestArtifact',
  ask_user_question: 'ask',
  checkout: 'buy',
  api_mint_bot_sync_token: 'prepareSync',
  api_keep_version_before_run: 'keepVersion',
  api_read_commented_slides: 'readDeck',
  api_read_stored_deck: 'readDeck',
  taskoutput: 'readOutput',
  bash: 'runCommand',
  shell: 'runCommand',
  run_tests: 'runTests',
  ls: 'listFolder',
  list_dir: 'listFolder',
  files_list: 'listFolder',
  glob: 'findFiles',
  glob_search: 'findFiles',
  files_search: 'findFiles',
  search_library: 'findFiles',
  grep: 'searchText',
  grep_search: 'searchText',
  search_code: 'searchText',
  content_search: 'searchText',
  sharepoint_libraries_list: 'searchSites',
  sharepoint_sites_search: 'searchSites',
  knowledge_base_search: 'searchKnowledge',
  academic_search: 'searchStudies',
  medical_evidence_search: 'searchStudies',
  coach_evidence_search: 'searchStudies',
  quote_from_source: 'quoteSource',
  compare_source: 'compareSource',
  files_open_link: 'openLink',
  read: 'readFile',
  read_file: 'readFile',
  view: 'readFile',
  stat: 'inspectFile',
  file_exists: 'inspectFile',
  file_metadata: 'inspectFile',
  file_guide: 'readGuide',
  pdf_extract: 'readDocument',
  load_structured_document: 'readDocument',
  extract_structured_document: 'readDocument',
  page_sheet: 'viewPages',
  read_thread: 'readThread',
  list_threads: 'listThreads',
  read_project: 'readProject',
  recent_activity: 'readActivity',
  read_cards: 'readCards',
  files_fetch: 'fetchFile',
  files_access: 'checkAccess',
  write: 'writeFile',
  write_file: 'writeFile',
  append: 'appendFile',
  edit: 'editFile',
  apply_patch: 'editFile',
  read_shared_text: 'readDocument',
  look_up_shared_text: 'readDocument',
  write_document: 'writeDocument',
  write_word_document: 'writeDocument',
  write_presentation: 'writeDocument',
  design_presentation: 'writeDocument',
  design_slide: 'writeDocument',
  change_document: 'changeDocument',
  read_document: 'readDocument',
  revise_word_document: 'changeDocument',
  look_over_word_document: 'changeDocument',
  read_word_document: 'readDocument',
  change_workbook: 'changeDocument',
  read_deck: 'readDocument',
  change_deck: 'changeDocument',
  write_deck_test: 'changeDocument',
  read_workbook: 'readDocument',
  write_shared_text: 'writeShared',
  answer_comment: 'answerComment',
  files_rename: 'renameFile',
  move: 'moveFile',
  move_file: 'moveFile',
  put_into_folder: 'moveFile',
  files_move: 'moveFile',
  files_folder_create: 'createFolder',
  copy_file: 'copyFile',
  files_copy: 'copyFile',
  delete: 'deleteFile',
  delete_file: 'deleteFile',
  files_delete: 'deleteFile',
  begin_lesson: 'writeDocument',
  write_lesson_section: 'writeDocument',
  read_lesson: 'readDocument',
  package_lesson: 'writeFile',
  package_presentation: 'saveDeck',
  save_deck: 'saveDeck',
  artifact_show: 'showArtifact',
  package_scorm: 'packageCourse',
  emit_artifact: 'deliver',
  emit_effect: 'deliver',
  present_files: 'deliver',
  task_deliver: 'deliver',
  pdf: 'makePdf',
  sheet: 'makeSheet',
  clean_table: 'cleanTable',
  draw_chart: 'drawChart',
  files_upload: 'uploadFile',
  files_update: 'updateFile',
  files_share_invite: 'shareFile',
  files_share_role: 'changeRole',
  files_share_remove: 'unshareFile',
  files_share_link: 'shareLink',
  http_request: 'callService',
  fetch_page: 'readPage',
  web_fetch: 'readPage',
  file_download: 'download',
  image_download: 'download',
  audio_download: 'download',
  video_download: 'download',
  image_search: 'searchImages',
  video_search: 'searchVideos',
  web_search: 'searchWeb',
  transcribe_audio: 'transcribe',
  narrate: 'narrate',
  media_job: 'processMedia',
  unreal_scene: 'buildScene',
  objects_3d: 'makeModel',
  image_generate: 'makeImage',
  picture: 'makeImage',
  schedule_task: 'schedule',
  schedule_list: 'listSchedules',
  plan_done: 'finishPlan',
  schedule_delete: 'unschedule',
  todo_write: 'updateTodos',
  goal_track_add: 'trackGoal',
  goal_read: 'readGoal',
  plan_propose: 'proposePlan',
  hand_off_to_assistant: 'handOff',
  agent: 'startAgent',
  sendmessage: 'messageAgent',
  mail_send: 'sendMail',
  mail_draft_delete: 'deleteDraft',
  network_access: 'reachNetwork',
  browser_upload: 'attachFiles',
  note_date: 'noteDate',
  memory_search: 'searchMemory',
  recount_memories: 'searchMemory',
  memory_write: 'remember',
  note_for_person: 'remember',
  memory_close: 'forget',
  agenda_delete: 'deleteEvent',
  agenda_calendar_delete: 'deleteCalendar',
  llm_generate: 'askModel',
  llm_generate_with_tools: 'askModel',
};
