/*
 * Wraps the host's native progress bar as a view. `SetProgress` keeps the exact value on this side
 * and sends a rounded copy through `PlatformViewProxy`, so `GetProgress` answers without asking
 * the host. `declareProgressBarFunctions` has to register the proxy function before the first
 * `SetProgress`.
 */
import type { ViewContext } from '../../core/contexts/ViewContext';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { View } from '../../views/View';

export interface ProgressBarMethods {
  ProgressBarSetProgress(progress: number): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends ProgressBarMethods {}
}

/** The host's progress bar, in per cent. */
export class ProgressBarView extends View {
  static override readonly ViewType: number = 25;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiProgressBarView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiProgressBarView$PortableUiProgressBarViewProxy';
  static override readonly ThemeList: ThemeListName = 's_ProgressBarThemes';
  static override readonly PortableUiAdapter: string = 'ProgressBarView';

  private m_progress: number;

  /**
   * The 0 is only recorded; this class sends nothing to the host until `SetProgress` is called.
   */
  override _InitFields(): void {
    super._InitFields();
    this.m_progress = 0;
  }

  constructor(
    viewType: number | null = ProgressBarView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ProgressBarView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  /**
   * For 33.6 the host gets 34, while `GetProgress` still returns 33.6. Values are not limited
   * here, so callers keep them between 0 and 100.
   */
  SetProgress(percent: number): void {
    this.m_progress = percent;
    PlatformViewProxy.ProgressBarSetProgress(this, Math.round(percent));
  }

  GetProgress(): number {
    return this.m_progress;
  }

  /**
   * The range is fixed: both ends are constants with no setters.
   */
  GetMinimumProgress(): number {
    return 0;
  }

  GetMaximumProgress(): number {
    return 100;
  }
}

/**
 * Declared with `int`, which is why `SetProgress` rounds first.
 */
export function declareProgressBarFunctions(): void {
  PlatformViewProxy.DeclareFunction(ProgressBarView, 'ProgressBarSetProgress', 'int');
}
