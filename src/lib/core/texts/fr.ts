import { artifactPage } from './fr/artifactPage.ts';
import { artifacts } from './fr/artifacts.ts';
import { bridge } from './fr/bridge.ts';
import { bridgeError } from './fr/bridgeError.ts';
import { chat } from './fr/chat.ts';
import { common } from './fr/common.ts';
import { devices } from './fr/devices.ts';
import { errorPage } from './fr/errorPage.ts';
import { fieldMessages } from './fr/fieldMessages.ts';
import { fileDrop } from './fr/fileDrop.ts';
import { fileViewer } from './fr/fileViewer.ts';
import { files } from './fr/files.ts';
import { legal } from './fr/legal.ts';
import { login } from './fr/login.ts';
import { memory } from './fr/memory.ts';
import { notifications, pushReminders } from './fr/notices.ts';
import { programs } from './fr/programs.ts';
import { settings } from './fr/settings.ts';
import { signInBusy } from './fr/signInBusy.ts';
import { splash } from './fr/splash.ts';
import { start } from './fr/start.ts';
import { toasts } from './fr/toasts.ts';

export const fr = {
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
