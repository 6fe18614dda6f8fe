import type { Areas } from './dictionary.ts';
import { agents } from './en/agents.ts';
import { artifactPage } from './en/artifactPage.ts';
import { artifacts } from './en/artifacts.ts';
import { artifactWriting } from './en/artifactWriting.ts';
import { bridge } from './en/bridge.ts';
import { bridgeError } from './en/bridgeError.ts';
import { chat } from './en/chat.ts';
import { attachments } from './en/attachments.ts';
import { common } from './en/common.ts';
import { slashMenu } from './en/composer.ts';
import { devices } from './en/devices.ts';
import { errorPage } from './en/errorPage.ts';
import { flowView, media, scheduler, uxTransportCard } from './en/feed.ts';
import { fieldMessages } from './en/fieldMessages.ts';
import { fileDrop } from './en/fileDrop.ts';
import { fileViewer } from './en/fileViewer.ts';
import { files } from './en/files.ts';
import { account, frameNav, frameSidebar, workspace } from './en/frame.ts';
import { interrupt } from './en/interrupt.ts';
import { legal } from './en/legal.ts';
import { login } from './en/login.ts';
import { lostEdit } from './en/lostEdit.ts';
import { memory } from './en/memory.ts';
import { notifications, pushReminders } from './en/notices.ts';
import { onboarding } from './en/onboarding.ts';
import { opCards } from './en/opCards.ts';
import { deckPlan, itemList, slideCards } from './en/outlines.ts';
import { pageMenus } from './en/pageMenus.ts';
import { palette } from './en/palette.ts';
import { programs } from './en/programs.ts';
import { purchase, takeover } from './en/purchase.ts';
import { refPalette } from './en/refPalette.ts';
import { runChain } from './en/runChain.ts';
import { runDetail } from './en/runDetail.ts';
import { runPanel } from './en/runPanel.ts';
import { settings } from './en/settings.ts';
import { contextMenu, nav, sidebar } from './en/sidebar.ts';
import { signInBusy } from './en/signInBusy.ts';
import { skill, uxSkillVerbs } from './en/skills.ts';
import { splash } from './en/splash.ts';
import { start } from './en/start.ts';
import { threads } from './en/threads.ts';
import { toasts } from './en/toasts.ts';
import { vault } from './en/vault.ts';

export const en: Areas = {
  account,
  agents,
  artifactPage,
  artifacts,
  artifactWriting,
  attachments,
  bridge,
  bridgeError,
  chat,
  common,
  contextMenu,
  deckPlan,
  devices,
  errorPage,
  fieldMessages,
  fileDrop,
  fileViewer,
  files,
  flowView,
  interrupt,
  itemList,
  legal,
  login,
  lostEdit,
  media,
  memory,
  nav: { ...nav, ...pageMenus, ...frameNav },
  notifications,
  onboarding,
  opCards,
  palette,
  programs,
  purchase,
  pushReminders,
  refPalette,
  runChain,
  runPanel: { ...runPanel, ...runDetail },
  scheduler,
  settings,
  sidebar: { ...sidebar, ...frameSidebar },
  signInBusy,
  skill,
  slashMenu,
  slideCards,
  splash,
  start,
  takeover,
  threads,
  toasts,
  uxSkillVerbs,
  uxTransportCard,
  vault,
  workspace,
};
