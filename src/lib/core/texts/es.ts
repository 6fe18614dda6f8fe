import type { Areas } from './dictionary.ts';
import { artifactPage } from './es/artifactPage.ts';
import { artifacts } from './es/artifacts.ts';
import { bridge } from './es/bridge.ts';
import { bridgeError } from './es/bridgeError.ts';
import { chat } from './es/chat.ts';
import { common } from './es/common.ts';
import { devices } from './es/devices.ts';
import { errorPage } from './es/errorPage.ts';
import { fieldMessages } from './es/fieldMessages.ts';
import { fileDrop } from './es/fileDrop.ts';
import { fileViewer } from './es/fileViewer.ts';
import { files } from './es/files.ts';
import { legal } from './es/legal.ts';
import { login } from './es/login.ts';
import { memory } from './es/memory.ts';
import { notifications, pushReminders } from './es/notices.ts';
import { programs } from './es/programs.ts';
import { settings } from './es/settings.ts';
import { signInBusy } from './es/signInBusy.ts';
import { splash } from './es/splash.ts';
import { start } from './es/start.ts';
import { toasts } from './es/toasts.ts';

export const es: Areas = {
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
