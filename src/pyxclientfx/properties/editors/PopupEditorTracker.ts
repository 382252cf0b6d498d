import type { Lifetime } from '../../core/lifetime/Lifetime';
import type { PropertyEditor } from './PropertyEditor';

/** Remembers for an editor host which editor has a popup open, so that the host can close it when it is resized. */
export class PopupEditorTracker {
  private m_editor: PropertyEditor | null = null;
  private m_isCloseQueued = false;

  constructor(private readonly m_lifetime: Lifetime) {}

  get Editor(): PropertyEditor | null {
    return this.m_editor;
  }

  get IsCloseQueued(): boolean {
    return this.m_isCloseQueued;
  }

  /** Implements the host's `SetPopupPropertyEditor`. */
  Set(editor: PropertyEditor | null | undefined): void {
    this.m_editor = editor ?? null;
    this.m_isCloseQueued = false;
  }

  /** Closes the open popup after the current work. Several calls close it once. */
  CloseSoon(): void {
    if (!this.m_editor || this.m_isCloseQueued) return;
    this.m_isCloseQueued = true;
    this.m_lifetime.Delay(0, () => this.m_editor?.ClosePopup());
  }
}
