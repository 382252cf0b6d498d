/*
 * Adds the sign-in and terms messages to the bridge's `Requests` and `Events` by declaration
 * merging, so their names and payloads are checked at compile time. It holds types only and has no
 * effect at run time.
 */
import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/**
 * `Yarrow.Message.Weftline.SignIn` carries these values twice, at the top level and under `Data`,
 * and the type demands both.
 */
export interface SignOnCredentials {
  username: string;
  /** An empty password signs the user out. */
  password: string;
}

/** 0 is success. */
export type EulaStatusCode = number;

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  // The replies are all `null`, so a sender learns nothing from them and must listen for the event
  // named beside the request.
  interface Requests {
    'Tessivane.Message.Weftline_SignIn_Succeeded': { request: NoData; reply: null };
    'Tessivane.Message.Weftline_SignOut_Succeeded': { request: NoData; reply: null };

    // The older sign-on dialogs
    /** The outcome arrives as "Yarrow.Message.Weftline.SignIn_Succeeded" or "Yarrow.Message.Weftline.SignIn_Failed". */
    'Yarrow.Message.Weftline.SignIn': { request: SignOnCredentials & { Data: SignOnCredentials }; reply: null };
    /** The answer arrives as "WeftlineSpaces.Message.EulaStatus". */
    'WeftlineSpaces.Message.CheckEula': { request: '{}'; reply: null };
    /** The outcome arrives as "WeftlineSpaces.Message.StatusReport". */
    'WeftlineSpaces.Message.AcceptEula': { request: '{}'; reply: null };
    'WeftlineSpaces.Message.SetEulaToken': { request: { token: string }; reply: null };
  }

  // Where a payload may be `null`, a handler has to check before it reads a field.
  interface Events {
    'Yarrow.Message.OnTokenFound': { token: string } | null;
    'Tessivane.FrontStage.Message.OnSignedIn': NoData | null;
    'Tessivane.FrontStage.Message.OnSignedOut': NoData | null;
    'WeftlineSpaces.Message.SetCredentials': null;
    'Yarrow.Message.Weftline.SignOut_Succeeded': null;

    'Yarrow.Message.Weftline.SignIn_Succeeded': null;
    'Yarrow.Message.Weftline.SignIn_Failed': { message?: string } | null;
    'WeftlineSpaces.Message.EulaStatus': { data: { accepted: boolean; EULA: string } };
    'WeftlineSpaces.Message.StatusReport': { data: { statusAction: string; statusCode: EulaStatusCode } };
    'WeftlineSpaces.Message.EulaTokenUpdate': { data: string };
    'WeftlineSpaces.Message.ResetEula': { data: string };
  }
}
