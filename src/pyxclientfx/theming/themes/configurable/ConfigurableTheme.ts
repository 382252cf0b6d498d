import type { ThemeEvents } from '../../../core/enums';
import type { IView } from '../../../core/viewTypes';
import { Theme } from '../Theme';
import { settingNames, type ThemeConfiguration } from '../themeConfiguration';

type Operation = (...values: unknown[]) => unknown;

const DEFAULT_TARGET = '_default';

/**
 * A theme that is driven by data: each setting of a configuration names a public operation of the view, and its value
 * is the operation's argument or the list of them. The configuration's "Target" says for what it serves: theme events
 * by number here, states in subclasses.
 */
export class ConfigurableTheme extends Theme {
  /** By the target's text; under "_default" what serves every target without a configuration of its own. */
  m_themeConfigs: Map<string, ThemeConfiguration>;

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

  /** Calls the theme's own setter of that name, else the view's. A name that neither of them has is passed over. */
  ApplySetting(view: IView | null, setterName: string | null, settingValue: unknown): void {
    if (!view || !setterName) return;
    const values: readonly unknown[] = this._IsArray(settingValue) ? settingValue : [settingValue];
    const own = publicOperation(this, setterName);
    if (own) own.call(this, view, ...values);
    else publicOperation(view, setterName)?.apply(view, [...values]);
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

  /** Of several configurations for one target the last serves. */
  _MapTargetsToConfig(configuration: ThemeConfiguration): void {
    const target = configuration['Target'];
    const targets: readonly unknown[] = this._IsArray(target) ? target : [target];
    for (const each of targets) this.m_themeConfigs.set(each == null ? DEFAULT_TARGET : String(each), configuration);
  }

  _IsArray(value: unknown): value is readonly unknown[] {
    return Array.isArray(value);
  }
}

/** Configurations come from files: they reach what an object offers to everybody, and nothing internal. */
function publicOperation(owner: object, name: string): Operation | null {
  if (name.startsWith('_') || name in Object.prototype) return null;
  const operation = (owner as Record<string, unknown>)[name];
  return typeof operation === 'function' ? (operation as Operation) : null;
}
