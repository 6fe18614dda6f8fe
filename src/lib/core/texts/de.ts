import type { Areas } from './dictionary.ts';
import { artifactPage } from './de/artifactPage.ts';
import { artifacts } from './de/artifacts.ts';
import { bridge } from './de/bridge.ts';
import { bridgeError } from './de/bridgeError.ts';
import { chat } from './de/chat.ts';
import { common } from './de/common.ts';
import { devices } from './de/devices.ts';
import { errorPage } from './de/errorPage.ts';
import { fieldMessages } from './de/fieldMessages.ts';
import { fileDrop } from './de/fileDrop.ts';
import { fileViewer } from './de/fileViewer.ts';
import { files } from './de/files.ts';
import { legal } from './de/legal.ts';
import { login } from './de/login.ts';
import { memory } from './de/memory.ts';
import { notifications, pushReminders } from './de/notices.ts';
import { programs } from './de/programs.ts';
import { settings } from './de/settings.ts';
import { signInBusy } from './de/signInBusy.ts';
import { splash } from './de/splash.ts';
import { start } from './de/start.ts';
import { toasts } from './de/toasts.ts';

export const de: Areas = {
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
