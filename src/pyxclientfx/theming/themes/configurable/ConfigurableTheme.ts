import type { ThemeEvents } from '../../../core/enums';
import type { IView } from '../../../core/viewTypes';
import { Theme } from '../Theme';
import { settingNames, type ThemeConfiguration } from '../themeConfiguration';

type Operation = (...values: unknown[]) => unknown;

const DEFAULT_TARGET = '_default';

/**
 * A data-driven theme. Each setting of a configuration names a public method of the view, and its value is the method's
 * argument or list of arguments. The configuration's "Target" says when it applies: a theme event number here, or a
 * state in subclasses.
 */
export class ConfigurableTheme extends Theme {
  /** The configurations by target. "_default" applies to every target that has none of its own. */
  private m_themeConfigs: Map<string, ThemeConfiguration>;

  constructor(themeConfigs?: ThemeConfiguration | readonly (ThemeConfiguration | null)[] | null) {
    super();
    this.m_themeConfigs = new Map();
    const configurations = this._IsArray(themeConfigs) ? themeConfigs : [themeConfigs];
    for (const configuration of configurations) if (configuration) this._MapTargetsToConfig(configuration);
  }

  GetConfigurationForTarget(target?: string | number | null): ThemeConfiguration | null {
    const own = target == null ? null : this.m_themeConfigs.get(String(target));
    return own ?? this.m_themeConfigs.get(DEFAULT_TARGET) ?? null;
  }

  override GetConfiguration(_view: IView, event: ThemeEvents, _addedView?: IView | null): ThemeConfiguration | null {
    return this.GetConfigurationForTarget(event);
  }

  ApplyConfiguration(view: IView | null, configuration: ThemeConfiguration | null): void {
    if (!view || !configuration) return;
    for (const name of settingNames(configuration)) this.ApplySetting(view, name, configuration[name]);
  }

  /** Calls the theme's own setter of that name, or else the view's. A name that neither has is ignored. */
  private ApplySetting(view: IView | null, setterName: string | null, settingValue: unknown): void {
    if (!view || !setterName) return;
    const values: readonly unknown[] = this._IsArray(settingValue) ? settingValue : [settingValue];
    const own = publicMethod(this, setterName);
    if (own) own.call(this, view, ...values);
    else publicMethod(view, setterName)?.apply(view, [...values]);
  }

  override Reapply(view: IView, configuration: ThemeConfiguration): void {
    this.ApplyConfiguration(view, configuration);
  }

  override OnCreated(view: IView, configuration: ThemeConfiguration): void {
    this.ApplyConfiguration(view, configuration);
  }

  override OnSetParent(view: IView, configuration: ThemeConfiguration): void {
    this.ApplyConfiguration(view, configuration);
  }

  /** If several configurations have the same target, the last one wins. */
  private _MapTargetsToConfig(configuration: ThemeConfiguration): void {
    const target = configuration['Target'];
    const targets: readonly unknown[] = this._IsArray(target) ? target : [target];
    for (const each of targets) this.m_themeConfigs.set(each == null ? DEFAULT_TARGET : String(each), configuration);
  }

  private _IsArray(value: unknown): value is readonly unknown[] {
    return Array.isArray(value);
  }
}

/** Configurations come from files, so they may call only public methods, never internal ones. */
function publicMethod(owner: object, name: string): Operation | null {
  if (name.startsWith('_') || name in Object.prototype) return null;
  const operation = (owner as Record<string, unknown>)[name];
  return typeof operation === 'function' ? (operation as Operation) : null;
}
