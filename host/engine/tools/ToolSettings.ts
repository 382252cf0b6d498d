import type {
  SettingValue,
  ToolSettingsLayout,
  ToolSettingsValues,
} from '../../../src/pyxclientfx/toolsettings/messages';

export interface Setting {
  label: string;
  /** The initial value. Its type decides the editor. */
  value: SettingValue;
  /** The only values that a text setting may take, with their labels. */
  choices?: Record<string, string>;
  /** Returns false while the setting has no effect. It is then disabled. */
  isUseful?: () => boolean;
}

/** The settings of a tool. They keep their values from one start of the tool to the next. */
export class ToolSettings {
  readonly #settings: Map<string, Setting>;

  /** The scripts show the settings in the order given here. */
  constructor(
    readonly instanceName: string,
    readonly title: string,
    settings: Record<string, Setting>,
  ) {
    this.#settings = new Map(Object.entries(settings).map(([name, setting]) => [name, { ...setting }]));
  }

  get layout(): ToolSettingsLayout {
    const rows = [...this.#settings].map(([name, setting], row) => ({
      priority: this.#settings.size - row,
      columns: [{ controlData: setting.label }, { itemType: editorOf(setting), controlData: name }],
    }));
    const picklistProperties = this.#pickLists().map(([fullName]) => fullName);
    return {
      instanceName: this.instanceName,
      title: this.title,
      labelColumnIndex: 0,
      numColumns: 2,
      picklistProperties,
      rows,
    };
  }

  get instances(): NonNullable<ToolSettingsValues['instances']> {
    const values = Object.fromEntries([...this.#settings].map(([name, { value }]) => [name, value]));
    return [{ [this.instanceName]: values }];
  }

  /** The choices of the properties with these full names. */
  pickLists(fullNames: string[]): NonNullable<ToolSettingsValues['pickLists']> {
    return this.#pickLists()
      .filter(([fullName]) => fullNames.includes(fullName))
      .map(([fullName, { value: current, choices = {} }]) => {
        const entries = Object.entries(choices).map(([value, label]) => ({ label, value }));
        return {
          [fullName]: { list: { entries, selectedIndex: entries.findIndex(({ value }) => value === current) } },
        };
      });
  }

  /** The names of the settings that have no effect at present. */
  get disabled(): string[] {
    return [...this.#settings].filter(([, { isUseful }]) => isUseful?.() === false).map(([name]) => name);
  }

  get(name: string): SettingValue | undefined {
    return this.#settings.get(name)?.value;
  }

  /** Returns whether the value changed. Throws if there is no such setting or the value does not fit it. */
  set(name: string, value: SettingValue | null): boolean {
    const setting = this.#settings.get(name);
    if (!setting || value === null || !fits(setting, value))
      throw new Error(`The setting "${name}" cannot take this value`);
    const isChanged = value !== setting.value;
    setting.value = value;
    return isChanged;
  }

  #pickLists(): [fullName: string, setting: Setting][] {
    return [...this.#settings]
      .filter(([, { choices }]) => choices)
      .map(([name, setting]) => [`${this.instanceName}.${name}`, setting]);
  }
}

function fits({ value: current, choices }: Setting, value: SettingValue): boolean {
  return typeof value === typeof current && (!choices || Object.hasOwn(choices, String(value)));
}

function editorOf({ value, choices }: Setting): string {
  if (choices) return 'QxStringPicker';
  if (typeof value === 'boolean') return 'QxCheckBoxControl';
  return typeof value === 'number' ? 'QxDoubleInputView' : 'QxStringInput';
}
