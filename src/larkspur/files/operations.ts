import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { ItemRequest, Operation } from '../envelope';
import type { NavigationItem } from '../repositories/records';
import type { FileImport, FileImportIssue, FileInfo, ImportResult } from './records';

/** The request and reply of each operation of the services that transfer and change repository files. */
export interface FileOperations {
  'QM.FileHandler.GetFileInfo': Operation<ItemRequest, FileInfo>;
  'QM.FileHandler.GetTrackableFileName': Operation<ItemRequest, string>;
  'QM.FileHandler.FindInstanceByTrackableFileName': Operation<{ FilePath: string }, NavigationItem>;
  'QM.FileHandler.GetWorkingDirectory': Operation<ItemRequest, string>;
  'QM.FileHandler.RetrieveFile': Operation<{ ItemId: string; TargetPath?: string | null }, string>;
  'QM.FileHandler.CancelRetrieveFile': Operation<ItemRequest, null>;
  'QM.FileHandler.CancelCurrentRetrieveFile': Operation<NoData, null>;

  'QM.FileImportHandler.ImportFile': Operation<{ ItemId: string; FilesToImport: FileImport[] }, ImportResult>;
  'QM.FileImportHandler.ImportAndSyncOnlyFiles': Operation<
    { ItemId: string; FilesToImport: FileImport[] },
    ImportResult
  >;
  'QM.FileImportHandler.ResolveIssues': Operation<
    { FileImportIssues: FileImportIssue[]; SyncAllFiles: boolean },
    ImportResult
  >;
  'QM.FileImportHandler.SyncFiles': Operation<{ FileIdsToSync: string[] }, unknown>;

  'QM.CustomFileImportHandler.ImportFilesWithHostClass': Operation<
    { ItemId: string; FilesToImport: FileImport[]; HostClassInfo: unknown },
    unknown
  >;
  'QM.CustomFileImportHandler.SyncImportedFile': Operation<ItemRequest, unknown>;
  'QM.CustomFileImportHandler.SyncAllImportedFiles': Operation<ItemRequest, unknown>;
  'QM.CustomFileImportHandler.SyncLinkedObjects': Operation<ItemRequest, unknown>;
  'QM.CustomFileImportHandler.DeleteCacheFile': Operation<ItemRequest, unknown>;
  'QM.CustomFileImportHandler.GetAttachedFiles': Operation<ItemRequest, unknown[]>;
  'QM.CustomFileImportHandler.GetAttachmentHostClass': Operation<ItemRequest, unknown>;

  'QM.FileOperationsHandler.CreateVersion': Operation<{ ItemId: string; Version: string }, unknown>;
  'QM.FileOperationsHandler.NewFolder': Operation<{ ItemId: string; Label: string; Description: string }, unknown>;
  'QM.FileOperationsHandler.CheckOut': Operation<ItemRequest, unknown>;
  'QM.FileOperationsHandler.CheckIn': Operation<ItemRequest, unknown>;
  'QM.FileOperationsHandler.UpdateServerCopy': Operation<ItemRequest, unknown>;
  'QM.FileOperationsHandler.Free': Operation<ItemRequest, unknown>;
  'QM.FileOperationsHandler.GetCheckedOutList': Operation<ItemRequest, NavigationItem[]>;
  'QM.FileOperationsHandler.Delete': Operation<ItemRequest, unknown>;
  'QM.FileOperationsHandler.Copy': Operation<ItemRequest, unknown>;
  'QM.FileOperationsHandler.Paste': Operation<ItemRequest, unknown>;
  'QM.FileHandler.UpdateCheckedOutFile': Operation<{ ItemId: string; FilePath: string }, unknown>;
}
