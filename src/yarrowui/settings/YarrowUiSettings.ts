import { getManager } from '../../pyxclientfx/configurableui/getManager';
import {
  ConfigurableUiContentControl,
  type ContentControlOptions,
} from '../../pyxclientfx/configurableui/items/ConfigurableUiContentControl';
import type { IConfigurableCreateInfo } from '../../pyxclientfx/configurableui/items/IConfigurable';
import { overlayStrings } from '../../pyxclientfx/core/facade/StringTable';
import type { View } from '../../pyxclientfx/views/View';
import { ColorScheme } from '../core/ColorScheme';
import { uiContext } from '../core/uiContext';
import { YarrowUiSettingsView } from './YarrowUiSettingsView';

/** A page of the settings screen, as the configuration lists it. */
export interface SettingsPageEntry {
  /** The id under which the page's class is registered. It is also the label, if the host has none. */
  classId: string;
  l10nNamespace?: string;
  l10nLabelId?: string;
  /** A script that registers the page's class. */
  sourceFile?: string;
}

/** The open parameters of the frontstage replace these member by member. */
interface SettingsOptions extends ContentControlOptions {
  initialPages?: SettingsPageEntry[];
  initiallySelectedPage?: string;
  settingsPlatformTargetId?: string;
}

/** By namespace and key. */
type Labels = Map<string, Record<string, string>>;

/** The settings screen. Features register their pages, and the configuration says which of them it shows. */
export class YarrowUiSettings extends ConfigurableUiContentControl {
  private static readonly m_registeredPages = new Map<string, new () => View>();

  /** A page may have a method `OnPageSelected`, which is called each time the page is shown. */
  static RegisterSettingsPage(classId: string, pageClass: new () => View): void {
    YarrowUiSettings.m_registeredPages.set(classId, pageClass);
  }

  constructor(createInfo: IConfigurableCreateInfo, configured: SettingsOptions) {
    super(createInfo, configured);
    const options = withOpenParameters(configured);
    this.SetBackgroundColor(ColorScheme.current.ContentBackgroundColor);
    const entries = options.initialPages ?? [];
    for (const { sourceFile } of entries) if (sourceFile) uiContext().ExecuteJavaScript(sourceFile);
    this._LoadLabels(entries, (labels) => this._Build(options, entries, labels));
  }

  /** The screen shows no border when it is the active content. */
  override _OnActivated(): void {}
  override _OnDeactivated(): void {}

  private _LoadLabels(entries: SettingsPageEntry[], onLoaded: (labels: Labels) => void): void {
    const labels: Labels = new Map();
    for (const { l10nNamespace, l10nLabelId } of entries) {
      if (l10nNamespace && l10nLabelId) labels.set(l10nNamespace, { ...labels.get(l10nNamespace), [l10nLabelId]: '' });
    }
    let outstanding = labels.size;
    if (outstanding === 0) this.Lifetime.Delay(0, () => onLoaded(labels));
    for (const [namespace, texts] of labels) {
      this.Lifetime.Guard(overlayStrings(namespace, texts)).Then(() => {
        if (--outstanding === 0) onLoaded(labels);
      });
    }
  }

  private _Build(options: SettingsOptions, entries: SettingsPageEntry[], labels: Labels): void {
    const pageInfos = entries.flatMap(({ classId, l10nNamespace = '', l10nLabelId = '' }) => {
      const Page = YarrowUiSettings.m_registeredPages.get(classId);
      return Page ? [{ classId, name: labels.get(l10nNamespace)?.[l10nLabelId] || classId, page: new Page() }] : [];
    });
    if (pageInfos.length === 0) return;
    const view = new YarrowUiSettingsView(pageInfos);
    if (options.settingsPlatformTargetId) view.SetPlatformTargetId(options.settingsPlatformTargetId);
    view.FitInView(this);
    const initial = pageInfos.filter(({ classId }) => classId === options.initiallySelectedPage).at(-1);
    view.GetMultiPageView().SelectPage((initial ?? pageInfos[0]).page);
  }
}

/** Returns a copy, so that the parameters of one visit do not stay for the next. */
function withOpenParameters(configured: SettingsOptions): SettingsOptions {
  const parameters = getManager().Frontstage()?.GetOpenParameters();
  return parameters ? { ...configured, ...parameters } : configured;
}
