import type { Promise } from '../pyxclientfx/core/Promise';
import type { ContainerView } from '../pyxclientfx/views/ContainerView';
import type { View } from '../pyxclientfx/views/View';
import type { MarkedValues } from './data/MarkedValues';
import type {
  CollectionListArgs,
  DataRecord,
  ElementDefinition,
  FormDefinition,
  FormScript,
  Style,
  WrappedElement,
} from './definitions';
import type { FormParent, PlacedView } from './layout/layoutTypes';
import type { FormTexts } from './strings';

/** The text control that has the focus. */
export type SelectedInput = View & { DontResetScroll?: boolean };

/** What the controls of a form may ask of the builder that made them. */
export interface FormBuilderApi {
  readonly l10n: FormTexts;
  /** The host's identifier of the form. */
  readonly m_auid: string | undefined;
  readonly m_isReadOnly: boolean;
  /** The local copy of the form data, which every change updates at once. */
  readonly m_fullData: DataRecord;
  /** The data type of each full binding. */
  readonly m_bindingDataTypeDic: ReadonlyMap<string, string | undefined>;
  /** The cells of tables whose values the host has refused. */
  readonly m_refusedCells: MarkedValues;
  /** Holds the built form. Its first view is the root panel. */
  readonly m_formView: ContainerView | null;
  /** The root panel's scroll offset before the keyboard made it scroll. */
  readonly m_scrolledFrom: number | null;
  m_selectedInput: SelectedInput | null;

  readonly m_collectionArgs: CollectionListArgs;
  readonly m_defaultListItemArgs: CollectionListArgs;
  readonly m_selectedListItemArgs: CollectionListArgs;
  readonly m_headerArgs: CollectionListArgs;

  /** Builds a form. In a collection, the form belongs to the entry that `GetSelectedForm` returns during this call. */
  ReturnFormDef(definition: FormDefinition): void;
  SendCollectionRequestedForm(): void;

  /** Builds wrapped elements, or plain definitions of one type. An element that fails is logged and left out. */
  BuildForm(elements: (WrappedElement | ElementDefinition)[], parent: FormParent, elementType?: string): void;
  ApplyStyle(view: PlacedView, styleName: string | null | undefined, parentStyle?: Style): void;

  ConvertToFullBinding(binding: string, elementId?: string): string;
  /** Returns what the local form data holds for an element's binding, also in a row. An array is the data's own. */
  GetBoundValue(binding: string, elementId?: string): unknown;
  SetDataOnElement(element: View, value: unknown, dataType?: string, readOnly?: boolean): void;
  /** Sends a value, stores it in the local form data, and later marks the element as valid or invalid. */
  SendChangeRequest(binding: string, value: unknown, elementId?: string, skipConversion?: boolean): void;
  /** Resolves with whether the host accepted the change. A refusal has been logged. */
  SendAddRowRequest(binding: string, elementId?: string): Promise<boolean>;
  SendDeleteRowRequest(binding: string, rowIndex: number, elementId?: string): Promise<boolean>;
  RequestDynamicListQuery(elementId: string, queryTemplate: string, isFirstTime?: boolean): void;

  /** The second argument, the row position of a button, has no effect. */
  ExecuteScript(script: FormScript, rowPosition?: number): void;

  /** Closes the soft keyboard. */
  BlurInputs(): void;
  GetQuickTextStrings(): string[];
  ShowQuickTextButton(control: View): void;
  HideQuickTextButton(control: View): void;
}
