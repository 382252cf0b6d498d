/*
 * Lays out two labelled text fields and keeps each in step with a value in the host's abstract UI
 * state. Loading builds the fields, attaches their handlers and then starts an asynchronous read
 * for each. A reported change is first compared with the last text known for that field, and only
 * a differing text goes on to be stored. A blank name is refused with an error, and the field is
 * filled again through the same read that loading uses.
 */
import { sharedTexts } from '../../app/kit/sharedTexts';
import { Theme } from '../../app/kit/theme/Theme';
import { TextFieldReturnKeyType, VerticalAlignment } from '../../pyxclientfx/core/enums';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { TextField } from '../../pyxclientfx/text/TextField';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { setAccessibleName } from '../../pyxclientfx/views/helpers/setAccessibleName';
import { ViewGroup } from '../../pyxclientfx/views/ViewGroup';
import { uiContext } from '../../yarrowui/core/uiContext';
import { DeviceIsPhone, DismissKeyboard } from '../../yarrowui/helpers/device';
import { l10n } from '../core/l10n';
import { StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';

/**
 * The rows take 24 + 30 + 2 + 24 + 30 = 110. With the inset of 10 above them, 2 remain below on a
 * phone and 10 elsewhere.
 */
const HEIGHT = { phone: 122, other: 130 };
const INSET = 10;
const FIELD_GAP = 2;
const LABEL = { height: 24, textSize: 14 };
const FIELD = { height: 30, textSize: 17 };
const FALLBACK_NAME = 'ClashJob';

export const toolSettingsStrings = new StringTable('Tessivane', sharedTexts('Text_Name', 'Text_Description'));

/** The settings in which the user types the default name and description of clash jobs. The host keeps and uses both. */
export class JobEditorToolSettingsViewGroup extends ViewGroup {
  static readonly Name = 'JobEditorToolSettings';

  private m_name: TextField;
  private m_description: TextField;
  /** Hosts also report the text that scripts set, and an empty stored name must not count as an empty entry. */
  private readonly m_knownTexts = new Map<TextField, string>();

  override GetName(): string {
    return JobEditorToolSettingsViewGroup.Name;
  }

  override OnLoad(): void {
    const container = this.GetContainerView()!;
    // The status bar height is added both to the container and to the top inset of the rows, so
    // the rows move down without losing room.
    const top = uiContext().IsIosPlatform() ? uiContext().GetApplicationStatusBarHeightIos() : 0;
    const height = (DeviceIsPhone() ? HEIGHT.phone : HEIGHT.other) + top;
    container.Configure({ height, background: Theme.toolbarBackgroundColor });
    const { Text_Name, Text_Description } = toolSettingsStrings.Texts;
    this.m_name = createField(Text_Name);
    this.m_description = createField(Text_Description);
    const rows = [createLabel(Text_Name), this.m_name, FIELD_GAP, createLabel(Text_Description), this.m_description];
    container.FillV(rows, INSET, INSET + top, INSET, null);

    this.m_name.SetReturnKeyType(TextFieldReturnKeyType.Next);
    this.m_name.OnChange = () => this.OnNameChange();
    this.m_name.OnReturnKeyPress = () => {
      this.m_description.SetFocus();
      return true;
    };
    this.m_description.OnChange = () => this.OnDescChange();
    this.m_description.OnReturnKeyPress = () => {
      DismissKeyboard();
      return true;
    };
    this._Fill(this.m_name, StateKey.DefaultName, '');
    this._Fill(this.m_description, StateKey.JobDescription, '');
  }

  public OnNameChange(): boolean {
    // Taking the entry has to come first: it tells a user's edit from a text set by `_Fill`, which
    // must be neither stored nor reported as blank.
    if (!this._TakeEntry(this.m_name)) return false;
    if (this.m_name.GetText()) return store(this.m_name, StateKey.DefaultName);
    Utilities.ShowError(l10n.TEXT_ClashJobDefaultNameBlank);
    // The blank was not stored, so this reads back the name stored before; the fallback is only
    // the default handed to that read. If "A" was stored, "A" returns to the field.
    this._Fill(this.m_name, StateKey.DefaultName, FALLBACK_NAME);
    return true;
  }

  public OnDescChange(): boolean {
    return this._TakeEntry(this.m_description) && store(this.m_description, StateKey.JobDescription);
  }

  /** Returns whether the user has changed the field's text. */
  private _TakeEntry(field: TextField): boolean {
    // Until the first read succeeds no text is known, and the field counts as empty.
    const isChanged = field.GetText() !== (this.m_knownTexts.get(field) ?? '');
    this.m_knownTexts.set(field, field.GetText());
    return isChanged;
  }

  /** After a failed read the field stays as it is. */
  private _Fill(field: TextField, key: string, defaultText: string): void {
    const show = (text: string) => {
      // Must precede `SetText`: the change that it reports then finds equal texts, so `_TakeEntry`
      // returns false and nothing is written back.
      this.m_knownTexts.set(field, text);
      field.SetText(text);
      field.SetTooltip(text);
      field.SetTextSelectionIndices(text.length, text.length);
    };
    field.Lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(key, defaultText)).Then(show, () => {});
  }
}

/**
 * Returns the literal true so that the change handlers can pass it on as their own result. The
 * tooltip is renewed here because `_Fill` sets it only for texts that were read.
 */
function store(field: TextField, key: string): true {
  PyxClientFx.AbstractUiState.SetValue(key, field.GetText());
  field.SetTooltip(field.GetText());
  return true;
}

function createLabel(text: string): TextView {
  const label = new TextView();
  const look = { size: LABEL.textSize, verticalAlignment: VerticalAlignment.Middle };
  label.Configure({ height: LABEL.height, text: { text, ...look } });
  return label;
}

function createField(name: string): TextField {
  const field = new TextField();
  const background = ColorScheme.Current.BackgroundColor;
  field.Configure({ height: FIELD.height, background, text: { size: FIELD.textSize } });
  setAccessibleName(field, name);
  return field;
}
