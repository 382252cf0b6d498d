/*
 * Asks the user to confirm a link and then has the host open it. The link is either the address at
 * the end of a property's value or one that belongs to the element. Web addresses go straight to
 * the UI thread, while an embedded file is first requested and then passed on for preview.
 */
import { sendRequest, sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { LOGE } from '../../pyxclientfx/core/log';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { uiContext } from '../../yarrowui/core/uiContext';
import { findLink } from './findLink';
import type { LinkInfo } from './messages';
import { PropertiesUi } from './strings';

export const URL_LINK = 'pyx.UrlLink';
export const EMBEDDED_FILE_LINK = 'pyx.EmbeddedFileLink';

/** Opens only the address with which the value ends: the text before it could name a local file or a program. */
export function confirmAndOpenValue(value: string): void {
  const Url = findLink(value);
  if (Url === null) return;
  Dialog.Confirm(PropertiesUi.l10n.CONFIRM_OpenLink, (isConfirmed) => {
    if (isConfirmed) sendToUiThread('Tessivane.Method.OpenURLLink', { pyxLink: { Url } });
  });
}

export function confirmAndOpenLink(link: LinkInfo): void {
  const { CONFIRM_OpenLink, Text_Warning } = PropertiesUi.l10n;
  Dialog.Confirm(CONFIRM_OpenLink, (isConfirmed) => isConfirmed && open(link), Text_Warning);
}

function open(link: LinkInfo): void {
  // A link of another kind matches neither test, so nothing happens even after the user has
  // confirmed it.
  if (link.$QxClassKey === URL_LINK) sendToUiThread('Tessivane.Method.OpenURLLink', { pyxLink: link });
  if (link.$QxClassKey === EMBEDDED_FILE_LINK) previewFile(link);
}

function previewFile(link: LinkInfo): void {
  // A failed request is only written to the log, and no preview is sent.
  sendRequest('Tessivane.Query.GetEmbeddedFile', link).Then(
    (file) => sendToUiThread('Tessivane.Message.PreviewFile', uiContext().IsIosPlatform() ? { path: file.path } : file),
    () => LOGE('The file of a link could not be read'),
  );
}
