import type { Areas } from './dictionary.ts';
import { artifactPage } from './en/artifactPage.ts';
import { artifacts } from './en/artifacts.ts';
import { bridge } from './en/bridge.ts';
import { bridgeError } from './en/bridgeError.ts';
import { chat } from './en/chat.ts';
import { common } from './en/common.ts';
import { devices } from './en/devices.ts';
import { errorPage } from './en/errorPage.ts';
import { fieldMessages } from './en/fieldMessages.ts';
import { fileDrop } from './en/fileDrop.ts';
import { fileViewer } from './en/fileViewer.ts';
import { files } from './en/files.ts';
import { legal } from './en/legal.ts';
import { login } from './en/login.ts';
import { memory } from './en/memory.ts';
import { notifications, pushReminders } from './en/notices.ts';
import { programs } from './en/programs.ts';
import { settings } from './en/settings.ts';
import { signInBusy } from './en/signInBusy.ts';
import { splash } from './en/splash.ts';
import { start } from './en/start.ts';
import { toasts } from './en/toasts.ts';

export const en: Areas = {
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
