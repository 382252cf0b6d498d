export interface Operation<Request, Reply> {
  request: Request;
  reply: Reply;
}

/** A request about one item, project, shortcut, repository or form. */
export interface ItemRequest {
  ItemId: string;
}

export interface ServiceError {
  Message: string;
  MessageTitle: string;
  /** Further detail, which the error dialog offers behind a Details button. */
  Description?: string;
  DescriptionTitle?: string;
  /** The default error handler shows no dialog for a cancelled request. */
  WasCanceled?: boolean;
  NotFound?: boolean;
  /** Token sign-in only: somebody else signed in last, and `Message` asks whether to continue. */
  AnotherUser?: boolean;
  /** Repository servers only: the server's certificate failed validation. */
  IsCertificateError?: boolean;
}

export interface RequestEnvelope<Data> {
  Id: string;
  Data: Data;
}

/** Arrives as an ordinary message with the type of its request. `Data` means success, even when it is null. */
export interface ReplyEnvelope<Data> {
  Id?: string | number | null;
  Data?: Data;
  Error?: ServiceError;
}

export type OnSuccess<Reply> = ((data: Reply) => unknown) | null;
/** A request without one shows its error in the default dialog. */
export type OnError = ((error: ServiceError) => unknown) | null;
/** Runs first when the reply arrives, even if the handler has been detached. */
export type OnCompleted = (() => unknown) | null;
