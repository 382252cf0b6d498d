import { ContainerView } from '../views/ContainerView';

/** Where the status bar is shown: in an open zone, in a popped-up zone, or as a strip below the zones. */
export enum StatusBarLayout {
  Open = 0,
  Popup = 1,
  Footer = 2,
}

/** The string table of the framework's status fields. */
export const STATUS_STRINGS = 'pyxClientControls_msg';
/** The height of a line of text, as a multiple of the text size. Texts are also measured at this scale. */
export const LINE_FACTOR = 1.33;

export interface StatusFieldParams {
  fieldId?: string | null;
}

export interface LabeledFieldParams extends StatusFieldParams {
  /** False shows the icon alone in the Footer layout too, for narrow screens. */
  showLabelInFooterState?: boolean;
}

/** What the status bar calls on a field. Any registered container view can be a field, so every member is optional. */
export interface IStatusField {
  /** Lets the host show and hide the field. */
  GetFieldId?(): string | null;
  /** Takes the load parameters that decide the field's width. They apply from the next layout change. */
  SetLayoutParams?(params?: object | null): void;
  /** The field sets its own width here: the bar never sizes a field. */
  OnStatusBarLayoutChanged?(layout: StatusBarLayout): void;
  /** The field calls this after changing its width at any other time. The bar replaces it to respace the fields. */
  OnSizeChanged?(): void;
}

/** A base for status fields that implements the parts of the protocol that are the same for all. */
export abstract class StatusField extends ContainerView implements IStatusField {
  m_fieldId: string | null = null;

  /** The name under which the field is registered. */
  abstract GetName(): string;
  abstract OnStatusBarLayoutChanged(layout: StatusBarLayout): void;

  /** Called once, before the field is added to the bar. */
  OnLoad(params?: StatusFieldParams | null): void {
    this.m_fieldId = params?.fieldId ?? null;
    this.SetLayoutParams(params);
    // A field that waits for its content would otherwise fill the bar.
    this.SetWidth(0);
  }

  SetLayoutParams(_params?: object | null): void {}

  GetFieldId(): string | null {
    return this.m_fieldId;
  }

  OnSizeChanged(): void {}
}
