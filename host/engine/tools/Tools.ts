import type { StartToolOptions } from '../../../src/pyxclientfx/core/bridge/messages';
import type { SettingValue, ToolSettingsLayout } from '../../../src/pyxclientfx/toolsettings/messages';
import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../Signal';
import type { InteractiveTool, Tool } from './Tool';

export interface ToolInfo {
  ns: string;
  id: string;
  /** Such a tool starts and ends in one go, while the active tool stays active. */
  isOneShot: boolean;
  /** The scripts' view group that shows the tool's settings, if it has any. */
  settingsViewGroup?: string;
  /** The load parameters of that view group, if it is the generic strip. */
  settingsLayout?: { toolSettings: ToolSettingsLayout };
}

/** Creates a tool for one start, from the options of the request. */
type ToolFactory = (options: StartToolOptions) => Tool;

const DEFAULT_TOOL = { ns: 'PyxTools', id: 'Select' };
const GENERIC_SETTINGS_VIEW_GROUP = 'UiDataToolSettings';
/** The tool id by which the generic strip knows itself, whichever tool it serves. */
const GENERIC_SETTINGS_ID = `PyxClientFxTools:${GENERIC_SETTINGS_VIEW_GROUP}`;

/** The registry of tools, and the one tool that is active. */
export class Tools {
  readonly started = new Signal<[tool: ToolInfo]>();
  readonly ended = new Signal<[tool: ToolInfo]>();
  /** Somebody asked for a tool that this host does not have. */
  readonly notFound = new Signal<[]>();
  readonly promptChanged = new Signal<[prompt: string]>();
  readonly #bridge: Bridge;
  readonly #factories = new Map<string, ToolFactory>();
  #active: { info: ToolInfo; tool: InteractiveTool } | null = null;
  #prompt = '';

  constructor(bridge: Bridge) {
    this.#bridge = bridge;
    bridge.onWork('PyxClientFx.Message.StartTool', (options) =>
      this.start(options.ns ?? '', options.id ?? '', options),
    );
    this.#serveSettings();
  }

  get active(): ToolInfo | null {
    return this.#active?.info ?? null;
  }

  get activeTool(): InteractiveTool | null {
    return this.#active?.tool ?? null;
  }

  get isDefaultActive(): boolean {
    return this.active?.id === DEFAULT_TOOL.id;
  }

  get prompt(): string {
    return this.#prompt;
  }

  /** A tool with several steps sets this as it proceeds. */
  set prompt(prompt: string) {
    if (prompt === this.#prompt) return;
    this.#prompt = prompt;
    this.promptChanged.emit(prompt);
  }

  register(ns: string, id: string, factory: ToolFactory): void {
    this.#factories.set(`${ns}:${id}`, factory);
  }

  has(ns: string, id: string): boolean {
    return this.#factories.has(`${ns}:${id}`);
  }

  /** Throws if there is no such tool; the active tool then stays active. */
  start(ns: string, id: string, options: StartToolOptions = {}): void {
    const tool = this.#factories.get(`${ns}:${id}`)?.(options);
    if (!tool) {
      this.notFound.emit();
      throw new Error(`There is no tool "${ns}:${id}"`);
    }
    if ('run' in tool) this.#runOnce({ ns, id, isOneShot: true }, () => tool.run());
    else this.#activate({ ns, id, isOneShot: false, ...describeSettings(tool) }, tool);
  }

  /** Ends the active tool and returns to selecting. */
  stop(): void {
    this.start(DEFAULT_TOOL.ns, DEFAULT_TOOL.id);
  }

  /** Leaves no tool active. */
  endActive(): void {
    this.#deactivate();
    this.prompt = '';
  }

  /** Changes a setting of the active tool on the host's side, and shows the new value in the scripts' controls. */
  changeSetting(name: string, value: SettingValue): void {
    const settings = this.activeTool?.settings;
    if (settings?.set(name, value))
      this.#bridge.send('PyxClientFxTools.Messages.SyncValues', { instances: settings.instances });
  }

  #runOnce(info: ToolInfo, run: () => void): void {
    this.started.emit(info);
    try {
      run();
    } finally {
      this.ended.emit(info);
    }
  }

  #activate(info: ToolInfo, tool: InteractiveTool): void {
    this.#deactivate();
    this.#active = { info, tool };
    this.prompt = tool.prompt;
    this.started.emit(info);
    tool.onStart?.();
  }

  #deactivate(): void {
    const active = this.#active;
    if (!active) return;
    this.#active = null;
    // The strip stays until the widget has been told, and must not take the values of the next tool.
    if (active.info.settingsLayout)
      this.#bridge.send('PyxClientFxTools.Messages.ToolExiting', { ToolExit: { toolId: GENERIC_SETTINGS_ID } });
    active.tool.onEnd?.();
    this.ended.emit(active.info);
  }

  #serveSettings(): void {
    this.#bridge.onWork('PyxClientFxTools.Messages.QueryInitialValues', ({ instanceNames, pickListPropertyNames }) => {
      const settings = this.activeTool?.settings;
      if (!settings || !instanceNames.includes(settings.instanceName)) return {};
      for (const propertyName of settings.disabled) {
        const changes = { [settings.instanceName]: { propertyName, enabled: false } };
        this.#bridge.send('PyxClientFxTools.Messages.EnableStateChanged', changes);
      }
      return { pickLists: settings.pickLists(pickListPropertyNames), instances: settings.instances };
    });
    // The controls report every value that they are given, so responding with a sync would never end.
    this.#bridge.onWork('PyxClientFxTools.Messages.OnValueChange', ({ instanceName, propertyName, propertyValue }) => {
      const settings = this.activeTool?.settings;
      if (settings?.instanceName === instanceName) settings.set(propertyName, propertyValue);
    });
  }
}

function describeSettings({ settings, settingsViewGroup }: InteractiveTool): Partial<ToolInfo> {
  if (settingsViewGroup) return { settingsViewGroup };
  if (!settings) return {};
  return { settingsViewGroup: GENERIC_SETTINGS_VIEW_GROUP, settingsLayout: { toolSettings: settings.layout } };
}
