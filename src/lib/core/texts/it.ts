import type { Areas } from './dictionary.ts';
import { artifactPage } from './it/artifactPage.ts';
import { artifacts } from './it/artifacts.ts';
import { bridge } from './it/bridge.ts';
import { bridgeError } from './it/bridgeError.ts';
import { chat } from './it/chat.ts';
import { common } from './it/common.ts';
import { devices } from './it/devices.ts';
import { errorPage } from './it/errorPage.ts';
import { fieldMessages } from './it/fieldMessages.ts';
import { fileDrop } from './it/fileDrop.ts';
import { fileViewer } from './it/fileViewer.ts';
import { files } from './it/files.ts';
import { legal } from './it/legal.ts';
import { login } from './it/login.ts';
import { memory } from './it/memory.ts';
import { notifications, pushReminders } from './it/notices.ts';
import { programs } from './it/programs.ts';
import { settings } from './it/settings.ts';
import { signInBusy } from './it/signInBusy.ts';
import { splash } from './it/splash.ts';
import { start } from './it/start.ts';
import { toasts } from './it/toasts.ts';

export const it: Areas = {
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
