export interface SignInReply {
  /** The terms of use as HTML, when the user has yet to accept them. Missing or empty once the user is signed in. */
  Eula?: string;
}

export interface AboutInfo {
  lang: string;
  collection: boolean;
  version: string;
  notices: string;
}

export interface FeedArticle {
  title: string;
  desc: string;
  link: string;
}
