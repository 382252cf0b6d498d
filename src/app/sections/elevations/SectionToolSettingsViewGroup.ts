import { sprintf } from 'sprintf-js';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { withDecimalSign } from '../../../pyxclientfx/core/locale';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { noteClosableView } from '../../../pyxclientfx/views/helpers/closableViews';
import { ViewGroup } from '../../../pyxclientfx/views/ViewGroup';
import { uiContext } from '../../../yarrowui/core/uiContext';
import {
  DeviceIsPhone,
  DismissKeyboard,
  GetDeviceScreenHeight,
  GetDeviceScreenWidth,
} from '../../../yarrowui/helpers/device';
import type { SectionInfo, SectionType } from '../messages';
import { isSectionFrontstageActive, readToolState } from '../sectionTools';
import { elevationStrings } from '../strings';
import { ElevationField, type ElevationFieldOptions } from './ElevationField';

const FIELD_WIDTH = 150;
/** The distances below the field of the line above. */
const GAP = { onPhone: 2, other: 8 };
/** The height of a label with its field below it. */
const LINE_HEIGHT_ON_PHONE = 56;

/** The base of the tool settings in which the user types the elevations of the section that is being edited. */
export abstract class SectionToolSettingsViewGroup extends ViewGroup {
  private readonly horizontalPadding = 10;
  private readonly topClearance = uiContext().IsIosPlatform() ? uiContext().GetApplicationStatusBarHeightIos() : 0;
  /** The host's responses to typed elevations must not replace what the user has typed since. */
  private suppressSectionInfo = false;
  private m_dueResponses = 0;
  private alreadyAlerted = false;
  protected abstract readonly m_sectionType: SectionType;
  private readonly m_fields: ElevationField[] = [];
  /** A phone that is held sideways has no height to spare. */
  private readonly m_hasLabelsAbove = DeviceIsPhone() && GetDeviceScreenWidth() < GetDeviceScreenHeight();

  /** Returns the format that prints an elevation with up to three decimals and no trailing zeros. */
  private BuildConditionalFormat(value: number): string {
    const decimals = [3, 2, 1].find((place) => Math.round(Math.abs(value) * 10 ** place) % 10 !== 0);
    return `%.${decimals ?? 0}f`;
  }

  private OnSectionInfo(message: Message<'Tessivane.Message.SectionInfo'>): void {
    if (this.suppressSectionInfo) {
      this.suppressSectionInfo = --this.m_dueResponses > 0;
    } else if (isSectionFrontstageActive(this.m_sectionType)) {
      const info = message.GetData();
      if (info.ElevationLabel) for (const field of this.m_fields) field.SetUnit(info.ElevationLabel);
      this._ShowInfo(info);
    }
  }

  protected abstract _ShowInfo(info: SectionInfo): void;

  protected _ShowElevation(field: ElevationField, value: number): void {
    field.SetReportedText(withDecimalSign(sprintf(this.BuildConditionalFormat(value), value)));
  }

  /** Adds a line below the former ones. */
  protected _AddField(options: Omit<ElevationFieldOptions, 'onInvalid'>): ElevationField {
    const field = new ElevationField({ ...options, onInvalid: (...alert) => this._Alert(...alert) });
    const above = this.m_fields.at(-1);
    if (this.m_hasLabelsAbove) this._PlaceLabelAbove(field, above);
    else this._PlaceLabelBeside(field, above);
    field.input.OnReturnKeyPress = () => {
      this._ApplyNow();
      DismissKeyboard();
      return true;
    };
    field.label.AlignLeftToLeft(this.GetContainerView(), this.horizontalPadding);
    field.input.AlignRightToRight(this.GetContainerView(), this.horizontalPadding);
    this.AddView(field.label);
    this.AddView(field.input);
    this.AddView(field.unit);
    this.m_fields.push(field);
    return field;
  }

  /** Call after adding the fields. On a phone the strip is taller where its lines need that. */
  protected _FinishLoading(height: number): void {
    const strip = this.GetContainerView();
    const needed = this.m_hasLabelsAbove ? this.m_fields.length * LINE_HEIGHT_ON_PHONE + this.horizontalPadding : 0;
    strip.SetHeight(Math.max(height, needed) + this.topClearance);
    strip.SetBackgroundColor(ColorScheme.Current.ToolSettingsBackground);
    this.Lifetime.OnWholeMessage('Tessivane.Message.SectionInfo', (message) => this.OnSectionInfo(message));
    for (const field of this.m_fields) field.Load();
    // Escape and Back lead away from the section, so what waits is applied first.
    noteClosableView(
      strip,
      () => {
        this._ApplyNow();
        uiContext()._OnBackButtonPressedAndroid(true);
      },
      () => this.m_fields.some(({ IsApplyDue }) => IsApplyDue),
    );
  }

  /** Calls `send` with the name of the section and the text that the field has by then. */
  protected _Apply(field: ElevationField, send: (name: string, elevation: string) => void): void {
    this.suppressSectionInfo = true;
    this.m_dueResponses++;
    this.Lifetime.Guard(readToolState('SectionName')).Then((name) => send(name, field.input.GetText()));
  }

  /** The return key does not wait, so that the user can leave right after it. */
  protected _ApplyNow(): void {
    for (const field of this.m_fields) field.ApplyNow();
  }

  private _PlaceLabelAbove({ label, input }: ElevationField, above?: ElevationField): void {
    if (above) label.AlignTopToBottom(above.input, GAP.onPhone);
    else label.AlignTopToTop(this.GetContainerView());
    input.LeftTopCorner().Align(label.LeftBottomCorner());
  }

  private _PlaceLabelBeside({ label, input }: ElevationField, above?: ElevationField): void {
    input.SetWidth(FIELD_WIDTH);
    if (above) input.AlignTopToBottom(above.input, GAP.other);
    else input.AlignTopToTop(this.GetContainerView(), this.horizontalPadding + this.topClearance);
    label.RightEdgeMidpoint().Align(input.LeftEdgeMidpoint());
  }

  /** The Universal Windows host cannot show a second alert over the first. */
  private _Alert(title: string, onClosed: () => void, explanation?: string): void {
    if (this.alreadyAlerted && uiContext().IsUniversalWindowsPlatform()) return;
    this.alreadyAlerted = true;
    const close = () => {
      onClosed();
      this.alreadyAlerted = false;
    };
    Dialog.Alert(explanation ?? elevationStrings.Texts.ALERT_InvalidElevationNumberEntered_Message, close, title);
  }
}
