/*
 * Picks a theme for a view by its class and passes theme calls on to it. The first lookup for a
 * view walks its class chain and stores the result under the view's id; later calls reuse that
 * result until the view is destroyed. Configuration lookup and the lifecycle methods here go
 * through the same lookup, so a configuration is applied by the theme that supplied it. A view
 * without a matching theme gets a null configuration, and its lifecycle calls do nothing.
 */
import type { ThemeEvents } from '../../../core/enums';
import { LOGE } from '../../../core/log';
import type { ConstructorOf } from '../../../core/shared';
import type { IView } from '../../../core/viewTypes';
import { CompositeTheme } from '../CompositeTheme';
import type { Theme } from '../Theme';
import type { ThemeConfiguration } from '../themeConfiguration';
import { themedViewClasses } from '../themedViewClasses';

/** A view class and its theme, which also applies to subclasses that have no theme of their own. */
export type ClassTheme = readonly [viewClass: ConstructorOf<IView>, theme: Theme | null];

/** Delegates each view to the theme of its nearest mapped class. */
export class CompositeConfigurableTheme extends CompositeTheme {
  private m_ctorToThemeMap: readonly ClassTheme[] | null;
  /** The theme chosen for each view so far. An entry is removed when its view is destroyed. */
  m_viewIdToThemeMap: Map<number, Theme | null>;

  constructor(viewConstructorToThemeMap: readonly ClassTheme[] | null) {
    super();
    this.m_ctorToThemeMap = viewConstructorToThemeMap;
    this.m_viewIdToThemeMap = new Map();
  }

  override GetInnerTheme(view: IView | null): Theme | null {
    if (!view) return null;
    const known = this.m_viewIdToThemeMap.get(view.m_id);
    // Null is a stored answer too, meaning that no theme was found. Only undefined means the view
    // has not been looked up, so views without a theme don't repeat the walk.
    if (known !== undefined) return known;
    const theme = this._FindBestSuitableTheme(view);
    this.m_viewIdToThemeMap.set(view.m_id, theme);
    return theme;
  }

  override GetConfiguration(view: IView, event: ThemeEvents, addedView?: IView | null): ThemeConfiguration | null {
    return this.GetInnerTheme(view)?.GetConfiguration(view, event, addedView) ?? null;
  }

  /**
   * The answer holds for all views at once, so one mapped theme that refuses caching makes the
   * whole composite refuse it. Null themes don't object, and an empty or null map gives true.
   */
  override IsCacheable(event: ThemeEvents): boolean {
    return (this.m_ctorToThemeMap ?? []).every(([, theme]) => theme?.IsCacheable(event) ?? true);
  }

  override Reapply(view: IView, configuration: ThemeConfiguration): void {
    this.GetInnerTheme(view)?.Reapply(view, configuration);
  }

  override OnCreated(view: IView, configuration: ThemeConfiguration): void {
    this.GetInnerTheme(view)?.OnCreated(view, configuration);
  }

  override OnDestroyed(view: IView): void {
    this.GetInnerTheme(view)?.OnDestroyed(view);
    // Must come after the call above, because that lookup stores an entry again if there is none.
    // Deleting first would leave an entry behind for a destroyed view.
    this.m_viewIdToThemeMap.delete(view.m_id);
  }

  override OnSetParent(view: IView, configuration: ThemeConfiguration): void {
    this.GetInnerTheme(view)?.OnSetParent(view, configuration);
  }

  override OnViewAdded(view: IView, addedView: IView, configuration: ThemeConfiguration): void {
    this.GetInnerTheme(view)?.OnViewAdded(view, addedView, configuration);
  }

  /** Walks up the view's class chain to `View` and returns the theme of the first mapped class. */
  private _FindBestSuitableTheme(view: IView | null): Theme | null {
    if (!view || !this.m_ctorToThemeMap) return null;
    let viewClass: unknown = view.constructor;
    // The parent of a base class constructor is Function.prototype, whose typeof is also
    // 'function', so it needs its own check to end the walk.
    while (typeof viewClass === 'function' && viewClass !== Function.prototype) {
      const themes = this._GetThemesOf(viewClass);
      if (themes.length > 1) {
        LOGE(
          'More than one constructor matched at the same level of the class chain; only the last theme in the map will be applied.',
        );
      }
      // With [View, a], [ContainerView, b] and [ContainerView, c], a subclass of ContainerView
      // with no entry of its own finds b and c one level up and gets c. The entry for View is not
      // reached.
      if (themes.length > 0) return themes[themes.length - 1];
      // Checked after the lookup, so an entry for View itself still counts, while classes above it
      // are not considered.
      if (viewClass === themedViewClasses.View) break;
      viewClass = Object.getPrototypeOf(viewClass);
    }
    return null;
  }

  /**
   * Matches the exact class only; inheritance is handled by the caller's walk. Entries with a null
   * theme are dropped, so such a class counts as unmapped and the walk goes on to its superclass.
   * The order of the map is kept, which the choice of the last theme relies on.
   */
  private _GetThemesOf(viewClass: unknown): Theme[] {
    const themes = (this.m_ctorToThemeMap ?? []).map(([mapped, theme]) => (mapped === viewClass ? theme : null));
    return themes.filter((theme) => theme !== null);
  }
}
