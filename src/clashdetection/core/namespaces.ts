import type { Message } from '../../pyxclientfx/core/bridge/Message';
import type { Namespace } from '../../pyxclientfx/core/publishing/namespaces';

/** What others may ask of the clash issue form that is open. */
export interface OpenClashForm {
  AddImage(message?: Message<'Tessivane.Method.SaveRedline'> | null): void;
}

/** The part of the UI manager that the clash modules share. */
export interface ClashUiManager {
  /** Empty while no clash issue form is open. */
  clashIssuesForm: OpenClashForm | null;
}

/** The global namespace of the start-up, its utilities and the rule editors. */
export const ClashDetectionUi: Namespace & {
  /** Set only after all modules have started, so none of them may read it while it starts. */
  _uiManager?: ClashUiManager;
} = {};

/** `vantrel.ClashDetection`: the kit and the screens, for scripts outside the bundle. */
export const ClashDetection: Namespace = {};
