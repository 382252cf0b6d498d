import type { NoData } from '../pyxclientfx/core/bridge/messageTypes';
import type { DataBinding, DataRecord, FormDefinition, ListEntry } from './definitions';

/** Names a form of a collection. Both members are absent for a single form. */
export interface FormAddress {
  formId?: string | number;
  instanceNumber?: number;
}

/** Where a field is: in a table's row, or in a row of the survey's section. */
export interface FieldPlace extends FormAddress {
  /** The full binding of the field, of the table or of the survey. */
  Binding: string;
  Section?: number;
  Row?: number;
}

/** The way from a table's rows to a cell, such as `[2, 'Value']`. It is longer if the rows have tables of their own. */
export type CellPath = [row: number, ...(string | number)[]];

export interface BoundValue {
  Binding: string;
  /** "Hidden", "Date", "Boolean", "Number", "Integer", "Double" and "Array" change how the value is shown. */
  DataType?: string;
  ElementId: string;
  /** An array arrives as JSON text. */
  Value?: unknown;
  /** The host has refused the value, which is as the user typed it. */
  IsRefused?: boolean;
  /** The same for an array's cells. */
  RefusedCells?: CellPath[];
}

export interface FormData {
  FullData?: DataRecord;
  BoundData?: BoundValue[];
}

/** A new value, which is null if the user has cleared it, a row added to an array, or a row removed from it. */
export interface DataChange extends FormAddress {
  Binding: string;
  Value?: unknown;
  Add?: 1;
  RemoveIndex?: number;
}

export interface SelectOptions {
  ElementId: string;
  ListItems: ListEntry[];
}

export interface ImagePath {
  ElementId?: string;
  FilePath?: string;
}

/**
 * The files that are attached to an image selector. `Files` and `Thumbnails` are lists on the Windows desktop host, and
 * JSON texts of lists elsewhere. When the whole report is itself a JSON text, those texts lack their brackets.
 */
export interface AttachmentReport {
  ElementId: string;
  IsSingleImage?: boolean | string;
  NumberOfImages: number;
  Files: string | string[];
  Thumbnails: string | string[];
}

/** An image selector in the requests of the iOS host. */
interface SelectorRequest {
  Binding?: string;
  ElementId: string;
  IsSingleImage: boolean;
}

interface MediaRequest extends SelectorRequest {
  ScreenRect: { ScreenX: number; ScreenY: number; Width: number; Height: number };
}

/** An image selector in the messages to the Windows desktop host. */
interface DesktopSelector {
  auid?: string;
  ElementId: string;
  IsSingleImage: boolean;
}

declare module '../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    RequestFormDef: { request: NoData; reply: FormDefinition };
    RequestCollForm: { request: { FormId?: string | number }; reply: FormDefinition };
    InitFormData: { request: FormAddress & { requests: DataBinding[] }; reply: FormData };
    /** The host refuses a value that is not valid. */
    DataChanged: { request: DataChange; reply: unknown };
    InitSelectOptions: { request: { Query: string; ElementId: string }; reply: SelectOptions };
    InitSchemaSelectOptions: {
      request: { ClassName: string; PropertyName: string; ElementId: string };
      reply: SelectOptions;
    };
    LoadImage: { request: { FileId: string; ElementId: string }; reply: ImagePath };

    // To the iOS host
    ImageSelectorLoad: { request: SelectorRequest; reply: AttachmentReport | string };
    /** The iOS host answers with the message "ImagesSelected". */
    ImageSelectorTapped: { request: MediaRequest; reply: unknown };
    /** The iOS host answers with the message "ImagesSelected". */
    CapturePhotoTapped: { request: MediaRequest; reply: unknown };
    /** The iOS host answers with the message "ImagesSelected". */
    CaptureVideoTapped: { request: MediaRequest; reply: unknown };
    DeleteFileTapped: { request: { FilePath: string }; reply: unknown };
  }

  interface Events {
    // From the host.
    FormDefResponse: FormDefinition;
    ReturnSelectOptions: SelectOptions;
    ImagesSelected: AttachmentReport;
    DisplayImage: ImagePath;
    BlurInputs: NoData | null;

    // To the host, on the UI-thread channel.
    LoadComplete: NoData;
    CollectionRequestedForm: NoData;
    'FormBuilder.Message.LoadSelector': DesktopSelector;
    'FormBuilder.Message.SelectFiles': DesktopSelector;
    'FormBuilder.Message.DeleteFile': { FilePath: string };
  }
}
