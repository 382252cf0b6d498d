/*
 * Pairs each message name with the shape of its request and of its reply. These are types only and
 * leave nothing at run time. Field names differ in case between the services: the credentials
 * sign-in takes `Username`, the older one `username`.
 */
import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { Operation } from '../envelope';
import type { AboutInfo, FeedArticle, SignInReply } from './records';

/** The request and reply of each operation of the sign-in, about and feed services. */
export interface AccountOperations {
  'QM.WeftlineSignInHandler.SignInWithToken': Operation<{ Token: string; IgnoreLastUser: boolean }, SignInReply>;
  'QM.WeftlineSignInHandler.SignInWithCredentials': Operation<{ Username: string; Password: string }, SignInReply>;
  'QM.WeftlineSignInHandler.SignOut': Operation<NoData, null>;
  'QM.WeftlineSignInHandler.GetFederatedSignInUrl': Operation<{ WindowsDomainName: string }, string>;
  'QM.WeftlineSignInHandler.ResetEula': Operation<NoData, null>;
  'QM.WeftlineSignInHandler.AcceptEula': Operation<NoData, null>;
  'QM.WeftlineSignInHandler.CheckIfTokenExpired': Operation<NoData, null>;

  'Yarrow.Message.Weftline.SignIn': Operation<{ username: string; password: string }, null>;
  'WEFTLINE.Message.Setup': Operation<NoData, null>;

  'QM.AboutHandler.GetInfo': Operation<NoData, AboutInfo>;

  /**
   * The two feed operations have no dotted prefix. `RSSFeedHandler` passes their names as
   * literals, so a rename must change both places.
   */
  GetRSSData: Operation<{ dataSource: unknown }, { articles: FeedArticle[] }>;
  GetLoginUrl: Operation<NoData, { loginUrl: string }>;
}
