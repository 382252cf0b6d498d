export interface WebRequest {
  url: URL;
  /** The fields of a submitted form. */
  form?: Record<string, string>;
}

export interface WebResponse {
  html: string;
  /** Set by the identity service once the user has signed in. Only the sign-in web view reads it. */
  grant?: { token: string; audience: string };
}

/** Returns null for an address at which the site has no page. */
export type Site = (request: WebRequest) => WebResponse | null;

/** The web sites that the host serves by itself. Web views load them without a network. */
export class LocalSites {
  #sites = new Map<string, Site>();

  /** Serves every address of an origin, such as "https://help.localhost". */
  serve(origin: string, site: Site): void {
    this.#sites.set(origin, site);
  }

  find(url: URL): Site | undefined {
    return this.#sites.get(url.origin);
  }
}
