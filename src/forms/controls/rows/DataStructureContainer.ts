/*
 * Stacks four full-width parts into a table: a header strip, the row list, a button strip and a
 * footer strip. The constructor only creates and anchors them, and `CompleteBuild` fills the
 * strips later, because cells are laid out for a known width. Records, the read-only state and the
 * frozen state are handed on to the row list, which keeps the records and sends the requests to
 * add or delete. The buttons drive the list, and pressing Edit or Delete also swaps which of them
 * are visible.
 */
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import type { ElementDefinition, HeaderDefinition, WrappedElement } from '../../definitions';
import type { FormBuilderApi } from '../../FormBuilderApi';
import type { FormParent } from '../../layout/layoutTypes';
import { isSet } from '../../values';
import { formControlClass } from '../controlClasses';
import { controlsIn } from '../FormControl';
import { Label } from '../Label';
import { createTextButton, styleFilledButton } from '../presses';
import { DataStructureGroup } from './DataStructureGroup';
import { buildStrip, flowFieldsOf, footerElementsOf } from './strips';

const BUTTON_INSET = 1;

/** An array of records as a table: a header, the list of rows, the buttons that add and delete rows, and a footer. */
export class DataStructureContainer extends formControlClass(ContainerView, 'DataStructureContainer') {
  readonly AllowsEditing: boolean;
  readonly AllowsRowAdding: boolean;
  readonly AllowsRowDeletion: boolean;
  IsReadOnly: boolean;
  public m_changesFrozen = true;

  private readonly m_header: FormParent;
  private readonly m_footer: FormParent;
  /** The strip over which the buttons lie. */
  private readonly m_editFooter: ContainerView;
  readonly m_body: DataStructureGroup;
  private m_addButton?: TextView;
  private m_editButton?: TextView;
  private m_deleteButton?: TextView;

  /** Throws if the definition describes no rows. */
  constructor(builder: FormBuilderApi, definition: ElementDefinition) {
    const group = definition.Body?.DataStructureGroup;
    // The check stands before `super()`, so a bad definition throws before any view has been
    // created.
    if (!group?.ItemTemplate?.ItemTemplate) throw new Error('DataStructureContainer has no ItemTemplate');
    super();
    this.m_builder = builder;
    this.AllowsEditing = isSet(definition.AllowsEditing);
    this.AllowsRowAdding = isSet(definition.AllowsRowAdding);
    this.AllowsRowDeletion = isSet(definition.AllowsRowDeletion);
    // A read-only form wins: a definition can lock its own table, but cannot open one in a locked
    // form.
    this.IsReadOnly = isSet(definition.IsReadOnly) || builder.m_isReadOnly;

    // Only the header gets the flow fields, which put its titles side by side. The footer is a
    // single element and needs none.
    this.m_header = Object.assign(this._AddStrip(), flowFieldsOf(definition));
    this.m_header.AlignTopToTop(this);
    this.m_footer = this._AddStrip();
    this.m_footer.AlignBottomToBottom(this);
    this.m_editFooter = this._AddStrip();
    this.m_editFooter.AlignBottomToTop(this.m_footer);

    this.m_body = new DataStructureGroup(builder, group, this.IsReadOnly);
    // Two opposite corners fix the list between the strips, so it gives up room when a strip gets
    // its height and needs no size of its own.
    this.m_body.LeftTopCorner().Align(this.m_header.LeftBottomCorner());
    this.m_body.RightBottomCorner().Align(this.m_editFooter.RightTopCorner());
    this.AddView(this.m_body);
  }

  /** Needs the container's width, so call it after the builder has placed the container. */
  CompleteBuild(definition: ElementDefinition): void {
    this.BuildHeader(definition.Header?.Header);
    // Reads the titles from the controls just built, so the header must come first. A control that
    // is no label yields an empty title to keep the positions: label "Name", a picture, label
    // "Age" give "Name", "", "Age", and in a row of three cells the second is then named after its
    // bound property.
    this.m_body.columnTitles = controlsIn(this.m_header).map((title) =>
      title instanceof Label ? title.GetText() : '',
    );
    this.BuildFooter(definition.Footer);
    this.BuildEditFooter();
    // The list passes this width to each row it creates, so it must be set before `SetData` makes
    // rows appear.
    this.m_body.SetAbsoluteWidth(this.absoluteWidth);
  }

  private BuildHeader(definition?: HeaderDefinition): void {
    this._Build(definition?.Columns, this.m_header);
  }

  private BuildFooter(definition?: WrappedElement): void {
    this._Build(footerElementsOf(definition), this.m_footer);
  }

  private BuildEditFooter(): void {
    const hasButtons = this.AllowsEditing && (this.AllowsRowAdding || this.AllowsRowDeletion) && !this.IsReadOnly;
    // Without buttons the strip keeps its height of zero, and the list reaches down to the footer.
    if (!hasButtons || !this.m_builder) return;
    const { l10n } = this.m_builder;
    this.m_editFooter.SetHeight(LayoutScheme.current.ButtonHeight);
    if (this.AllowsRowAdding) this.m_addButton = this._AddButton(l10n.BUTTON_Add, 'left', () => this.AddPressed());
    // Edit and Delete exist only as a pair, since one enters the select mode and the other leaves
    // it. They share the same place on the right, so Delete starts hidden.
    if (!this.AllowsRowDeletion) return;
    this.m_editButton = this._AddButton(l10n.BUTTON_Edit, 'right', () => this.EditPressed());
    this.m_deleteButton = this._AddButton(l10n.BUTTON_Delete, 'right', () => this.DeletePressed());
    this.m_deleteButton.Hide();
  }

  // Data

  SetData(records: unknown): void {
    // The list logs anything but an array and keeps the rows it has.
    this.m_body.SetData(this.Binding ?? '', records);
  }

  override SetReadOnly(readOnly?: unknown): void {
    // Null and undefined mean that nothing was specified, and leave the state as it is.
    if (readOnly == null) return;
    this.IsReadOnly = isSet(readOnly);
    this.m_body.SetReadOnly(this.IsReadOnly);
  }

  override FreezeChanges(): void {
    this.m_changesFrozen = true;
    this.m_body.FreezeChanges();
  }

  override UnfreezeChanges(): void {
    this.m_changesFrozen = false;
    this.m_body.UnfreezeChanges();
  }

  // The buttons

  private AddPressed(): void {
    this.m_body.AddRow();
  }

  private EditPressed(): void {
    // Adding a row resets the selection, so Add is out of reach while rows are being selected. It
    // may not exist at all if adding is not allowed.
    this.m_addButton?.Hide();
    this.m_editButton?.Hide();
    this.m_deleteButton?.Show();
    this.m_body.EnterSelectMode();
  }

  /** Deletes the selected rows. This is also the way out of the select mode. */
  private DeletePressed(): void {
    this.m_addButton?.Show();
    this.m_editButton?.Show();
    this.m_deleteButton?.Hide();
    // With no row selected this sends no request and just ends the select mode.
    this.m_body.DeleteSelection();
  }

  private _AddStrip(): ContainerView {
    const strip = new ContainerView();
    strip.AlignLeftToLeft(this);
    strip.AlignRightToRight(this);
    // A strip takes no room until something is built into it.
    strip.SetHeight(0);
    this.AddView(strip);
    return strip;
  }

  /**
   * Does nothing without elements, so an absent header or footer leaves its strip at height zero.
   */
  private _Build(elements: WrappedElement[] | undefined, strip: FormParent): void {
    if (elements && this.m_builder) buildStrip(this.m_builder, elements, strip, this.absoluteWidth);
  }

  private _AddButton(text: string, side: 'left' | 'right', action: () => void): TextView {
    const button = createTextButton(text, action);
    styleFilledButton(button, button);
    if (side === 'left') button.AlignLeftToLeft(this.m_editFooter, BUTTON_INSET);
    else button.AlignRightToRight(this.m_editFooter, BUTTON_INSET);
    // The text button comes without a height and gets it from the strip's top and bottom edges,
    // which is why `BuildEditFooter` sets the strip's height.
    button.AlignTopToTop(this.m_editFooter);
    button.AlignBottomToBottom(this.m_editFooter);
    this.AddView(button);
    return button;
  }
}
