/*
 * Publishes the clash namespaces at once, then fills the shared l10n object from the reply with
 * the strings and creates the UiManager, or logs an error if that request fails.
 */
import { builtInText } from '../pyxclientfx/core/facade/builtInTexts';
import { PyxClientFx } from '../pyxclientfx/core/facade/PyxClientFx';
import { LOGE } from '../pyxclientfx/core/log';
import { publish, vantrel } from '../pyxclientfx/core/publishing/namespaces';
import { l10n } from './core/l10n';
import { ClashDetection, ClashDetectionUi } from './core/namespaces';
import { names } from './core/stringNames';
import { UiManager } from './UiManager';

const NAMESPACE = 'Tessivane';

/** Asks for the clash strings, and starts the clash modules when they arrive. Without them nothing starts. */
export function installClashDetection(): void {
  publish(globalThis, { ClashDetectionUi: publish(ClashDetectionUi, { names, UiManager }) });
  publish(vantrel, { ClashDetection });
  PyxClientFx.GetLocalizedStrings({ nameSpace: NAMESPACE, names: [...names] }).Then(start, () =>
    LOGE('ClashDetection', 'The strings could not be loaded, so clash detection is not available'),
  );
}

function start(texts: Record<string, string | undefined> | null): void {
  // A null reply or a missing name falls back to the built-in text and then to a last default, so
  // no entry stays undefined.
  for (const name of names) l10n[name] = texts?.[name] ?? builtInText(NAMESPACE, name) ?? '';
  publish(ClashDetectionUi, { l10n });
  // Created after the loop, so that its code finds the texts filled in.
  ClashDetectionUi._uiManager = new UiManager();
}
