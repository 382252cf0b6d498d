import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { noteClosableView } from '../../pyxclientfx/views/helpers/closableViews';
import type { View } from '../../pyxclientfx/views/View';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';
import type { ToolbarBase } from '../bars/ToolbarBase';
import { uiContext } from '../core/uiContext';

/**
 * What Escape does on the Windows desktop host: nothing, close the dialog and stop there, or close it and travel on to
 * the other key listeners. Other hosts don't pass the key to dialogs, but may ask to close the topmost one.
 */
export type EscapeRule = 'ignore' | 'closeAndClaim' | 'closeAndPassOn';

/** The base of the kits' dialogs: a title bar above a content view. */
export class TitledDialog<Bar extends ToolbarBase = ToolbarBase> extends ContainerView {
  toolbar: Bar;
  contentView: View;
  private readonly m_escapeRule: EscapeRule;
  private m_stopListening: Release | null = null;
  private m_frameHeight: number;
  private m_isOverDialog = false;
  /** The dialog that was cascaded over this one last. */
  private m_upperDialog: TitledDialog | null = null;

  constructor(escapeRule: EscapeRule) {
    super();
    this.m_escapeRule = uiContext().IsWpfPlatform() ? escapeRule : 'ignore';
  }

  override PresentCentered(...args: Parameters<View['PresentCentered']>): void {
    this._ListenForKeys();
    super.PresentCentered(...args);
  }

  /** While a dialog is cascaded over another, Escape closes only the upper one. */
  override PresentCascaded(...[container, ...options]: Parameters<View['PresentCascaded']>): void {
    this.m_isOverDialog = container instanceof TitledDialog;
    if (container instanceof TitledDialog) container.m_upperDialog = this;
    this._ListenForKeys();
    super.PresentCascaded(container, ...options);
  }

  override _PrepareForPresentation(...args: Parameters<View['_PrepareForPresentation']>): void {
    super._PrepareForPresentation(...args);
    noteClosableView(this, () => this.ShouldDismissOnEscape() && this.OnEscape());
  }

  override _FitToWindow(width: number, height: number): void {
    if (!this.contentView) {
      super._FitToWindow(width, height);
      return;
    }
    this.contentView.SetDimensions(width, Math.max(0, height - this.m_frameHeight));
    this.FitToContent();
  }

  /** Replace it on a dialog to keep that dialog open on Escape. */
  ShouldDismissOnEscape(): boolean {
    return this.m_upperDialog?.Lifetime.IsEnded ?? true;
  }

  /** Called when Escape is to close the dialog. */
  OnEscape(): void {
    this.Dismiss();
  }

  override OnKeyDown(event: KeyEvent): boolean {
    return this._HandleEscape(event);
  }

  /** Call it after resizing the content. */
  FitToContent(): void {
    this.SetDimensions(this.contentView.GetWidth(), this.contentView.GetHeight() + this.m_frameHeight);
  }

  /** Places the bar and the content, and sizes the dialog to the content's size plus `frameHeight`. */
  protected _Arrange(toolbar: Bar, contentView: View, frameHeight: number): void {
    this.toolbar = toolbar;
    this.contentView = contentView;
    this.m_frameHeight = frameHeight;
    toolbar.Attach(this);
    this.FitToContent();
    contentView.AlignLeftToLeft(this);
    contentView.AlignTopToBottom(toolbar);
    this.AddView(contentView);
  }

  /** Receives the keys that reach no view while the dialog is presented. */
  protected _OnContextKeyDown(event: KeyEvent): boolean {
    return this.OnKeyDown(event);
  }

  /** Returns whether the key is claimed. Desktop hosts report either a key event or the bare key code. */
  protected _HandleEscape(key: KeyEvent | number): boolean {
    if (this.m_escapeRule === 'ignore' || this.__destroyed) return false;
    const code = typeof key === 'number' ? key : key.Code;
    if (code !== uiContext().Keyboard.KeyCodes.Escape || !this.ShouldDismissOnEscape()) return false;
    this.OnEscape();
    return this.m_escapeRule === 'closeAndClaim' || this.m_isOverDialog;
  }

  private _ListenForKeys(): void {
    if (this.m_escapeRule === 'ignore') return;
    this.m_stopListening?.();
    this.m_stopListening = this.Lifetime.Listen(uiContext(), 'EKD', (event) => this._OnContextKeyDown(event));
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'dialog' };
  }
}
