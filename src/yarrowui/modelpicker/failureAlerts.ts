import { sprintf } from 'sprintf-js';
import { LOGE } from '../../pyxclientfx/core/log';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { uiContext } from '../core/uiContext';
import { Alert } from '../helpers/dialogs';
import { joinSentences } from '../helpers/joinSentences';
import type { CacheFileInfo, OpenProjectError } from './messages';
import { texts } from './strings';

const APP_NAME = 'Tessivane';
/** The host's status for a model whose format is older than its engine can open. */
const PROFILE_TOO_OLD = 0x0a00000a;
/** The format version that the earlier edition of the app reads. */
const EARLIER_EDITION_FORMAT = '1.5';

/** Where users get the earlier edition of the app. A distribution sets its own addresses. */
export const earlierEditionUrls = {
  Android: 'market://details?id=com.vantrel.tessivane.classic',
  Ios: 'https://vantrel.example/tessivane-classic/app-store',
  Wpf: 'https://vantrel.example/tessivane-classic/download',
};

/** Asks a question with buttons of its own, given as texts by key. Escape picks "Cancel" or "No". */
export function ask(
  title: string,
  message: string,
  choices: Record<string, string>,
  onPick: (key: string) => void,
): void {
  const buttons = Object.entries(choices).map(([key, text]) => ({
    key,
    text,
    isCancel: key === 'Cancel' || key === 'No',
  }));
  Dialog.CustomDialog(JSON.stringify({ title, message, buttons }), onPick);
}

export function alertExtractionFailure(info: CacheFileInfo): void {
  LOGE('Extract Failed!');
  const version = info.srcFileVersion;
  if (!info.extractionErrorStatus || !version || version === info.AppSupportedVersion) {
    Alert(texts.Text_ExtractFailed, null, texts.LABEL_Error);
    return;
  }
  const problem = fill(texts.MESSAGE_KelvraIncorrectVersion, version, APP_NAME);
  if (version === EARLIER_EDITION_FORMAT) offerEarlierEdition(problem);
  else Dialog.Alert(problem, null, texts.TITLE_KelvraFileError);
}

/** Says nothing about an expired model unless the host has a message: the expiry has an alert of its own. */
export function alertOpenFailure(error?: OpenProjectError | null): void {
  const { message, status, caption, expired } = error?.responseInfo ?? {};
  if (message) Dialog.Alert(message, null, texts.LABEL_Error);
  else if (expired) return;
  else if (status === PROFILE_TOO_OLD) Alert(texts.YARROW_NFS_OldKelvra, null, texts.LABEL_Error);
  else Alert(sprintf('File not opened: unknown error (0x%X)', status ?? 0), null, caption || texts.LABEL_Error);
}

function offerEarlierEdition(problem: string): void {
  const message = joinSentences(problem, fill(texts.MESSAGE_KelvraIncorrectVersionSolution, APP_NAME));
  ask(texts.TITLE_KelvraFileError, message, { Cancel: texts.Text_Cancel, Install: texts.TEXT_Install }, (key) => {
    if (key === 'Install') uiContext().OpenUrl(getEarlierEditionUrl());
  });
}

function getEarlierEditionUrl(): string {
  if (uiContext().IsAndroidPlatform()) return earlierEditionUrls.Android;
  if (uiContext().IsIosPlatform()) return earlierEditionUrls.Ios;
  return uiContext().IsWpfPlatform() ? earlierEditionUrls.Wpf : '';
}

function fill(format: string, ...values: string[]): string {
  return format.replace(/\{(\d)\}/g, (placeholder, index) => values[Number(index)] ?? placeholder);
}
