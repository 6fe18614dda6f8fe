import type { Areas } from './dictionary.ts';
import { artifactPage } from './pt/artifactPage.ts';
import { artifacts } from './pt/artifacts.ts';
import { bridge } from './pt/bridge.ts';
import { bridgeError } from './pt/bridgeError.ts';
import { chat } from './pt/chat.ts';
import { common } from './pt/common.ts';
import { devices } from './pt/devices.ts';
import { errorPage } from './pt/errorPage.ts';
import { fieldMessages } from './pt/fieldMessages.ts';
import { fileDrop } from './pt/fileDrop.ts';
import { fileViewer } from './pt/fileViewer.ts';
import { files } from './pt/files.ts';
import { legal } from './pt/legal.ts';
import { login } from './pt/login.ts';
import { memory } from './pt/memory.ts';
import { notifications, pushReminders } from './pt/notices.ts';
import { programs } from './pt/programs.ts';
import { settings } from './pt/settings.ts';
import { signInBusy } from './pt/signInBusy.ts';
import { splash } from './pt/splash.ts';
import { start } from './pt/start.ts';
import { toasts } from './pt/toasts.ts';

export const pt: Areas = {
  artifactPage,
  artifacts,
  bridge,
  bridgeError,
  chat,
  common,
  devices,
  errorPage,
  fieldMessages,
  fileDrop,
  fileViewer,
  files,
  legal,
  login,
  memory,
  notifications,
  programs,
  pushReminders,
  settings,
  signInBusy,
  splash,
  start,
  toasts,
};
